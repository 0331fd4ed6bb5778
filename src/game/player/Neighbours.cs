namespace Quarnel;

// The parts of the game that the player state turns to. Whoever is such a part registers as this service of the world while
// it is there; while nobody does, nobody is told.

/// <summary>The way to the server.</summary>
public interface IRequestSender
{
    /// <summary>Sends a request: its code and then its fields.</summary>
    void SendMsg(string[] datas);
}

/// <summary>The open main tasks of the current map.</summary>
public interface IMainTasks
{
    /// <summary>Begins anew with the tasks of the current map that are not finished.</summary>
    void Init(IReadOnlyList<int>? finished);

    /// <summary>Counts everything that the player already has on the current map.</summary>
    void InitTaskProgress();

    /// <summary>Drops the tasks that are finished now.</summary>
    void UpdateTaskList(IReadOnlyList<int>? finished);

    /// <summary>The first task on show, or null.</summary>
    object? FirstShown { get; }
}

public enum RegionBuildType { Null, CanNotBuild, CanBuild, Building }

public enum TipsType { Null, Build, Drinks, Play, Hire, Danger, Order, Clean, NeedBuy, UrgentTask }

/// <summary>The marks that areas carry in the venue.</summary>
public interface IRegionMarks
{
    void ChangeRegionCheckInType(string regionName, bool checkIn);

    bool ChangeRegionCleanType(string regionName, bool isDirty);

    void ChangeRegionBuildType(string regionName, RegionBuildType regionBuildType);

    void CreatTips(string regionName, TipsType tipsType, bool show);

    /// <summary>Takes away the mark of the mini-game that was played.</summary>
    void SmallGameFinish();
}

/// <summary>The places where guests leave their cars.</summary>
public interface IParkingPlaces
{
    int All { get; }

    int Taken { get; }
}

/// <summary>The switch to the production area's own view.</summary>
public interface IProductionView
{
    void OpenProduct();
}

/// <summary>What the game clock shows in the HUD.</summary>
public interface IHudClock
{
    /// <summary>0 while no icon offers to skip the night.</summary>
    int MoonCameOutState { get; }

    void SetGameTime(string sTime);

    /// <summary>Shows or hides the dot that calls for building an area (type 1).</summary>
    void SetRedDotActive(bool shown, int type);
}

/// <summary>The guide in the template "Tutorial".</summary>
public interface ITutorialGuide
{
    void InitForceTutorial();

    void InitWeakTutorial(string tutorialId);
}
