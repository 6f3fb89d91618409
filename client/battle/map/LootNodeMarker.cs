namespace Vorrelund;

/// A place where the server may lay something.
public class LootNodeMarker : Component
{
    public ushort type;
    public uint quantity = 1;
    public uint data = 1;
}
