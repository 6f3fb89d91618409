namespace Vorrelund.Forge;

/// <summary>A cache on the disk for what is slow to make, by the key of what it was made from.</summary>
internal sealed class Store(string folder)
{
    public byte[] Keep(string key, Func<byte[]> make)
    {
        var file = Path.Combine(folder, key);
        if (File.Exists(file)) return File.ReadAllBytes(file);
        var bytes = make();
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(file + ".new", bytes);
        File.Move(file + ".new", file, overwrite: true);
        return bytes;
    }

    public void Clean(HashSet<string> used)
    {
        if (!Directory.Exists(folder)) return;
        foreach (var file in Directory.GetFiles(folder))
            if (!used.Contains(Path.GetFileName(file))) File.Delete(file);
    }
}
