namespace Vorrelund;

/// <summary>A place where the server may lay something.</summary>
public class LootNodeMarker : Component
{
    public ushort type;
    public uint quantity = 1;
    public uint data = 1;
}
