namespace Vorrelund;

/// The engine's one door into the game.
public class Main : Component;
