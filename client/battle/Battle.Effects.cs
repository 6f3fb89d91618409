namespace Vorrelund;

/// Short visual effects and sounds of a battle.
public abstract partial class Battle
{
    private const float InformativeEffectPlayDist = 90;

    /// Who is hit must hear that above all other hits; next come those that he deals.
    private const float OwnHitVolume = 1, DealtHitVolume = 0.6f, StrangersHitVolume = 0.2f;

    /// The pellets of one shot are one hit to the ear.
    private const float OneHitTime = 0.05f, OneHitRadius = 4;

    private readonly EffectPool mEffects = new();
    private (double Time, Vector3 Place, float Volume) mLastHit;

    public EffectPool GetEffects() => mEffects;

    /// It ends by itself. Null if it is too far from whom the player watches.
    public Node? SpawnEffect(string name, Vector3 position, Quaternion rotation)
        => IsInformativeEffectPlayable(position) ? mEffects.Play(name, position, rotation) : null;

    /// On a unit or a creature; null stands for a creature.
    public void ShowHit(Vector3 place, Vector3 towardsAttacker, Unit? attacker, Unit? victim)
    {
        SpawnEffect(EffectNames.UnitHit, place, Quaternion.Towards(towardsAttacker.Normalized));

        var watched = GetWatchedUnit();
        float volume = victim == watched ? OwnHitVolume : attacker == watched ? DealtHitVolume : StrangersHitVolume;
        bool isSameHit = Game.Time - mLastHit.Time < OneHitTime && Vector3.Distance(mLastHit.Place, place) < OneHitRadius;
        if (isSameHit && volume <= mLastHit.Volume) return;
        mLastHit = (Game.Time, place, volume);
        PlaySound("VL_Sound_Hit_Body", place, volume);
    }

    /// Near enough to whom the player watches.
    public bool IsInformativeEffectPlayable(Vector3 position)
        => mLocalPlayer?.GetSpectate() is { } watched && Vector3.Distance(watched.GetVisual().GetPosition(), position) < InformativeEffectPlayDist;

    /// What is far from whom the player watches is not heard.
    public bool IsSoundPlayable(Vector3 position)
        => mLocalPlayer?.GetSpectate() is not { } watched
            || Vector3.Distance(watched.GetVisual().GetPosition(), position) <= Defines.VISIBLE_DISTANCE * 1.5f;

    /// Heard from its place. "Null" in a table means that there is none.
    public static void PlaySound(string name, Vector3 position, float volume = 1, float delay = 0)
    {
        if (Utility.IsStringNull(name)) return;
        var clip = Utility.GetAsset<SoundClip>(AssetBundleNames.Sound, name);
        SoundSystem.Instance.QuickPlay(SoundType.Sound, clip, position, volume: volume, delay: delay);
    }
}
