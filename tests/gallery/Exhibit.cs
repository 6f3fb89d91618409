namespace Vorrelund.Gallery;

/// <summary>
/// Something that opens alone, with sample data: a window, a scene, a hard piece of the engine.
/// ./show calls it by its class's name, without the ending "Exhibit".
/// </summary>
public abstract class Exhibit : Component
{
    /// <summary>True: the game itself runs up to its login screen first, and this opens over it.</summary>
    public virtual bool InTheGame => false;

    /// <summary>Where a large scene is to be looked at.</summary>
    public Vector3 At { get; set; }

    /// <summary>False while it still loads: its picture waits for that.</summary>
    public virtual bool Ready => true;

    /// <summary>Builds what there is to see. Whatever moves does so in Update.</summary>
    public abstract void Open();
}
