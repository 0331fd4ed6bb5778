namespace Quarnel;

public static class CommonExtensions
{
    /// <summary>The number of an enumeration value.</summary>
    public static int EnumToInt(this Enum value) => Convert.ToInt32(value);
}
