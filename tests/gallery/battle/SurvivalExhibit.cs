/*
 * Every four seconds sends each bot a path to a random point within 45 of the player along both
 * axes, once the battle is ready.
 */
namespace Vorrelund.Gallery;

/// <summary>The bots walk to and fro around the player.</summary>
public class SurvivalExhibit : BattleExhibit
{
    private const float Reach = 45, Pause = 4;

    private float mPause;

    public uint People { get; init; } = 50;
    protected override uint Fighters => People;

    protected override void Update(float dt)
    {
        if (!Ready) return;
        mPause -= dt;
        if (mPause > 0) return;
        // The countdown starts at zero, so the first paths go out on the first update after Ready.
        mPause = Pause;
        var middle = Stage.GetBattle().GetLocalUnit()!.GetPosition();
        foreach (var bot in Stage.GetBattle().GetBots())
        {
            var path = new NetPacket(NetMessage.MSG_BOT_PATH).Push(bot.GetID());
            bot.GetUnit()!.WriteStatus(path);
            Say(path.Push(middle.X + Far()).Push(0f).Push(middle.Z + Far()));
        }

        static float Far() => Game.Random.Between(-Reach, Reach);
    }
}
