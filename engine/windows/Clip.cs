namespace Vorrelund.Engine;

/// Its node's children are seen only inside its rectangle.
internal sealed class Clip : Component
{
    internal override Component Copy() => Same<Clip>();
}
