namespace Vorrelund;

/// Owns the pool that bullets, floating numbers and rows of lists come from.
public class ResourceManager
{
    public static ResourceManager Instance => Game.Current.Single<ResourceManager>();

    public readonly TemplatePool mPool = new();
}
