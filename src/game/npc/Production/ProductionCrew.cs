using System.Collections;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// Fills the production view with its waiter, cooks and first customers, and keeps one cook per member of staff.
/// </summary>
sealed class ProductionCrew(AIFactory factory)
{
    /// <summary>Up to this chapter the tutorial brings its own customers.</summary>
    const int LastChapterWithoutCustomers = 2;

    readonly List<AIAction> cooks = [];

    /// <summary>Null until the view has been opened on this map.</summary>
    RowData? cookRow;

    bool isPopulated;

    /// <summary>Populates the view the first time that it opens.</summary>
    public void OnViewOpened()
    {
        if (isPopulated) return;
        isPopulated = true;
        if (RoleRows.SpawnRow("runner") is { } runner)
            factory.Spawner.CreateWaiter(runner.RoleType, runner.ActionId);
        if (!TutorialManager.IsTutorial || Player.TutorialIndex > LastChapterWithoutCustomers)
            InitProductCustom();
        cookRow = RoleRows.SpawnRow("cook");
        if (cookRow == null) return;
        OnStaffChanged(cookRow.RegionName);
        foreach (var cook in cooks.Take(EnergyBall.TakeSavedCount(cooks.Count))) ((AIProductRole)cook).ShowEnergyBall(true);
    }

    public void OnStaffChanged(string regionName)
    {
        if (cookRow?.RegionName != regionName || Player.GetRegion(regionName) is not { } region) return;
        StaffRoster.Match(cooks, region, region.employeeIdList.Count, cook => ((AIProductRole)cook).DismissAfterOrder());
        CreateProductEmploys(region, cookRow);
        // Without staff the server books nothing, so the money that lies there must not be offered.
        if (region.employeeIdList.Count == 0) factory.Money.ClearDropMoney();
    }

    /// <summary>Spawns the customers of the "customer" rows, whose entries read "conditions_action_count".</summary>
    public void InitProductCustom()
    {
        foreach (var row in RoleRows.SpawnRows.Where(row => row.NpcType == "customer"))
            foreach (var entry in row.ActionId.Split('&'))
                if (entry.Split('_') is [var conditions, var actionId, var count] && AIConditionHelper.Check(null, conditions))
                    InitCustom(actionId, row.RoleType, TutorialManager.IsTutorial ? 1 : count.ToInt());
    }

    public void InitCustom(string actionId, string roleTypeStr, int num) =>
        factory.StartRoutine(CreateCustomOfProduct(actionId, roleTypeStr, num));

    void CreateProductEmploys(RegionData region, RowData row)
    {
        while (cooks.Count < region.employeeIdList.Count)
            if (!StaffRoster.TryAdd(cooks, region, row, isProduct: true))
                return;
    }

    IEnumerator CreateCustomOfProduct(string actionId, string roleTypeStr, int num)
    {
        for (var i = 0; i < num; i++)
        {
            factory.Spawner.CreateCustomer(roleTypeStr, actionId, ProductRoleType.Custom);
            yield return AIFactory.BatchSeconds;
        }
    }
}
