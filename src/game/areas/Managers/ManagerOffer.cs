using Quarnel.Rules;

namespace Quarnel;

/// <summary>One of the three general managers, who are bought once with diamonds.</summary>
public readonly record struct ManagerOffer(GeneralManager Manager)
{
    /// <summary>The role type of the first manager in "HotelAIRole"; the others follow.</summary>
    const int FirstRoleType = 212;

    const int SecondsPerHour = 3600;

    /// <summary>The "Cost" row with the offline time that every player has.</summary>
    const int basicOffline_Time = CostRow.OfflineSeconds;

    public bool IsHired => Player.HaveManagerOf((int)Manager);

    public int Price => Row.Int("price");

    public bool IsAffordable => Player.m_diamondNum >= Price;

    public string Icon => Row.Text("manager_icon");

    public RowData? Appearance => Tables.Rows("HotelAIRole", "role_type", FirstRoleType + (int)Manager - 1).FirstOrDefault();

    public string Name => Text("name");

    public string Title => Text("title");

    public string Slogan => Text("slogan");

    /// <summary>The offline manager's text has a "|" in place of the hours.</summary>
    public string Effect => Text("des").Replace("|", $"{(basicOfflineTime + Row.Int("value")) / SecondsPerHour}");

    /// <summary>Skill, school and experience, each as a title and a content.</summary>
    public string[][] Resume => [Text("skill").Split('#'), Text("school").Split('#'), Text("exp").Split('#')];

    public string[] Request => [SocketMessage.Net_C_DiamondManager, $"{(int)Manager}"];

    static int basicOfflineTime => Tables.Cost(basicOffline_Time);

    RowData? Row => Tables.Row("GeneralManager", (int)Manager);

    /// <summary>The prefix of the manager's texts.</summary>
    string managerName => Manager switch
    {
        GeneralManager.Construction => "manager_js_",
        GeneralManager.Advertising => "manager_gg_",
        _ => "manager_lx_",
    };

    string Text(string part) => DescriptionOf(managerName + part);
}
