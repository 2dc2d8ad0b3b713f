namespace Pelmora.Engine;

/// <summary>How a letter stands apart from its line: moved, and turned about its own middle by degrees, counter-clockwise.</summary>
public readonly record struct LetterPose(Vector2 Move, float Angle = 0);
