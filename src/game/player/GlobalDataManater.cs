using Manager;
using Quarnel.Rules;
using Quarnel.Utils;
using Tutorial;

namespace Quarnel;

/// <summary>
/// The player as the server knows them. The server owns all of it: its messages change it (the table in
/// GlobalDataManater.Messages.cs says which and where), and windows only read it, but for the few fields with a public
/// setter. Each file holds one concern.
/// </summary>
public sealed partial class GlobalDataManater : Singleton<GlobalDataManater>
{
    public GlobalDataManater()
    {
        DayTaskDic = [];
        onLineTimePrize = new OnLineTimePrize(DayTaskDic);
        clock = new GameClock(this);
        FillTable();
        ExcelDataHelper.Instance.Replaced += ReadTables;
    }

    internal static ExcelData Tables => ExcelDataHelper.Instance.Data;

    internal static Economy Economy => ExcelDataHelper.Instance.Economy;

    public string m_playerId { get; private set; } = "";

    public string m_userName { get; private set; } = "";

    /// <summary>1 man, 0 woman.</summary>
    public int m_userGender { get; private set; }

    /// <summary>The row id of "Head".</summary>
    public string PlayrHeadId { get; private set; } = "0";

    /// <summary>The player has chosen a name and a head.</summary>
    public bool HasRole { get; private set; }

    /// <summary>
    /// Takes over everything that the server says at a login. Maps that are known already stay as they are; after a lost
    /// connection the current one follows at once.
    /// </summary>
    internal void InitValue(LoginReply login)
    {
        var isReturn = m_playerId == login.PlayerId.ToString();
        if (!isReturn) maps.Clear();
        m_playerId = login.PlayerId.ToString();
        (m_userName, m_userGender, HasRole) = (login.Name, login.Gender, login.HasRole);
        serverClock.Set(login.Now);
        clock.MinuteOfDay = login.GameMinute;
        SetMoney(login.Diamonds, login.Gold, holdGain: false);
        foreach (var (key, value) in login.PlayerValues) UpdatePlayerValue(key, value);
        (PassportLevel, PassportExp) = (login.PassLevel, (int)login.PassExperience);
        PassportDataRefresh(login.PassLevels);
        InitGoods(login);
        InitCards(login);
        UpdateDayData(login.Day);
        InitGifts(login.Gifts);
        InitMails(login.Mails);
        InitMalls(login.Malls);
        InitDispatches(login.Dispatches.Values);
        InitMaps(login, isReturn);
        InitAchievements(login.Achievements);
        if (TutorialManager.EnableTutorial && TutorialIndex < TutorialOver && m_mapId == "1") TutorialManager.IsTutorial = true;
    }

    void SetRole(RoleCreated role)
    {
        (m_userName, m_userGender, HasRole) = (role.Name, role.Gender, true);
        UpdatePlayerValue(PlayerValue.Head, role.Head);
    }

    /// <summary>The values that belong to the player alone; the numbers are their keys.</summary>
    void UpdatePlayerValue(int key, long value)
    {
        switch (key)
        {
            case PlayerValue.Head:
                PlayrHeadId = value.ToString();
                Bus.Fire("Msg_UpdatePlayerHead");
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
                ActivityId = (int)value;
                break;
            case PlayerValue.NewcomerGift:
                State_NewComerGiftBag = value < 0 ? 1 : 0;
                Time_NewComerGiftBag = (int)Countdown.SecondsTo(value, ServerNow);
                break;
        }
    }
}
