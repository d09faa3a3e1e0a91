namespace DuridaRuvir;

/// <summary>When a help topic may open by itself: always, while the player strikes, or while the player keeps.</summary>
public enum eCSHShowAt { any, batting, bowling }
