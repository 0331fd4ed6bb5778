using Quarnel.Rules;

namespace Quarnel;

/// <summary>Somebody employed in an area.</summary>
/// <param name="index">The place, from 0.</param>
/// <param name="roleId">The row id of "StaffList".</param>
public readonly record struct EmployeeAttributes(int index, int roleId, int recruitState)
{
    internal EmployeeAttributes(StaffRecord record) : this(record.Place, record.Role, record.State) { }
}
