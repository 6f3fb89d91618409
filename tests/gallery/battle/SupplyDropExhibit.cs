namespace Vorrelund.Gallery;

/// <summary>A crate is announced, and comes down two seconds later.</summary>
public class SupplyDropExhibit : BattleExhibit
{
    protected override void Begin(Battle battle) => Node.Run(Drop());

    private IEnumerable<float> Drop()
    {
        Say(new NetPacket(NetMessage.MSG_AIRDROP_BEGIN).Push(At.X - 3).Push(0f).Push(At.Z + 6));
        yield return 2;
        Say(new NetPacket(NetMessage.MSG_AIRDROP_LANDING));
    }
}
