namespace Vorrelund;

/// <summary>Hands out the ids 1, 2, 3 ...</summary>
public class UniqueIDGenerator
{
    private uint mID;

    public uint Generate() => ++mID;
}
