using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// The party steps of a scripted NPC, driven by the column "company". While a party is together, only its leader runs rows and
/// the members copy them. It splits once and gathers once.
/// </summary>
sealed class NpcParty(NPCAction npc)
{
    const string Together = "0", Apart = "1", Gather = "2";

    bool isWaitFinish;

    /// <summary>Whether others of the party have gathered while this NPC is still out.</summary>
    public bool IsWaiting => !State.ReadyCheckOut && (Data.LeaderTran ?? npc) is var leader
        && leader.npcData.memberList.Prepend(leader).Any(member => member.npcGameState.ReadyCheckOut);

    NPCData Data => npc.npcData;

    NPCGameState State => npc.npcGameState;

    /// <summary>Whether the NPC is a member that leaves this row to its leader.</summary>
    public bool IsCompanyStart(RowData row) => row.GetValue("company") == Together && !State.IsLeader && Data.PeopleNum > 1;

    /// <summary>If the row splits the party, the members take over the leader's state and choose their own next row.</summary>
    public void IsCompanyOver(RowData row)
    {
        if (row.GetValue("company") != Apart || !State.IsLeader) return;
        State.CurCompanyType = CompanyType.EndCompany;
        foreach (var member in Data.memberList.ToArray())
        {
            var own = member.npcData;
            own.CurActionRowData = row.GetValue("queue") == NpcQueueing.Enter ? Data.LastActionRowData : row;
            own.CurInArea = Data.CurInArea;
            own.StartPoint = Data.StartPoint;
            own.EndPoint = Data.EndPoint;
            if (own.LiveRoomName == "") own.LiveRoomName = Data.LiveRoomName;
            member.npcGameState.CurCompanyType = CompanyType.EndCompany;
            member.Queueing.SetNPCArea(own.CurActionRowData!);
            member.Action();
        }
    }

    /// <summary>Makes the followers copy the leader's row and, for a walk, head for their places beside its end point.</summary>
    public void SetCompanyStep(bool ismove)
    {
        foreach (var (index, member) in npc.Followers.Index())
        {
            member.Party.CompanyAction(Data.CurActionRowData!);
            if (ismove) member.Party.SetCompanyMove(index + 1);
        }
    }

    /// <summary>Counts the NPC as present if the party gathers at this row, and returns whether it does.</summary>
    public bool IsWaitCompanyPeople(RowData row)
    {
        if (row.List("company") is not [_, Gather, ..]) return false;
        State.ReadyCheckOut = true;
        (Data.LeaderTran ?? npc).Party.JudgeReadyCheckOutPeopleNum();
        return true;
    }

    /// <summary>Takes an NPC that leaves the scene out of its party. Members left behind go on alone.</summary>
    public void Disband()
    {
        if (Data.LeaderTran is { } leader)
        {
            leader.npcData.memberList.Remove(npc);
            leader.npcData.PeopleNum--;
            leader.Party.JudgeReadyCheckOutPeopleNum();
        }
        foreach (var member in Data.memberList.ToArray())
        {
            member.npcData.LeaderTran = null;
            member.npcData.PeopleNum = 1;
            member.npcGameState.IsLeader = true;
            member.Party.JudgeReadyCheckOutPeopleNum();
        }
    }

    void JudgeReadyCheckOutPeopleNum()
    {
        if (isWaitFinish || !State.ReadyCheckOut || Data.memberList.Exists(member => !member.npcGameState.ReadyCheckOut)) return;
        isWaitFinish = true;
        foreach (var member in Data.memberList) member.npcGameState.CurCompanyType = CompanyType.StartCompany;
        if (Data.PeopleNum > 1) State.CurCompanyType = CompanyType.StartCompany;
        npc.Action();
    }

    void CompanyAction(RowData row)
    {
        Data.CurActionRowData = row;
        npc.SetAnimation(row);
        npc.SetItemProp(row);
        npc.SetEff(row);
        // The tutorial counts its event once per party.
        if (row.Int("item_animate") != (int)AIActionEventType.NextTutorial) NpcEvents.IsSceneAnimPlay(npc, row);
    }

    void SetCompanyMove(int serialNum)
    {
        var leader = Data.LeaderTran!;
        if (leader.npcData.EndPoint is not { } point)
        {
            Log.Error("-----Error! npcData.LeaderTran.npcData.EndPoint is null!!");
            return;
        }
        // The leader may be heading for a spot beside the point, or for the back of its queue.
        npc.SetEndPosByCompany(Commonmethod.GetMemberPos(point, serialNum) - point.Position + leader.Walker.Spot);
        npc.Animation.CatchUp();
    }
}
