namespace Pelmora.Engine;

/// <summary>What a finger has done since the last frame.</summary>
public enum TouchPhase { Began, Moved, Resting, Ended }

/// <summary>A finger on the glass.</summary>
/// <param name="Finger">Tells it from the others for as long as it is down.</param>
/// <param name="Position">Where it is, in the picture's pixels from its lower left corner.</param>
/// <param name="Phase">What it has done since the last frame.</param>
public readonly record struct Touch(long Finger, Vector2 Position, TouchPhase Phase);
