namespace Vorrelund;

/// All that a player has reached.
public class GUIEntityPlayerInfo() : GUIEntityComing(15283);
