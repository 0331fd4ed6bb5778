namespace Quarnel.Rules;

/// <summary>
/// Marks a server time that is saved with the player. If the clock has been set back since, all of them are moved back with it.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class StoredTimeAttribute : Attribute;
