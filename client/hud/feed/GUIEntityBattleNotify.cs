namespace Vorrelund;

/// <summary>
/// Two lines in the middle of the screen: one for what concerns everybody, one for knock-downs and kills in which the player has a part.
/// </summary>
public class GUIEntityBattleNotify : GUIEntityBattleReporter
{
    public enum NotifyType { Normal, Kill, Count }

    private const uint TextBattleBegins = 15023, TextKillCount = 10167, TextYouWithin = 909107, TextYourself = 909108;
    private const float FadeInTime = 0.1f, HoldTime = 5, FadeOutTime = 1;

    private readonly Text[] mNotify = new Text[(int)NotifyType.Count];
    private readonly TweenRunner[] mTweenRunner = new TweenRunner[(int)NotifyType.Count];

    public override void Initialise()
    {
        Open("BattleNotify");
        for (int line = 0; line < mNotify.Length; line++)
        {
            mNotify[line] = mWindow.Get<Text>($"Notify_{line}");
            mNotify[line].Node.Opacity = 0;
            mTweenRunner[line] = new TweenRunner(mNotify[line].Node);
        }
    }

    /// <summary>Shows a text in place of what its line shows.</summary>
    public void Pop(NotifyType type, string notify)
    {
        var line = mNotify[(int)type];
        (line.Content, line.Node.Opacity) = (notify, 0);
        mTweenRunner[(int)type].FadeInAndOut(FadeInTime, HoldTime, FadeOutTime);
    }

    public void HandleBattleBegin() => Announce(Utility.GetText(TextBattleBegins));

    protected override void Announce(string text) => Pop(NotifyType.Normal, text);

    protected override void Report(string text, Unit victim, Unit? attacker)
    {
        var killer = victim.IsDead() ? victim.GetKiller() : null;
        if (!IsLocal(victim) && !IsLocal(attacker) && !IsLocal(killer)) return;
        if (IsLocal(killer) && killer!.IsHostile(victim))
            text += "\n" + Utility.GetText(TextKillCount, victim.GetBattle().GetLocalPlayer()!.GetBattleScore().mKills);
        Pop(NotifyType.Kill, text);
    }

    protected override string GetName(Unit unit, Unit? subject)
    {
        if (!IsLocal(unit)) return base.GetName(unit, subject);
        if (subject == null) return Utility.GetText(TextDefines.TEXT_YOURSELF);
        return Utility.GetText(subject == unit ? TextYourself : TextYouWithin);
    }

    private static bool IsLocal(Unit? unit) => unit != null && unit == unit.GetBattle().GetLocalUnit();
}
