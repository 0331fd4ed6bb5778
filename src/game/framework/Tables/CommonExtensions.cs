/*
 * Converts enum values to int; values outside int's range throw OverflowException.
 */
namespace Quarnel;

public static class CommonExtensions
{
    public static int EnumToInt(this Enum value) => Convert.ToInt32(value);
}
