namespace Vorrelund;

/// <summary>Rewarded video adverts. There is no advert service on the desktop: a plain panel stands in for the video.</summary>
public static class MobAd
{
    /// <summary>Shows an advert. The callback gets its id once it has been watched to the end.</summary>
    public static void ShowAd(string unitID, int adType, Action<int> callback)
    {
        if (adType != (int)AdRewardDataManager.AdType.Rewarded || AdRewardDataManager.Instance.GetDataByUnit(unitID) is not { } advert) return;
        if (GUISystem.Instance.GetEntity<GUIEntityAdvert>() == null)
            GUISystem.Instance.AddEntity<GUIEntityAdvert>().SetCallback(() => callback(advert.mID));
    }
}
