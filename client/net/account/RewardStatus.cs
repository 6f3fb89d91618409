namespace Vorrelund;

/// Whether a reward can be collected.
public enum RewardStatus { RTS_UNRECEIVABLE, RTS_RECEIVABLE, RTS_RECEIVED }
