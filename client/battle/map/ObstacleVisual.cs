namespace Vorrelund;

/// Carries the marks that bullets leave on an obstacle.
public class ObstacleVisual(Node sceneObject)
{
    private Node? mAttachmentNode;

    public Node GetmAttachmentNode() => mAttachmentNode ??= new Node("Attachments", sceneObject);
}
