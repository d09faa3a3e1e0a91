namespace DuridaRuvir;

public enum InputKind { Down, Up, Move, Wheel, Text }

/// <summary>Something the player did, at its own time. Places are pixels with y down.</summary>
public readonly record struct InputEvent(InputKind Kind, Key Key, Vector2 Position, double Time, float Wheel = 0, string? Text = null);
