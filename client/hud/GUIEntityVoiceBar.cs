namespace Vorrelund;

/// <summary>Empty on purpose: the game has no voice chat. Only the name belongs to the agreed set of battle windows; no battle opens it.</summary>
public class GUIEntityVoiceBar : GUIEntity;
