namespace Vorrelund.Engine;

/// Shines along its node's Forward.
public sealed class Light : Component
{
    public Color Color { get; set; } = Color.White;
    public float Brightness { get; set; } = 1;
    public float Shadow { get; set; }
    public uint Layers { get; set; } = uint.MaxValue;
}
