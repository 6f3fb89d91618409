namespace Vorrelund;

/// All obstacles on its node and below it break together.
public class ObstacleGroupMarker : DestroyableMarker;
