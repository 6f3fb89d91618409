namespace Vorrelund;

/// The channels of sound, each with its volume.
public enum SoundType { Sound, Music, Count, None }
