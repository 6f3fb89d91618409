namespace Vorrelund;

/// <summary>Owns the pool that bullets, floating numbers and rows of lists come from.</summary>
public class ResourceManager
{
    public static ResourceManager Instance => Game.Current.Single<ResourceManager>();

    public readonly TemplatePool mPool = new();
}
