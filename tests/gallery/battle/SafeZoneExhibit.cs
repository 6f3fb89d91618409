namespace Vorrelund.Gallery;

/// <summary>The zone's edge runs past the player, who stands inside.</summary>
public class SafeZoneExhibit : BattleExhibit
{
    private const float Radius = 300;

    protected virtual float DistanceToEdge => 12;

    /// <summary>The direction out of the zone: up and a little to the right on the screen.</summary>
    protected virtual Vector3 Outwards => new Vector3(1, 0, 0.5f).Normalized;

    protected override void Begin(Battle battle)
    {
        var center = At - Outwards * (Radius - DistanceToEdge);
        var zone = new NetPacket(NetMessage.MSG_SAFE_ZONE_SPAWN);
        for (int i = 0; i < 2; i++) zone.Push(center.X).Push(center.Y).Push(center.Z).Push(Radius);
        Say(zone.Push(60f));
    }
}

/// <summary>The player is late, and stands in the poison.</summary>
public class PoisonedExhibit : SafeZoneExhibit
{
    protected override float DistanceToEdge => -10;
    protected override Vector3 Outwards => new Vector3(-0.4f, 0, -1).Normalized;
}
