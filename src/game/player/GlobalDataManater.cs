using Manager;
using Quarnel.Rules;
using Quarnel.Utils;
using Tutorial;

namespace Quarnel;

/// <summary>
/// The client's copy of the player state. Server messages change it (see GlobalDataManater.Messages.cs); windows only read it,
/// except for the few properties with a public setter.
/// </summary>
public sealed partial class GlobalDataManater : Singleton<GlobalDataManater>
{
    public GlobalDataManater()
    {
        DayTaskDic = [];
        onLineTimePrize = new OnLineTimePrize(DayTaskDic);
        clock = new GameClock(this);
        RegisterHandlers();
        ExcelDataHelper.Instance.Replaced += ReadTables;
    }

    internal static Economy Economy => ExcelDataHelper.Instance.Economy;

    public string m_playerId { get; private set; } = "";

    public string m_userName { get; private set; } = "";

    /// <summary>1 man, 0 woman.</summary>
    public int m_userGender { get; private set; }

    /// <summary>The row id of "Head".</summary>
    public string PlayrHeadId { get; private set; } = "0";

    /// <summary>True once the player has chosen a name and a head.</summary>
    public bool HasRole { get; private set; }

    /// <summary>
    /// Applies the login reply. Maps that are already known are kept; after a reconnect the server resends the current map
    /// separately.
    /// </summary>
    internal void InitValue(LoginReply login)
    {
        var isReconnect = m_playerId == login.PlayerId.ToString();
        if (!isReconnect) maps.Clear();
        m_playerId = login.PlayerId.ToString();
        m_userName = login.Name;
        m_userGender = login.Gender;
        HasRole = login.HasRole;
        serverClock.Set(login.Now);
        clock.MinuteOfDay = login.GameMinute;
        SetMoney(login.Diamonds, login.Gold, holdGain: false);
        foreach (var (key, value) in login.PlayerValues) UpdatePlayerValue(key, value);
        PassportLevel = login.PassLevel;
        PassportExp = (int)login.PassExperience;
        PassportDataRefresh(login.PassLevels);
        InitGoods(login);
        InitCards(login);
        UpdateDayData(login.Day);
        InitGifts(login.Gifts);
        InitMails(login.Mails);
        InitMalls(login.Malls);
        InitDispatches(login.Dispatches.Values);
        InitMaps(login, isReconnect);
        InitAchievements(login.Achievements);
        if (!isReconnect) TutorialManager.IsTutorial = TutorialManager.IsForcedTutorialDue;
    }

    void SetRole(RoleCreated role)
    {
        m_userName = role.Name;
        m_userGender = role.Gender;
        HasRole = true;
        UpdatePlayerValue(PlayerValue.Head, role.Head);
    }

    /// <summary>Applies one of the keyed values that do not belong to a map.</summary>
    void UpdatePlayerValue(int key, long value)
    {
        switch (key)
        {
            case PlayerValue.Head:
                PlayrHeadId = value.ToString();
                Bus.Fire(Msg.UpdatePlayerHead);
                break;
            case PlayerValue.SavePoint:
                TutorialIndex = (int)value;
                break;
            case PlayerValue.SignInDays:
                SignIn_JinDu = (int)value;
                break;
            case PlayerValue.DrinksMachine:
                ShowDropMoneyTime = (int)value;
                break;
            case PlayerValue.Activity:
                BeginActivity((int)value);
                break;
            case PlayerValue.NewcomerGift:
                newcomerGiftEnd = value;
                break;
            case PlayerValue.TutorialRewards:
                tutorialRewards = value;
                break;
        }
    }
}
