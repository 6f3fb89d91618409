namespace Vorrelund;

/// A shelter whose roof fades over the player.
public class RoomMarker : ShelterMarker
{
    public Node? roof;

    /// Furniture and floors: hidden as long as the roof hides them anyway.
    public Node? inside;
}
