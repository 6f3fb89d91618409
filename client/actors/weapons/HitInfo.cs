namespace Vorrelund;

public enum HitType { HT_NONE, HT_TERRAIN, HT_OBSTACLE, HT_UNIT, HT_VEHICLE, HT_CREATURE }

/// <summary>What a shot or a swing has met.</summary>
public record struct HitInfo(HitType mType, object? mObject);
