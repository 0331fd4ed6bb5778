namespace Quarnel;

// Optional services used by the player state. Implementers register with World.SetService; calls are skipped while none is
// registered.

public interface IRequestSender
{
    /// <summary>Sends a request: the code followed by its fields.</summary>
    void SendMsg(string[] datas);
}

public enum RegionBuildType { Null, CanNotBuild, CanBuild, Building }

public enum TipsType { Null, Build, Drinks, Play, Hire, Danger, Order, Clean, NeedBuy, UrgentTask }

/// <summary>The status markers shown over areas in the venue.</summary>
public interface IRegionMarks
{
    void ChangeRegionCheckInType(string regionName, bool checkIn);

    bool ChangeRegionCleanType(string regionName, bool isDirty);

    void ChangeRegionBuildType(string regionName, RegionBuildType regionBuildType);

    void CreatTips(string regionName, TipsType tipsType, bool show);

    /// <summary>Removes the marker of the mini-game that was just played.</summary>
    void SmallGameFinish();
}

/// <summary>The guests' parking spaces.</summary>
public interface IParkingPlaces
{
    int All { get; }

    int Taken { get; }
}

/// <summary>Opens the production view.</summary>
public interface IProductionView
{
    void OpenProduct();
}
