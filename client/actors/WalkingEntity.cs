namespace Vorrelund;

/// <summary>What units and creatures are to the physics: an upright capsule that slides along walls.</summary>
public abstract class WalkingEntity
{
    protected Node? mSceneObject;
    protected Body? mRigidbody;
    private Collider? mCollider;

    public Collider? GetCollider() => mCollider;

    /// <summary>When off: no collisions, no movement.</summary>
    public void EnableCollider(bool enable)
    {
        mCollider?.Enabled = enable;
        mRigidbody?.Enabled = enable;
    }

    /// <summary>The capsule stands on the node. Its length is that between its two round ends.</summary>
    protected void CreateBody(Node node, float radius, float length)
    {
        float height = 2 * radius + length;
        mSceneObject = node;
        mCollider = node.Add(Collider.Capsule(radius, height, new Vector3(0, height / 2, 0)));
        mCollider.Owner = this;
        mRigidbody = node.Add(new Body { Upright = true });
    }
}
