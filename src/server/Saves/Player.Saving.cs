using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    internal string AccountHash { get; set; } = "";

    /// <summary>Whether the player has unsaved changes.</summary>
    internal bool IsChanged { get; set; }

    internal long SavedAt { get; set; }

    /// <summary>Hashes of the receipts whose purchases are not saved yet. Both are written in one transaction.</summary>
    internal List<string> UnsavedReceipts { get; } = [];

    /// <summary>What went wrong while loading; sent with the next login.</summary>
    internal SaveNotice? LoadNotice { get; set; }
}
