namespace Vorrelund;

/// Videos that pay for being watched. No service brings them to a desktop: a plain panel stands in for the video.
public static class MobAd
{
    /// Tells the advert's id, once it was watched to its end.
    public static void ShowAd(string unitID, int adType, Action<int> callback)
    {
        if (adType != (int)AdRewardDataManager.AdType.Rewarded || AdRewardDataManager.Instance.GetDataByUnit(unitID) is not { } advert) return;
        if (GUISystem.Instance.GetEntity<GUIEntityAdvert>() == null)
            GUISystem.Instance.AddEntity<GUIEntityAdvert>().SetCallback(() => callback(advert.mID));
    }
}
