using Quarnel.Engine;

namespace Quarnel;

/// <summary>Hides its object from ordinary players.</summary>
public sealed class TesterOnly : Component
{
    protected override void Awake() => Object.SetActive(World.Service<ClientSettings>().Tester);
}
