namespace Vorrelund.Engine;

/// <summary>Its node's children are seen only inside its rectangle.</summary>
internal sealed class Mask : Component
{
    internal override Component Copy() => Same<Mask>();
}
