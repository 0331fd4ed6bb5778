/*
 * Turns a role-type expression into a list of people and a list of people into a running party.
 * Resolve draws the members, and Form creates them through NpcRegistry, links them to a leader and
 * only then starts them.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Forms parties of scripted NPCs.</summary>
static class Parties
{
    const int MaxSize = 3;

    /// <summary>
    /// Draws the members of a party from a role-type expression: "&amp;" joins members and "#" joins alternatives. The more
    /// frequent of the two separators binds more loosely.
    /// </summary>
    public static List<PartyMember> Resolve(string expression)
    {
        var (members, alternatives) = (expression.Count('&'), expression.Count('#'));
        if (members == alternatives && members > 0)
        {
            Log.Error("Error! &count1 == #count2 ");
            return [];
        }
        // "1&2#3&4" has more "&", so it means 1, then 2 or 3, then 4. "1#2&3#4" has more "#", so
        // it means 1 alone, 2 with 3, or 4 alone. A single type takes the second branch.
        var types = members > alternatives
            ? expression.Split('&').Select(member => member.Split('#').Pick()!)
            : expression.Split('#').Pick()!.Split('&');
        return [.. types.Select(GetNPCRoleType).OfType<PartyMember>()];
    }

    /// <summary>Creates all members, then starts them, the leader first. Returns the leader.</summary>
    public static NPCAction? Form(NpcSpawn spawn, IReadOnlyList<PartyMember> roles, RowData? firstRow, bool isTogether)
    {
        if (roles.Count is < 1 or > MaxSize)
        {
            Log.Error("Error! roleTypeList.Count is wrong! roleTypeList.Count is: " + roles.Count);
            return null;
        }
        // The list is built once because each enumeration would create the NPCs again. Those that
        // fail are dropped, so the first one created leads.
        var party = roles.Select(role => NpcRegistry.Instance.Create(spawn with { RoleType = role.RoleType }))
            .OfType<NPCAction>().ToList();
        if (party is not [var leader, .. var members])
        {
            Log.Error("Error! leader is null");
            return null;
        }
        leader.npcGameState.IsLeader = true;
        leader.npcData.memberList.AddRange(members);
        foreach (var (index, member) in members.Index())
        {
            member.npcData.LeaderTran = leader;
            member.Walker.PlaceBeside(leader.Walker, Commonmethod.GetMemberPos(leader.Transform, index + 1));
        }
        foreach (var npc in party)
        {
            npc.npcData.PeopleNum = party.Count;
            if (party.Count > 1) npc.npcGameState.CurCompanyType = isTogether ? CompanyType.StartCompany : CompanyType.EndCompany;
        }
        // A separate loop, so that links, positions and party size are complete before anyone's
        // first row runs.
        foreach (var npc in party) npc.Entrance(firstRow);
        return leader;
    }

    /// <summary>
    /// Age and sex describe the row drawn here; Create draws again from the role type alone.
    /// </summary>
    static PartyMember? GetNPCRoleType(string roleType)
    {
        if (Commonmethod.GetContainRoleTypeByHotelAIRole(roleType).Pick() is { } role)
            return new(role.GetValue("age"), role.GetValue("sex"), roleType);
        Log.Error("------------Error! rowData is null:" + roleType);
        return null;
    }
}
