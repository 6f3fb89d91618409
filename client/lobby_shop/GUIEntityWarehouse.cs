namespace Vorrelund;

/// The things that the player keeps.
public class GUIEntityWarehouse() : GUIEntityComing(16011), GUIEntitySystemBar.IScreen;
