namespace Quarnel.Play;

/// <summary>A step or an expectation of a test or play has failed.</summary>
public sealed class PlayException(string text) : Exception(text);
