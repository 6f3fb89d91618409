namespace Vorrelund;

/// Short visual effects and sounds of a battle.
public abstract partial class Battle
{
    private const float InformativeEffectPlayDist = 90;

    private readonly EffectPool mEffects = new();

    public EffectPool GetEffects() => mEffects;

    /// It ends by itself. Null if it is too far from whom the player watches.
    public Node? SpawnEffect(string name, Vector3 position, Quaternion rotation)
        => IsInformativeEffectPlayable(position) ? mEffects.Play(name, position, rotation) : null;

    /// On a unit or a creature.
    public void ShowHit(Vector3 place, Vector3 towardsAttacker)
    {
        SpawnEffect(EffectNames.UnitHit, place, Quaternion.Towards(towardsAttacker.Normalized));
        PlaySound("VL_Sound_Hit_Body", place);
    }

    /// Near enough to whom the player watches.
    public bool IsInformativeEffectPlayable(Vector3 position)
        => mLocalPlayer?.GetSpectate() is { } watched && Vector3.Distance(watched.GetVisual().GetPosition(), position) < InformativeEffectPlayDist;

    /// What is far from whom the player watches is not heard.
    public bool IsSoundPlayable(Vector3 position)
        => mLocalPlayer?.GetSpectate() is not { } watched
            || Vector3.Distance(watched.GetVisual().GetPosition(), position) <= Defines.VISIBLE_DISTANCE * 1.5f;

    /// Heard from its place. "Null" in a table means that there is none.
    public static void PlaySound(string name, Vector3 position, float volume = 1)
    {
        if (!Utility.IsStringNull(name))
            SoundSystem.Instance.QuickPlay(SoundType.Sound, Utility.GetAsset<SoundClip>(AssetBundleNames.Sound, name), position, volume: volume);
    }
}
