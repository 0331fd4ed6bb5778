using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

// The parts of the game that the camera turns to. Whoever is such a part registers as this service of the world while it is
// there; people and things of the venue carry theirs as a component.

/// <summary>Knows where things of the venue are.</summary>
public interface IVenuePlaces
{
    /// <summary>What stands for a region when it is looked at, or null.</summary>
    SceneObject? GetRegionColliderByName(string regionName);

    /// <summary>The middle of a region; zero when there is none of that name.</summary>
    Vector3 GetRegionCentreByName(string regionName);

    /// <summary>A facility by its row in "SceneAreaFacility".</summary>
    SceneObject? GetModelBySceneAreaFacilityID(int sceneAreaFacilityID);

    /// <summary>Where somebody stands who uses it.</summary>
    SceneObject? GetNextPointBySceneAreaFacilityID(int sceneAreaFacilityID);
}

/// <summary>The window over the production area.</summary>
public interface IProductionWindow
{
    void CreateProduction_NewObj(int areaId, string areaName);
}

/// <summary>The step at which the tutorial is.</summary>
public interface ITutorialStep
{
    int Number { get; }

    /// <summary>Takes the tap on a region that the step has asked for; every other one is lost.</summary>
    void ClickRegion(Transform region);
}

/// <summary>Somebody in the venue who has something to say to the player.</summary>
public interface ISponsor
{
    /// <summary>Has come to the place where the player is waited for.</summary>
    bool IsWaiting { get; }
}

/// <summary>Somebody with energy balls over the head.</summary>
public interface IEnergyBalls
{
    void ClickEnergyBall();
}
