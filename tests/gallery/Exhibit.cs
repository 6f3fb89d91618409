namespace Vorrelund.Gallery;

/// Something that opens alone, with sample data: a window, a scene, a hard piece of the engine.
/// ./show calls it by its class's name, without the ending "Exhibit".
public abstract class Exhibit : Component
{
    /// True: the game itself runs up to its login screen first, and this opens over it.
    public virtual bool InTheGame => false;

    /// Where a large scene is to be looked at.
    public Vector3 At { get; set; }

    /// False while it still loads: its picture waits for that.
    public virtual bool Ready => true;

    /// Builds what there is to see. Whatever moves does so in Update.
    public abstract void Open();
}
