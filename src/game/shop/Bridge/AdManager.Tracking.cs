using System.Text.Encodings.Web;
using System.Text.Json;
using Manager;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Analytics events.</summary>
partial class AdManager
{
    static readonly JsonSerializerOptions plainJson = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Never throws: analytics must not interrupt the game.</summary>
    public void TrackEvent(string name, string data)
    {
        try
        {
            World.Host.Call(HostCall.TrackEvent, name, data);
        }
        catch (Exception error)
        {
            LogUtil_qbt.LogError($"trackevent error: {error.Message}");
        }
    }

    /// <summary>Tracks an event once per installation.</summary>
    public void TrackOneTimeEvent(string name, string data)
    {
        if (DeviceSettings.Has(name)) return;
        DeviceSettings.Set(name, "1");
        TrackEvent(name, data);
    }

    /// <summary>Tracks what diamonds were spent on.</summary>
    public void TrackGemBuyEvent(string unit) => TrackUnit(unit, "gemBuy", new { gemUnit = unit });

    public void TrackUpgrade(string areaName, string itemId, string goodsName, int level)
    {
        var map = NameOf(Tables.Row("Scene", Player.m_mapId).Text("name"));
        TrackJson("facilityUpgrade", new { map, area = areaName, facility = goodsName, level = $"{level}" });
        if (itemId == ExcelDataHelper.Instance.GetValue("TaskData", "1", "associat_id")) TrackOneTimeEvent("ftue_28_Gotask", "");
    }

    /// <summary>Reports a finished tutorial step to the game server.</summary>
    /// <param name="stepTime">In seconds.</param>
    public void TrackTutorialState(string id, int stepTime, int clickCnt) =>
        Requests.Post(SocketMessage.Net_TutorialStepRecord, id, $"{stepTime}", $"{clickCnt}");

    internal void TrackAdEvent(string adName, bool success) =>
        TrackUnit(adName, "adWatch", new { adUnit = adName, adComplete = success ? "complete" : "incomplete" });

    /// <summary>Tracks either one event per unit, or one shared event that names the unit in its value.</summary>
    void TrackUnit(string unit, string sharedName, object value)
    {
        if (Settings.TrackEventWithValue) TrackJson(sharedName, value);
        else TrackEvent(unit, "");
    }

    void TrackJson(string name, object value) => TrackEvent(name, JsonSerializer.Serialize(value, plainJson));
}
