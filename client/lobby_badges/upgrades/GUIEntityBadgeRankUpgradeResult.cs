using System.Collections;

namespace Vorrelund;

/// <summary>The star of the new rank lights up in a flash.</summary>
public class GUIEntityBadgeRankUpgradeResult() : BadgeUpgradeResult("BadgeRankUpgradeResult", "RankGroup")
{
    private const float FlashTime = 0.3f;

    /// <summary>`srcRank` is the rank that the badge had before.</summary>
    public void SetData(Badge badge, ushort srcRank)
    {
        Begin(badge, srcRank);
        if (badge.Data is { } data) mGroup.ShowStars(data, srcRank);
        mStateMachine.PushState(UtilityStates.Delay(0.45f));
        mStateMachine.PushState(StatePlayUpgrade(badge.Stats.mRank));
    }

    private IEnumerable StatePlayUpgrade(ushort rank)
    {
        FadeInChange();
        yield return UtilityStates.Delay(0.3f);

        var pip = mGroup.Get($"StarBG_{Math.Clamp(rank - 1, 0, Defines.BADGE_MAX_RANKS - 1)}");
        Chain(new EaseTween(0, 1, FlashTime, Flash, () => pip.Get("Star").Active = true), new EaseTween(1, 0, FlashTime, Flash));

        void Flash(float opacity) => pip.Get("Effect").Opacity = opacity;
    }
}
