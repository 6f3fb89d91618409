namespace Vorrelund;

/// Whether something waits for the player to take it.
public enum RewardStatus { RTS_UNRECEIVABLE, RTS_RECEIVABLE, RTS_RECEIVED }
