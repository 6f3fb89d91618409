namespace Vorrelund;

/// Hands out the ids 1, 2, 3 ...
public class UniqueIDGenerator
{
    private uint mID;

    public uint Generate() => ++mID;
}
