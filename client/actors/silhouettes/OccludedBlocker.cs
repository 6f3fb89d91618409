namespace Vorrelund;

/// <summary>Keeps its node and all below it out of the silhouette of what they hang on.</summary>
public class OccludedBlocker : Component
{
    public static Node AddTo(Node effect)
    {
        if (effect.Find<OccludedBlocker>() == null) effect.Add(new OccludedBlocker());
        return effect;
    }
}
