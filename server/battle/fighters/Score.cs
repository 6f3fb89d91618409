namespace Vorrelund.Server;

/// What a fighter has done in a battle, by the server's own count.
internal sealed class Score
{
    /// Of enemies, and of his own team: that is himself.
    public int Kills, AlliesKills;
    public float Damage, Healed, Travelled, SecondsSurvived;
    public uint WeaponSwaps;

    /// Null until it is known.
    public int? Rank;
}
