namespace Vorrelund;

/// <summary>Turns its node about its upright axis, 100 degrees in a second.</summary>
public class Rotate : Component
{
    private Vector3 angle;

    protected override void OnAdded() => angle = Node.LocalRotation.Angles;

    protected override void Update(float dt)
    {
        angle.Y += dt * 100;
        Node.LocalRotation = Quaternion.FromAngles(angle.X, angle.Y, angle.Z);
    }
}
