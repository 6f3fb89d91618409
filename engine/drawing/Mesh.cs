namespace Vorrelund.Engine;

/// One part of a model, with one material.
public sealed class Mesh : Drawable
{
    internal MeshData? Data { get; init; }

    /// Where the bones of Data.Skin are found by name; null for stiff parts.
    internal Node? Skeleton { get; set; }

    public string Material { get; internal init; } = "";
    public Picture? Picture { get; set; }
    public Box Bounds => Data?.Bounds.Moved(Node.World) ?? new Box(Node.Position, Node.Position);

    /// A number that the material's shader knows by name.
    public void Set(string name, float value) { }

    /// Clothes: by the bones of the same names under that node.
    public void BendWith(Node skeleton) => Skeleton = skeleton;
}
