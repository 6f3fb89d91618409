namespace Vorrelund;

/// <summary>Spare copies of templates that are needed many times a second. They sleep without a parent.</summary>
public class TemplatePool
{
    private readonly Dictionary<string, TemplateResource> mPool = [];

    /// <summary>Adds a template, which belongs to the pool from now on. A name that is known already keeps its template.</summary>
    public void AddTemplate(string name, Node original, int initNumber)
    {
        if (!mPool.ContainsKey(name)) mPool[name] = new TemplateResource(original, initNumber);
    }

    /// <summary>
    /// A spare copy, or a new one when none is left; null for an unknown name. It hangs under the parent, placed as in the template.
    /// </summary>
    public Node? GetTemplate(string name, Node parent) => mPool.GetValueOrDefault(name)?.FetchObj(parent);

    public Node? PeekOrigin(string name) => mPool.GetValueOrDefault(name)?.mOriginal;

    public void ReturnTemplate(string name, Node? node)
    {
        if (node == null) return;
        if (mPool.TryGetValue(name, out var resource)) resource.ReturnObj(node);
        else node.Destroy();
    }

    /// <summary>Removes a template and its spare copies. Copies in use stay until they are returned.</summary>
    public void RemoveResource(string name)
    {
        if (mPool.Remove(name, out var resource)) resource.Release();
    }

    public void ClearAll()
    {
        foreach (var name in mPool.Keys.ToArray()) RemoveResource(name);
    }

    private class TemplateResource
    {
        public readonly Node mOriginal;
        private readonly Queue<Node> mQueue = [];

        public TemplateResource(Node original, int initNumber)
        {
            mOriginal = original;
            original.Parent = null;
            for (int i = 0; i < initNumber; i++) mQueue.Enqueue(original.Copy(null));
        }

        public Node FetchObj(Node parent)
        {
            while (mQueue.TryDequeue(out var node))
            {
                if (node.Destroyed) continue;
                (node.LocalPosition, node.LocalRotation, node.Scale) = (mOriginal.LocalPosition, mOriginal.LocalRotation, mOriginal.Scale);
                (node.Offset, node.Active) = (mOriginal.Offset, mOriginal.Active);
                node.Parent = parent;
                return node;
            }
            return mOriginal.Copy(parent);
        }

        public void ReturnObj(Node node)
        {
            node.Parent = null;
            mQueue.Enqueue(node);
        }

        public void Release()
        {
            foreach (var node in mQueue) node.Destroy();
            mOriginal.Destroy();
        }
    }
}
