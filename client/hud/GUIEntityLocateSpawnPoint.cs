namespace Vorrelund;

/// Reserved for showing the way to a spawn point. It shows nothing, and no battle opens it.
public class GUIEntityLocateSpawnPoint : GUIEntity;
