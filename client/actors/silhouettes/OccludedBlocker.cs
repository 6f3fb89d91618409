namespace Vorrelund;

/// Keeps its node and all below it out of the silhouette of what they hang on.
public class OccludedBlocker : Component
{
    public static Node AddTo(Node effect)
    {
        if (effect.Find<OccludedBlocker>() == null) effect.Add(new OccludedBlocker());
        return effect;
    }
}
