namespace Vorrelund.Engine;

/// Makes its node as large as what it holds.
internal sealed class Hug : Component
{
    public bool Along(int axis) => axis < 0;
    public float Measure(int axis) => axis;
}
