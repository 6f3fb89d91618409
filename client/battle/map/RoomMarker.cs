namespace Vorrelund;

/// <summary>A shelter whose roof fades over the player.</summary>
public class RoomMarker : ShelterMarker
{
    public Node? roof;

    /// <summary>Furniture and floors: hidden as long as the roof hides them anyway.</summary>
    public Node? inside;
}
