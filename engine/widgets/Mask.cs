namespace Vorrelund.Engine;

/// Its node's children are seen only inside its rectangle.
internal sealed class Mask : Component
{
    internal override Component Copy() => Same<Mask>();
}
