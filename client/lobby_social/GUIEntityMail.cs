namespace Vorrelund;

/// Letters, and what is in them.
public class GUIEntityMail() : GUIEntityComing(10198), GUIEntitySystemBar.IScreen;
