namespace Quarnel;

// Messages of the production window.
public static partial class Msg
{
    /// <summary>[object name, canvas order as text] Lifts a control of the window over the wheel, or puts it back.</summary>
    public const string ProductRaffleComplete = "Msg_ProductRaffleComplete";

    /// <summary>The server has granted the energy balls that were earned offline. The game does not listen to it.</summary>
    public const string ProductLingGanQiu = "Msg_ProductLingGanQiu";

    /// <summary>[0 or 1] Mutes or restores the sounds of the people in the venue.</summary>
    public const string SetAISound = "Msg_SetAISound";

    /// <summary>The tutorial makes a cook show an energy ball.</summary>
    public const string EmployerShowEnergyBall = "Msg_EmployerShowEnergyBall";
}
