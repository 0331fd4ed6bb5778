namespace Quarnel;

/// <summary>
/// The names of bus messages. Each feature declares the messages that it fires in a file <c>Msg.Feature.cs</c> in its own folder.
/// A constant's summary starts with the message's arguments in brackets, if it has any.
/// </summary>
public static partial class Msg;
