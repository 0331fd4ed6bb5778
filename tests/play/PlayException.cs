namespace Quarnel.Play;

/// <summary>What went otherwise than the player expected, in one line.</summary>
public sealed class PlayException(string text) : Exception(text);
