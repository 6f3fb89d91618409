namespace Vorrelund;

/// Empty on purpose: the game has no voice chat. Only the name belongs to the agreed set of battle windows; no battle opens it.
public class GUIEntityVoiceBar : GUIEntity;
