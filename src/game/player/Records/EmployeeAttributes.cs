using Quarnel.Rules;

namespace Quarnel;

/// <summary>A staff member in an area.</summary>
/// <param name="index">The zero-based position.</param>
/// <param name="roleId">The row id of "StaffList".</param>
public readonly record struct EmployeeAttributes(int index, int roleId, int recruitState)
{
    internal EmployeeAttributes(StaffRecord record) : this(record.Place, record.Role, record.State) { }
}
