/*
 * Sets buildings apart from other obstacle groups by type alone, adding no members.
 */
namespace Vorrelund;

public class BuildingMarker : ObstacleGroupMarker;
