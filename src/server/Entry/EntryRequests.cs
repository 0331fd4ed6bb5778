/*
 * Sets up a player's role and keeps the avatar and tutorial progress. CreateRole works once per
 * player: it validates the name, fills in the role, adds the welcome mail and saves at once. The
 * two statistics requests change nothing.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Role creation, the avatar, tutorial progress and client statistics.</summary>
sealed class EntryRequests(ServerState server)
{
    const int MaxSavePoint = 14;

    /// <summary>
    /// Built once from the settings and shared by the name checks of all players.
    /// </summary>
    readonly WordFilter forbidden = new(server.Settings.ForbiddenWords);

    [Request(Net_createRole, "name isMan head")]
    Answer CreateRole(Player player, string name, bool isMan, [Row("Head")] RowData head)
    {
        if (player.HasRole) throw Refuse.AlreadyDone;
        // Checked before anything is assigned, so a refused name leaves the player without a role
        // and free to try again.
        if (!PlayerName.IsValid(name, forbidden.Matches)) throw Refuse.NameInvalid;
        player.Name = name;
        player.Gender = isMan ? 1 : 0;
        player.Head = head.Int("id");
        player.HasRole = true;
        // Needs the name set above, because the mail's text contains it. It is null if table
        // "EmailReward" has no row 1, the reward that the mail refers to.
        var welcome = Welcome(player);
        server.Saver.TrySave(player);
        return [Answer.Primary(new RoleCreated(player.Name, player.Gender, player.Head)), welcome];
    }

    NewMail? Welcome(Player player) => server.Tables.Row("EmailReward", 1) == null ? null : player.AddMail(
        "Welcome!", $"Good to have you here, {player.Name}. Here is something for a good start.", reward: "1");

    [Request(Net_changePlayerHead, "head")]
    Answer ChangeHead(Player player, [Row("Head")] RowData head)
    {
        player.Head = head.Int("id");
        return [new PlayerValue(PlayerValue.Head, player.Head)];
    }

    /// <summary>For statistics only.</summary>
    [Request(Net_TutorialStepRecord, "step seconds clicks")]
    Answer ReportStep(int step, int seconds, int clicks) => Answer.Acknowledged;

    [Request(Net_AdRecord, "_ _ _")]
    Answer? ReportAd() => null;

    [Request(Net_SaveToturial, "chapter point")]
    Answer SavePoint(Player player, int chapter, int point)
    {
        if (chapter > MaxSavePoint || point > MaxSavePoint) throw Refuse.BadRequest;
        // Progress never goes back: with 9 stored, a report of 4 leaves 9. The chapter is only
        // checked against the limit.
        player.SavePoint = Math.Max(player.SavePoint, point);
        return [new PlayerValue(PlayerValue.SavePoint, player.SavePoint)];
    }
}
