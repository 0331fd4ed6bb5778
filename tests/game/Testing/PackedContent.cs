using Quarnel.Game.Tests;

[assembly: AssemblyFixture(typeof(PackedContent))]

namespace Quarnel.Game.Tests;

/// <summary>Packs the content before the first test, so that no test reads packages while another one writes them.</summary>
public sealed class PackedContent
{
    public PackedContent() => _ = GameFixture.Assets;
}
