namespace Vorrelund;

/// The best players.
public class GUIEntityLeaderboard() : GUIEntityComing(15404), GUIEntitySystemBar.IScreen;
