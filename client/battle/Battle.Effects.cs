namespace Vorrelund;

// Short visual effects and sounds of a battle.
public abstract partial class Battle
{
    private const float InformativeEffectPlayDist = 90;

    /// <summary>Hits on the watched unit are the loudest, then those that it deals.</summary>
    private const float OwnHitVolume = 1, DealtHitVolume = 0.6f, StrangersHitVolume = 0.2f;

    /// <summary>Hits so close together, such as the pellets of one shot, sound as one.</summary>
    private const float OneHitTime = 0.05f, OneHitRadius = 4;

    private readonly EffectPool mEffects = new();
    private (double Time, Vector3 Position, float Volume) mLastHit;

    public EffectPool GetEffects() => mEffects;

    /// <summary>Plays an effect, which ends by itself. Null if it is too far from the watched unit.</summary>
    public Node? SpawnEffect(string name, Vector3 position, Quaternion rotation)
        => IsInformativeEffectPlayable(position) ? mEffects.Play(name, position, rotation) : null;

    /// <summary>Shows a hit on a unit or a creature. The victim is null for a creature.</summary>
    public void ShowHit(Vector3 position, Vector3 towardsAttacker, Unit? attacker, Unit? victim)
    {
        SpawnEffect(EffectNames.UnitHit, position, Quaternion.Towards(towardsAttacker.Normalized));

        var watched = GetWatchedUnit();
        float volume = attacker == watched ? DealtHitVolume : StrangersHitVolume;
        if (victim == watched) volume = OwnHitVolume;
        bool isSameHit = Game.Time - mLastHit.Time < OneHitTime && Vector3.Distance(mLastHit.Position, position) < OneHitRadius;
        if (isSameHit && volume <= mLastHit.Volume) return;
        mLastHit = (Game.Time, position, volume);
        PlaySound("VL_Sound_Hit_Body", position, volume);
    }

    /// <summary>True if the place is near enough to the watched unit.</summary>
    public bool IsInformativeEffectPlayable(Vector3 position)
        => mLocalPlayer?.GetSpectate() is { } watched && Vector3.Distance(watched.GetVisual().GetPosition(), position) < InformativeEffectPlayDist;

    /// <summary>False if the place is too far from the watched unit to be heard.</summary>
    public bool IsSoundPlayable(Vector3 position)
        => mLocalPlayer?.GetSpectate() is not { } watched
            || Vector3.Distance(watched.GetVisual().GetPosition(), position) <= Defines.VISIBLE_DISTANCE * 1.5f;

    /// <summary>Plays a sound at a place. The name "Null" in a table means that there is none.</summary>
    public static void PlaySound(string name, Vector3 position, float volume = 1, float delay = 0)
    {
        if (Utility.IsStringNull(name)) return;
        var clip = Utility.GetAsset<SoundClip>(AssetBundleNames.Sound, name);
        SoundSystem.Instance.QuickPlay(SoundType.Sound, clip, position, volume: volume, delay: delay);
    }
}
