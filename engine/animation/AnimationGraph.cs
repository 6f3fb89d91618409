namespace Vorrelund.Engine;

public sealed class AnimationGraph
{
    internal static AnimationGraph Read(string name, string text) => new();
}
