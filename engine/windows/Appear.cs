namespace Vorrelund.Engine;

/// How windows and messages come: they fade in while they rise a little, fast at first.
internal sealed class Appear : Component
{
    internal override Component Copy() => Same<Appear>();
}
