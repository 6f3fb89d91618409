namespace Vorrelund;

/// A shelter whose roof fades over the player.
public class RoomMarker : ShelterMarker
{
    public Node? roof;
}
