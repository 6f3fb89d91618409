namespace Vorrelund;

/// <summary>Short effects, used again and again: a fight shows hundreds a second. When too many of one kind play, the oldest gives way.</summary>
public class EffectPool
{
    private const int MostOfAKind = 64;

    private readonly Dictionary<string, Kind> mKinds = [];
    private Node? mRoot;

    /// <summary>The parent of all effects. They come and go many times a second, so they stay out of the scene's own list of children.</summary>
    public Node GetRoot()
    {
        if (mRoot is not { Destroyed: false }) mRoot = new Node("Effects", Scene.World);
        return mRoot;
    }

    /// <summary>Plays an effect. The caller may attach it elsewhere, but must not keep it.</summary>
    public Node Play(string name, Vector3 position, Quaternion rotation)
    {
        if (!mKinds.TryGetValue(name, out var kind)) mKinds[name] = kind = new Kind(Utility.GetAsset<Node>(AssetBundleNames.Effect, name));
        var effect = kind.Take();
        effect.Parent = GetRoot();
        (effect.Position, effect.Rotation) = (position, rotation);
        effect.Active = true;
        return effect;
    }

    public void Update()
    {
        foreach (var kind in mKinds.Values) kind.Update();
    }

    public void Destroy()
    {
        mRoot?.Destroy();
        mKinds.Clear();
    }

    private class Kind(Node template)
    {
        private readonly Queue<(Node Effect, double End)> mPlaying = [];
        private readonly Stack<Node> mSpare = [];

        /// <summary>An effect that is switched off, and starts from its beginning when it is switched on.</summary>
        public Node Take()
        {
            if (mPlaying.Count == MostOfAKind) EndOldest();

            Node? effect = null;
            while (effect == null && mSpare.TryPop(out var spare))
                if (!spare.Destroyed) effect = spare;      // some were destroyed with what they were attached to
            effect ??= template.Copy(null);
            effect.Active = false;
            effect.Scale = template.Scale;
            mPlaying.Enqueue((effect, Game.Time + Defines.BattleEffectDuration));
            return effect;
        }

        public void Update()
        {
            while (mPlaying.TryPeek(out var oldest) && oldest.End <= Game.Time) EndOldest();
        }

        private void EndOldest()
        {
            var effect = mPlaying.Dequeue().Effect;
            effect.Active = false;
            mSpare.Push(effect);
        }
    }
}
