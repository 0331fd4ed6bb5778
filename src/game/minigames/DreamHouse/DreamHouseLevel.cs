/*
 * Answers zones and enemies that ask whether the pins they name are open, where a blank list
 * counts as open, and lets the window put a scene into its end state through AutoFinish.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The root of a dream-house scene.</summary>
public sealed class DreamHouseLevel : Component
{
    public DreamHousePlayer player = null!;
    public DreamHouseItem exit = null!, gift = null!;

    public DreamHouseWindow Window => field ??= Object.GetAbove<DreamHouseWindow>()!;

    public IReadOnlyList<DreamHouseNeedle> Needles => field ??= Object.GetAllBelow<DreamHouseNeedle>();

    /// <summary>
    /// Throws unless exactly one pin has the name, so names in a scene must be unique.
    /// </summary>
    public DreamHouseNeedle Needle(string name) => Needles.Single(needle => needle.Name == name);

    /// <param name="names">Pin names, separated by spaces.</param>
    public bool AreOpen(string names) =>
        names.Split(' ', StringSplitOptions.RemoveEmptyEntries).All(name => Needle(name).needleOpen);

    /// <summary>Jumps to the solved scene.</summary>
    public void AutoFinish()
    {
        player.PlaceAt(exit.Transform.LocalPosition);
        player.Win(exit);
        foreach (var needle in Needles) needle.AutoMove();
        // A gift taken earlier is already destroyed, and its diamonds were counted then.
        if (gift.IsAlive())
        {
            gift.Object.SetActive(false);
            Window.SetDiamond();
        }
        foreach (var enemy in Object.GetAllBelow<DreamHouseEnemy>().Where(enemy => !enemy.isDead)) enemy.PlaceAt(enemy.EndPlace);
    }
}
