using System.Collections;

namespace Vorrelund;

/// The experience bar runs full once for each level that the badge has gained.
public class GUIEntityBadgeLevelUpgradeResult() : BadgeUpgradeResult("BadgeLevelUpgradeResult", "ExperienceGroup")
{
    private const float BarsPerSecond = 5;

    /// With what the badge had before.
    public void SetData(Badge badge, ushort srcLevel, long srcExperience)
    {
        Begin(badge, badge.Stats.mRank);
        mStateMachine.PushState(StatePlayUpgrade(badge.Stats, srcLevel, srcExperience));
    }

    private IEnumerable StatePlayUpgrade(BadgeStats reached, ushort level, long experience)
    {
        ushort cap = Utility.GetBadgeMaxLevel(reached.mRank);
        mGroup.ShowExperience(level, experience, level == cap);
        FadeInChange();
        yield return UtilityStates.Delay(0.1f);

        for (; level <= reached.mLevel; level++, experience = 0)
        {
            long need = BadgeLevels.GetNeed(level), destExperience = level == reached.mLevel ? reached.mExperience : need;
            for (float shown = experience; need > 0 && shown < destExperience; shown += need * BarsPerSecond * Game.FrameTime)
            {
                mGroup.ShowExperience(level, (long)shown, level == cap);
                yield return StateMachine.InnerState.OnUpdate;
            }
            mGroup.ShowExperience(level, destExperience, level == cap);
            yield return StateMachine.InnerState.OnUpdate;
        }
    }
}
