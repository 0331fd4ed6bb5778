using Quarnel.Engine;

namespace Quarnel;

/// <summary>Dims its object's water at night. The material is shared, so all water that uses it changes.</summary>
public sealed class WaterColor : Component, IMsgReceiver
{
    const string Brightness = "_LightIntense";

    Material? m_waterMat;

    public void SetLight(WorkType workType)
    {
        if (m_waterMat == null) return;
        var light = workType == WorkType.daytime ? 1 : 0.25f;
        m_waterMat.Set(Brightness, light);
        // The shift changes while the sun is still setting, so the tint is milder than the intensity; the night does the rest.
        var seen = float.Lerp(0.48f, 1, light);
        m_waterMat.Color = new Color(seen, seen, seen);
    }

    public bool OnMsgHandler(string msgName, object[] args)
    {
        SetLight((WorkType)args[0]);
        return false;
    }

    protected override void Start()
    {
        m_waterMat = Get<MeshRenderer>()?.SharedMaterials.FirstOrDefault();
        SetLight(Player.Shift);
        Bus.Subscribe(this, Msg.DayNightChange);
    }

    protected override void OnDestroy() => Bus.UnsubscribeAll(this);
}
