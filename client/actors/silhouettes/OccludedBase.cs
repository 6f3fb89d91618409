namespace Vorrelund;

/// <summary>Sets the silhouette of its node from a template, whenever the node wakes.</summary>
public abstract class OccludedBase : Component
{
    private Occluded mOccluded = null!;
    private bool mApplied;

    protected abstract void Apply(Occluded occluded);

    protected override void OnAdded() => mOccluded = Node.Find<Occluded>() ?? Node.Add(new Occluded());
    protected override void OnStopped() => mApplied = false;

    protected override void Update(float dt)
    {
        if (!mApplied) Apply(mOccluded);
        mApplied = true;
    }
}

public class OccludedConstant : OccludedBase
{
    public Color color = new(0, 255, 255);

    protected override void Apply(Occluded occluded) => occluded.ConstantOnImmediate(color);
}

public class OccludedOccluder : OccludedBase
{
    protected override void Apply(Occluded occluded) => occluded.OccluderOn();
}
