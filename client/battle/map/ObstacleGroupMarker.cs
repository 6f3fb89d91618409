namespace Vorrelund;

/// <summary>All obstacles on its node and below it break together.</summary>
public class ObstacleGroupMarker : DestroyableMarker;
