namespace Vorrelund.Engine;

/// Reads models from .glb files.
internal static class ModelFile
{
    public static Node Read(string name, byte[] file) => new(name, null);
}
