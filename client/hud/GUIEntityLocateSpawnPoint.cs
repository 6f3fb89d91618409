namespace Vorrelund;

/// <summary>
/// Empty on purpose: GUIEntitySpawnMap shows the spawn points. Only the name belongs to the agreed set of battle windows; no battle opens it.
/// </summary>
public class GUIEntityLocateSpawnPoint : GUIEntity;
