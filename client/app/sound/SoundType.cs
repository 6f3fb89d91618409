namespace Vorrelund;

/// <summary>The channels of sound, each with its volume.</summary>
public enum SoundType { Sound, Music, Count, None }
