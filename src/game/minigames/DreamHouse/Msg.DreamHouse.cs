namespace Quarnel;

public static partial class Msg
{
    /// <summary>[] The player pulled a pin of the dream house.</summary>
    public const string DreamHouseUpdateNeedle = "Msg_DreamHouseUpdateNeedle";

    /// <summary>[DreamHousePlayer, DreamHouseTrigger] The character entered a zone.</summary>
    public const string DreamHouseArrive = "Msg_DreamHouseArrive";
}
