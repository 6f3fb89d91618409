using System.Collections;

namespace Vorrelund;

/// <summary>The experience bar runs full once for each level that the badge has gained.</summary>
public class GUIEntityBadgeLevelUpgradeResult() : BadgeUpgradeResult("BadgeLevelUpgradeResult", "ExperienceGroup")
{
    private const float BarsPerSecond = 5;

    /// <summary>`srcLevel` and `srcExperience` are what the badge had before.</summary>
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

        while (level <= reached.mLevel)
        {
            long need = BadgeLevels.GetNeed(level);
            long destExperience = level == reached.mLevel ? reached.mExperience : need;
            float shown = experience;
            while (need > 0 && shown < destExperience)
            {
                mGroup.ShowExperience(level, (long)shown, level == cap);
                yield return StateMachine.InnerState.OnUpdate;
                shown += need * BarsPerSecond * Game.FrameTime;
            }
            mGroup.ShowExperience(level, destExperience, level == cap);
            yield return StateMachine.InnerState.OnUpdate;
            level++;
            experience = 0;
        }
    }
}
