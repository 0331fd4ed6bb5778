namespace Quarnel;

// Messages about start-up and the connection.
public static partial class Msg
{
    /// <summary>The shipped packages have been unpacked.</summary>
    public const string UnpackFinish = "msg_UnpackFinish";

    /// <summary>The resource update has finished.</summary>
    public const string DownloadFinish = "Msg_DownloadFinish";

    /// <summary>[string textKey, float progress] Updates the loading screen.</summary>
    public const string LoadingStep = "Msg_LoadingStep";

    /// <summary>The program is about to end. Requests that are sent now are still carried out.</summary>
    public const string Quit = "Msg_Quit";

    /// <summary>The first login reply has been applied.</summary>
    public const string Login = "Msg_Login";

    /// <summary>A later login reply has been applied.</summary>
    public const string Reconnect = "Msg_Reconnect";

    /// <summary>Replies to pending requests will not arrive.</summary>
    public const string ConnectionLost = "Msg_ConnectionLost";

    /// <summary>A new player has a character and has seen the story.</summary>
    public const string RoleAndStoryFinish = "Msg_RoleAndStoryFinish";

    /// <summary>
    /// [string requestCode] After each server message. The code is "0000" if it answers no request, "null" for a refusal.
    /// </summary>
    public const string ServerReturn = "Msg_ServerReturn";

    /// <summary>[string requestCode]</summary>
    public const string RequestRefused = "Msg_RequestRefused";

    /// <summary>
    /// [string code, string requestCode, string field...] A server message that the player state does not apply. The game does
    /// not listen to it.
    /// </summary>
    public const string ServerData = "Msg_ServerData";

    /// <summary>[string text] Shows a short message above all windows.</summary>
    public const string Tips = "Msg_Tips";

    /// <summary>[string text] The explanation of a refusal.</summary>
    public const string WarningTips = "Msg_WarningTips";
}
