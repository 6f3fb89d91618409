using System.Numerics;

namespace Vorrelund.Engine;

public sealed class Body : Component
{
    /// Walks: never turns, keeps its height, slides along walls; others tumble.
    public bool Upright { get; set; }
    public float Mass { get; set; } = 1;
    public float Friction { get; set; }
    public Vector3 Velocity { get; set; }
    public Vector3 Spin { get; set; }

    public void Push(Vector3 force, Vector3 point) { }
    public void Blast(Vector3 center, float force, float range) { }
}
