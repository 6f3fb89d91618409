namespace Vorrelund.Gallery;

/// The zone's edge runs past the player, who stands outside.
public class SafeZone : BattleExhibit
{
    protected virtual float Radius => 300;

    protected override void Begin(Vorrelund.Battle battle)
    {
        var center = At + new Vector3(-1, 0, 1).Normalized * (Radius + 5);
        var zone = new NetPacket(NetMessage.MSG_SAFE_ZONE_SPAWN);
        for (int i = 0; i < 2; i++) zone.Push(center.X).Push(center.Y).Push(center.Z).Push(Radius);
        Say(zone.Push(60f));
    }
}
