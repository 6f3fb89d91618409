namespace Vorrelund;

/// <summary>How long the safe zone waits, how far it has closed, and how far the player still has to run.</summary>
public class SafeZoneNoticeBar
{
    private const float ShortestProgress = 7, LongestProgress = 175, FirstRunnerX = -40, LastRunnerX = 128, mDistanceTextAnchor = 60;

    private readonly Node mWindow = Utility.OpenWindow("SafeZoneNotice");

    public SafeZoneNoticeBar() => mWindow.Active = false;

    public void Destroy() => mWindow.Destroy();

    public void Update(BattleWithZone battle, Vector3 position)
    {
        var state = battle.GetSafeZoneState();
        mWindow.Active = state != BattleWithZone.SafeZoneState.SZ_NONE;
        if (!mWindow.Active) return;
        ShowPhase(battle, state);
        UpdateUnitDistance(position, battle.GetSafeZone(), battle.GetSafeZoneDest());
    }

    /// <summary>Shows whether the zone waits or closes, and how far it has closed. After the last one the bar stays full.</summary>
    private void ShowPhase(BattleWithZone battle, BattleWithZone.SafeZoneState state)
    {
        bool stopped = state == BattleWithZone.SafeZoneState.SZ_STOP, shrinking = stopped || state == BattleWithZone.SafeZoneState.SZ_SHRINK;
        string icon = shrinking ? "VL_UI_Minimap_SafezoneIcon_Shrink" : "VL_UI_Minimap_SafezoneIcon_Steady";
        mWindow.Get<Image>("StateIcon").Sprite = Utility.GetAsset<Texture>(AssetBundleNames.GUI, icon);

        int left = Math.Max((int)battle.GetSafeZoneSteadyTime() - (int)battle.getSafeZoneDelta(), 0);
        var time = mWindow.Get<Text>("RemainTime");
        time.Enabled = !shrinking;
        time.Content = Utility.GetMinutesString(left);

        float shrinkTime = battle.GetSafeZoneShrinkTime();
        float closed = 0;
        if (stopped || shrinking && shrinkTime <= 0) closed = 1;
        else if (shrinking) closed = Math.Clamp(battle.getSafeZoneDelta() / shrinkTime, 0, 1);
        mWindow.Get("Background/Progress").Width = float.Lerp(ShortestProgress, LongestProgress, closed);
    }

    /// <summary>Puts the runner where the player is on his way from the edge of this zone to the edge of the next.</summary>
    private void UpdateUnitDistance(Vector3 position, BattleWithZone.SafeZone zone, BattleWithZone.SafeZone next)
    {
        float inside = zone.mRadius - Vector3.Distance(position, zone.mCenter), left = Vector3.Distance(position, next.mCenter) - next.mRadius;
        float way = 0;
        if (inside > 0) way = left < 0 ? 1 : Utility.SafeDivide(inside, inside + left);
        mWindow.Get("RunNotice").X = float.Lerp(FirstRunnerX, LastRunnerX, way);

        var distance = mWindow.Get<Text>("RunNotice/RemainDistance");
        distance.Enabled = way < 1;
        distance.Content = $"{Math.Max((int)left, 0)}m";
        distance.Node.X = way > 0.5f ? -mDistanceTextAnchor : mDistanceTextAnchor;
        distance.Align = way > 0.5f ? Align.Right : Align.Left;
    }
}
