namespace Vorrelund;

/// <summary>Dissolves the meshes that its node has when this is added, and brings them back.</summary>
public class Dissolvable : Component
{
    public enum State { Normal, DissolveOut, Hide, DissolveIn }

    private const string Material = "Dissolve";

    /// <summary>Fades per second.</summary>
    public float mDissolveSpeed = 2;

    private (Mesh Mesh, string OwnMaterial)[] mRenderers = [];
    private State mState;
    private Vector2 mScale = Vector2.One;

    /// <summary>How much is gone, from 0 to 1.</summary>
    private float mDissolveThreshold;

    public State GetState() => mState;
    public void DissolveOut() => SetState(State.DissolveOut);
    public void DissolveIn() => SetState(State.DissolveIn);

    /// <summary>Jumps to the end of the fade that is under way.</summary>
    public void FinishDissolve() => PerformDissolve(1);

    /// <summary>Larger numbers make smaller holes.</summary>
    public void SetDissolveTextureScale(Vector2 scale) => mScale = scale;

    protected override void OnAdded() => mRenderers = [.. Node.All<Mesh>().Select(mesh => (mesh, mesh.Material))];
    protected override void Update(float dt) => PerformDissolve(dt * mDissolveSpeed);

    private void PerformDissolve(float step)
    {
        if (mState is State.Normal or State.Hide) return;
        float goal = mState == State.DissolveOut ? 1 : 0;
        mDissolveThreshold = MathHelper.MoveTowards(mDissolveThreshold, goal, step);
        if (!MathHelper.Approximately(mDissolveThreshold, goal)) SetState(mState);
        else SetState(goal == 1 ? State.Hide : State.Normal);
    }

    /// <summary>Shows a state on all meshes. Shadows on the ground keep their material, since they would turn solid in the other.</summary>
    private void SetState(State state)
    {
        mState = state;
        foreach (var (mesh, own) in mRenderers)
        {
            mesh.Enabled = state != State.Hide;
            mesh.Material = state == State.Normal || own == "Shadow" ? own : Material;
            if (mesh.Material != Material) continue;
            mesh.Set("_DissolveThreshold", mDissolveThreshold);
            mesh.Set("_DissolveScaleX", mScale.X);
            mesh.Set("_DissolveScaleY", mScale.Y);
        }
    }
}
