namespace Vorrelund;

/// <summary>
/// Lets its node and all below it show through walls and trees, in a flat colour. A colour for one frame wins over flashing, and that over
/// the steady one.
/// </summary>
public class Occluded : Component
{
    private readonly List<Mesh> occludableRenderers = [];
    private bool renderersDirty = true;
    private Color? currentColor;

    private Color onceColor = new(255, 0, 0), constantColor = new(255, 235, 4);
    private Color flashingColorMin = new(0, 255, 255, 0), flashingColorMax = new(0, 255, 255);
    private bool flashing, occluder;
    private float flashingFreq = 2;

    /// <summary>The strength of the steady colour, from 0 to 1, and the seconds that a whole fade takes.</summary>
    private float transitionValue, transitionTarget, transitionTime;

    // ---------- for one frame

    public bool once { get; set; }

    public void On() => once = true;
    public void On(Color color) => (onceColor, once) = (color, true);
    public void OnParams(Color color) => onceColor = color;

    // ---------- flashing, so many times a second

    public void FlashingParams(Color color1, Color color2, float freq)
        => (flashingColorMin, flashingColorMax, flashingFreq) = (color1, color2, freq);
    public void FlashingOn() => flashing = true;
    public void FlashingOn(float freq) => FlashingOn(flashingColorMin, flashingColorMax, freq);
    public void FlashingOn(Color color1, Color color2) => FlashingOn(color1, color2, flashingFreq);

    public void FlashingOn(Color color1, Color color2, float freq)
    {
        FlashingParams(color1, color2, freq);
        FlashingOn();
    }

    public void FlashingOff() => flashing = false;
    public void FlashingSwitch() => flashing = !flashing;

    // ---------- steady, fading in and out within so many seconds

    public void ConstantParams(Color color) => constantColor = color;
    public void ConstantOn(float time) => Fade(1, time);
    public void ConstantOff(float time) => Fade(0, time);
    public void ConstantSwitch(float time) => Fade(1 - transitionTarget, time);

    public void ConstantOn(Color color, float time)
    {
        ConstantParams(color);
        ConstantOn(time);
    }

    public void ConstantOnImmediate() => transitionValue = transitionTarget = 1;
    public void ConstantOffImmediate() => transitionValue = transitionTarget = 0;
    public void ConstantSwitchImmediate() => transitionValue = transitionTarget = 1 - transitionTarget;

    public void ConstantOnImmediate(Color color)
    {
        ConstantParams(color);
        ConstantOnImmediate();
    }

    private void Fade(float target, float time)
    {
        transitionTarget = target;
        transitionTime = MathF.Max(time, 0);
    }

    /// <summary>Ends all three: the colour for one frame, the flashing and the steady colour.</summary>
    public void Off()
    {
        (once, flashing) = (false, false);
        ConstantOffImmediate();
    }

    // ---------- hiding others: only noted, since everything solid does

    public bool IsOccluder() => occluder;
    public void OccluderOn() => occluder = true;
    public void OccluderOff() => occluder = false;
    public void OccluderSwitch() => occluder = !occluder;

    // ---------- its meshes

    /// <summary>Must be called after models below the node have come or gone.</summary>
    public void ReinitMaterials(bool immediately)
    {
        renderersDirty = true;
        if (immediately) Show(currentColor);
    }

    /// <summary>Removes the component. Its meshes look as they did without it.</summary>
    public void Die() => Node.Remove(this);

    protected override void LateUpdate(float dt)
    {
        transitionValue = MathHelper.MoveTowards(transitionValue, transitionTarget, transitionTime > 0 ? dt / transitionTime : 1);
        Show(ChooseColor());
        once = false;
    }

    protected override void OnStopped()
    {
        Off();
        Show(null);
        renderersDirty = true;
    }

    private Color? ChooseColor()
    {
        if (once) return onceColor;
        if (flashing) return Color.Mix(flashingColorMin, flashingColorMax, 0.5f + 0.5f * (float)Math.Sin(Game.Time * flashingFreq * Math.Tau));
        return transitionValue > 0 ? constantColor with { A = (byte)(constantColor.A * transitionValue) } : null;
    }

    private void Show(Color? color)
    {
        if (!renderersDirty && color == currentColor) return;
        if (renderersDirty)
        {
            foreach (var mesh in occludableRenderers) mesh.Silhouette = null;
            occludableRenderers.Clear();
            occludableRenderers.AddRange(Node.All<Mesh>().Where(IsOwn));
        }
        (renderersDirty, currentColor) = (false, color);
        foreach (var mesh in occludableRenderers) mesh.Silhouette = color;
    }

    /// <summary>True for meshes of the silhouette: not the shadow on the ground, no effect, and nothing that has a silhouette of its own.</summary>
    private bool IsOwn(Mesh mesh)
    {
        for (var node = mesh.Node; node != Node; node = node.Parent!)
            if (node.Find<Occluded>() != null || node.Find<OccludedBlocker>() != null) return false;
        return mesh.Material != "Shadow";
    }
}
