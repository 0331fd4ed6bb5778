using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

// Optional services that the camera calls. Implementers register with World.SetService; ISponsor and IEnergyBalls are components
// of the picked object.

/// <summary>Locates regions and facilities.</summary>
public interface IVenuePlaces
{
    /// <summary>The object that represents a region for the camera, or null.</summary>
    SceneObject? GetRegionColliderByName(string regionName);

    /// <summary>The center of a region; zero for an unknown name.</summary>
    Vector3 GetRegionCentreByName(string regionName);

    /// <summary>A facility by its row in "SceneAreaFacility".</summary>
    SceneObject? GetModelBySceneAreaFacilityID(int sceneAreaFacilityID);

    /// <summary>The point where a user of the facility stands.</summary>
    SceneObject? GetNextPointBySceneAreaFacilityID(int sceneAreaFacilityID);
}

/// <summary>A person who opens the sponsor's offer when tapped.</summary>
public interface ISponsor
{
    /// <summary>Whether the sponsor has reached the waiting point.</summary>
    bool IsWaiting { get; }
}

/// <summary>A person who carries collectable energy balls.</summary>
public interface IEnergyBalls
{
    void ClickEnergyBall();
}
