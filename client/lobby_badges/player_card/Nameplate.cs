namespace Vorrelund;

/// <summary>The plate on which a wealthy player's name stands.</summary>
public enum Nameplate : ushort { NP_DEFAULT, NP_WEALTH_16M, NP_WEALTH_RANK_100, NP_WEALTH_RANK_10 }
