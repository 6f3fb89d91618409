namespace Vorrelund;

/// The choice of a battle and the way into it. There is nothing to see yet.
public class GUIEntityBattleBar : GUIEntity, GUIEntitySystemBar.IFrame;
