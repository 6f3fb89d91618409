namespace Vorrelund;

/// <summary>Who brings the game to the players: each edition has its own login window and channels.</summary>
public enum Publisher { PUB_UNKNOWN, PUB_MB_DEBUG, PUB_MB_PELL, PUB_MB_UNITED, PUB_MB_OVERSEA, PUB_MB_DEFAULT }
