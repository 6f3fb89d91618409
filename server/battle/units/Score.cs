namespace Vorrelund.Server;

/// <summary>What a unit has done in a battle, by the server's own count.</summary>
internal sealed class Score
{
    /// <summary>How many enemies he has killed, and how many of his own team: that can only be himself.</summary>
    public int Kills, AlliesKills;
    public float Damage, Healed, Travelled, SecondsSurvived;
    public uint WeaponSwaps;

    /// <summary>Null until it is known.</summary>
    public int? Rank;
}
