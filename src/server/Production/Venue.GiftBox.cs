/*
 * Holds a venue's single gift box and wraps it as a list of one or none for messages.
 */
using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Venue
{
    /// <summary>The gift box in production.</summary>
    public ProduceRecord? GiftBox { get; set; }

    internal List<ProduceRecord> GiftBoxes => GiftBox is { } box ? [box] : [];

    internal GiftBoxesChanged GiftBoxChanged() => new(new GiftBoxesRecord { Map = Id, Productions = GiftBoxes });
}
