using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The named sounds that windows share. Cues are silent while a mini-game is open.</summary>
public static class Cues
{
    static readonly Dictionary<string, string> clips = new()
    {
        ["arrowshotAudio"] = "ui_button_click",
        ["uiServiceClick"] = "ui_service_click",
        ["uiSelect"] = "ui_select",
        ["uiDelete"] = "ui_delete",
        ["uiSend"] = "ui_send",
        ["uiCountResource"] = "ui_count_resource",
        ["getStar"] = "ui_get_star",
        ["getMoneySound"] = "get_money_sound",
        ["getDiamondSound"] = "get_diamond_sound",
        ["getGoldSound"] = "get_gold_sound",
        ["getChips"] = "get_chips",
        ["getMaterialsSound"] = "get_materials_sound",
        ["materialsDropSound"] = "materials_drop_sound",
        ["cashRegister1"] = "cash_register_1",
        ["restockSound"] = "restock_sound",
        ["newSlotSound"] = "new_slot_sound",
        ["staffHired"] = "staff_hired",
        ["buildingSound"] = "building_sound",
        ["buildSpeedUp"] = "build_speed_up",
        ["buildSuccess"] = "build_success",
        ["builtSound"] = "built_sound",
        ["uiBusBibiSound"] = "ui_bus_bibi_sound",
        ["uiCard_fly"] = "card_fly",
        ["uiCard_get"] = "card_get",
        ["uiCard_upgrate"] = "card_upgrate",
        ["uiCardbox_open"] = "cardbox_open",
        ["eventsTouristsAppear"] = "events_tourists_appear",
        ["eventsClearanceAppear"] = "events_clearance_appear",
        ["eventsVipAppear"] = "events_vip_appear",
        ["eventsZzsAppear"] = "events_zzs_appear",
        ["xinshoulibaoOpen"] = "ui_win_resource",
    };

    static readonly Dictionary<string, string> loops = new()
    {
        ["heartBeatSound"] = "heart_beat_sound",
        ["produceSound"] = "produce_sound",
    };

    /// <summary>The sound of a cue or of a looping cue; null for an unknown name.</summary>
    public static string? ClipOf(string cue) => clips.GetValueOrDefault(cue) ?? loops.GetValueOrDefault(cue);

    /// <summary>Plays a cue once. Names are case-sensitive; an unknown name plays nothing.</summary>
    public static void Play(string cue)
    {
        if (clips.TryGetValue(cue, out var clip)) PlayClip(clip);
    }

    /// <summary>Plays a sound that is not a cue, by its own name.</summary>
    public static void PlayClip(string name) => AudioMannager.Instance.PlaySound(name, isMainGame: true);

    /// <summary>Like <see cref="PlayClip"/>, but also heard while a mini-game is open.</summary>
    public static void PlayAlways(string name) => AudioMannager.Instance.PlaySound(name, isMainGame: false);

    /// <summary>Starts or stops "heartBeatSound" or "produceSound".</summary>
    public static void PlayLoop(string cue, bool isLoop, bool isPlay)
    {
        if (loops.TryGetValue(cue, out var clip))
            AudioMannager.Instance.PlayLoopSound(AssetManager.Instance.Find<AudioClip>(clip), isLoop, isPlay);
    }

    public static void PlayMenu(bool isOpen) => PlayClip(isOpen ? "menu_open" : "menu_close");

    /// <summary>Applies the saved music and sound switches.</summary>
    public static void SetAudioValue()
    {
        AudioMannager.SetMusicVolume(Saved.isMusicOn ? 1 : 0);
        AudioMannager.SetSFXVolume(Saved.isSoundOn ? 1 : 0);
    }
}
