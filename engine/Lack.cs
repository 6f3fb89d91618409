namespace Vorrelund.Engine;

/// <summary>What a machine may lack to open the game's window.</summary>
public enum Lack { OpenGL, Library, Files }
