namespace Vorrelund;

/// <summary>The wall of poison around the safe zone.</summary>
public class BattleVisualZone(BattleWithZone battle) : BattleVisual
{
    /// <summary>The width of the effect's model.</summary>
    private const float SafeZoneEffectSize = 200;

    /// <summary>The smallest size of the effect: the poison has to cover all when nothing is safe any more.</summary>
    private const float SmallestRadius = 0.1f;

    private Node? mSafeZone;
    private Mesh[] mMeshes = [];

    public override void Load()
    {
        mSafeZone = Utility.GetTemplate(AssetBundleNames.Effect, "VL_Effect_Poison_Fog", Scene.World);
        mMeshes = mSafeZone.All<Mesh>();
        Update(0);
    }

    public override void Update(float deltaTime)
    {
        if (mSafeZone == null) return;
        mSafeZone.Active = battle.GetSafeZoneState() != BattleWithZone.SafeZoneState.SZ_NONE;
        var zone = battle.GetSafeZone();
        float radius = MathF.Max(zone.mRadius, SmallestRadius), scale = 2 * radius / SafeZoneEffectSize;
        mSafeZone.Position = zone.mCenter;
        mSafeZone.Scale = new Vector3(scale, 1, scale);
        foreach (var mesh in mMeshes) mesh.Set("_Radius", radius);
    }

    public override void Destroy() => mSafeZone?.Destroy();
}
