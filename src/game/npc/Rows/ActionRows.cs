using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>One entry of a "nextAction" cell: the row that may follow and the condition ids that guard it.</summary>
readonly record struct NextOption(string Conditions, string ActionId);

/// <summary>Typed access to the cells of action rows, spawn rows and role rows.</summary>
static class ActionRows
{
    /// <summary>The "area_id" that stands for the person's own room.</summary>
    public const string OwnRoom = "room";

    public const int NextColumns = 8;

    static readonly string[] nextColumns = [.. Enumerable.Range(1, NextColumns).Select(column => "nextAction" + column)];

    extension(RowData row)
    {
        public string ActionId => row.GetValue("action_id");

        public string AreaId => row.GetValue("area_id");

        public int PointType => row.Int("targetPoint_type");

        public AIActionType ActionType => (AIActionType)row.Int("action_type");

        public RowEnd End => (RowEnd)row.Int("end_type");

        public string RoleType => row.GetValue("role_type");

        public string NpcType => row.GetValue("npc_type");

        public string RegionName => row.GetValue("regionname");

        public string ConditionId => row.GetValue("condition_id");

        /// <summary>The "#"-separated entries of a cell; none for an empty cell.</summary>
        public string[] List(string column) => ParsedCells.Entries(row.GetValue(column));

        /// <summary>The first "#"-separated entry of a cell as a number.</summary>
        public float Seconds(string column) => row.List(column) is [var first, ..] ? first.ToFloat() : 0;

        /// <param name="column">From 1.</param>
        public bool HasNext(int column) => column <= NextColumns && row.GetValue(nextColumns[column - 1]) != "";

        /// <param name="column">From 1.</param>
        public NextOption[] Next(int column) => ParsedCells.NextOptions(row.GetValue(nextColumns[column - 1]));

        /// <summary>Whether a role or prop row suits a person.</summary>
        public bool Fits(string age, string sex) => row.CheckAge(age) && row.CheckGender(sex);

        bool CheckAge(string age) => row.GetValue("age") == age || row.GetValue("age") == Define.NPCAge.Any;

        bool CheckGender(string sex) => row.GetValue("sex") == sex || row.GetValue("sex") == Define.Sex.Any;
    }

    /// <summary>A uniformly random entry, or the default value for an empty list.</summary>
    public static T? Pick<T>(this IReadOnlyList<T> list) =>
        list.Count == 0 ? default : list[World.Current.Random.Next(list.Count)];
}
