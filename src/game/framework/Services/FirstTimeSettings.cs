using Quarnel.Engine;

namespace Quarnel;

static class FirstTimeSettings
{
    /// <summary>Stores a flag for something that is shown once per device. Returns false if it was already stored.</summary>
    public static bool MarkFirstTime(this SettingsStore settings, string key)
    {
        if (settings.Has(key)) return false;
        settings.Set(key, 1);
        return true;
    }
}
