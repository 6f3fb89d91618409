namespace Vorrelund;

[Flags]
public enum ObstacleFlags : uint
{
    OF_NONE,
    OF_DESTROYABLE = 1,
    OF_BULLET_THROUGH = 2,
}
