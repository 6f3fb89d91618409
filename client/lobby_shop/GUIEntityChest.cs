namespace Vorrelund;

/// Chests to buy and to open.
public class GUIEntityChest() : GUIEntityComing(15403), GUIEntitySystemBar.IScreen;
