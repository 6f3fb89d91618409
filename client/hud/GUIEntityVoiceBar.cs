namespace Vorrelund;

/// Reserved for voice chat. It shows nothing, and no battle opens it.
public class GUIEntityVoiceBar : GUIEntity;
