namespace Vorrelund;

/// <summary>The effects of a fight, as the bundle "effect" calls them.</summary>
public static class EffectNames
{
    // Short effects.
    public const string MuzzleFlash = "VL_Effect_Fire", MuzzleDust = "VL_Effect_FireStorm";
    public const string UnitHit = "VL_Effect_Bullet_Hit_Unit_Pistol_White", BulletMark = "VL_Effect_Bullet_Hit_Obstacle_Pistol";
    public const string Explosion = "VL_Effect_Explosion", IncendiaryExplosion = "VL_Effect_Incendiary_Explode";
    public const string ObstacleDestroyed = "VL_Effect_Obstacle_Destroyed", VehicleExplosion = "VL_Effect_Vehicle_Explode";

    // Effects that last as long as their owners keep them.
    public const string Fuse = "VL_Effect_Incendiary_Grenade_Fuse", Fire = "VL_Effect_Incendiary", Smoke = "VL_Effect_Smoke_Grenade";
    public const string VehicleExhaust = "VL_Effect_Vehicle_Exhaust", VehicleFire = "VL_Effect_Vehicle_Burning";
}
