namespace Vorrelund.Server;

/// What a unit has done in a battle, by the server's own count.
internal sealed class Score
{
    /// How many enemies he has killed, and how many of his own team: that can only be himself.
    public int Kills, AlliesKills;
    public float Damage, Healed, Travelled, SecondsSurvived;
    public uint WeaponSwaps;

    /// Null until it is known.
    public int? Rank;
}
