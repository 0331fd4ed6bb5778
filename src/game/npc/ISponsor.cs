namespace Quarnel;

/// <summary>A scripted NPC or a role, either of which can play the sponsor.</summary>
public interface ISponsor
{
    /// <summary>Whether this is the sponsor at his waiting point, where a tap opens his offer.</summary>
    bool IsWaiting { get; }
}
