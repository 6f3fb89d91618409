namespace Vorrelund.Engine;

/// <summary>One movement of a model, as poses at even steps of time. All copies of the model share it.</summary>
internal sealed record Clip(string Name, float Length, bool Loops, Mark[] Marks, Pose[] Poses);

/// <summary>A moment in a clip that the game hears of, such as a foot coming down.</summary>
internal readonly record struct Mark(float Time, string Name);
