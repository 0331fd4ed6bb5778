namespace Quarnel;

// Messages of the platform bridge.
public static partial class Msg
{
    /// <summary>[AdEventId purpose, int 1] Follows <see cref="AdDoneCallback"/> for ads that earn a special award.</summary>
    public const string AdDownloadCallback = "Msg_AdDownloadCallback";
}
