namespace Vorrelund;

/// <summary>Carries the marks that bullets leave on an obstacle.</summary>
public class ObstacleVisual(Node sceneObject)
{
    private Node? mAttachmentNode;

    public Node GetmAttachmentNode() => mAttachmentNode ??= new Node("Attachments", sceneObject);
}
