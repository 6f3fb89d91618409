namespace Vorrelund;

/// <summary>Whether a reward can be collected.</summary>
public enum RewardStatus { RTS_UNRECEIVABLE, RTS_RECEIVABLE, RTS_RECEIVED }
