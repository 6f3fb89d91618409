namespace Vorrelund;

/// What the players say. There is nothing to see yet.
public class GUIEntityChat : GUIEntity, GUIEntitySystemBar.IFrame;
