namespace Vorrelund.Engine;

/// What a machine may lack to open the game's window.
public enum Lack { OpenGL, Library, Files }
