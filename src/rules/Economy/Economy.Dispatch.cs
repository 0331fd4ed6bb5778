namespace Quarnel.Rules;

public sealed partial class Economy
{
    /// <summary>The staff attribute that shortens a dispatch. Higher ids raise its reward; lower ids have no effect.</summary>
    public const int DispatchSpeedAttribute = 21;

    /// <summary>How long a dispatch takes with these staff members.</summary>
    public int DispatchSeconds(int baseSeconds, IEnumerable<int> staff) =>
        (int)Math.Ceiling(baseSeconds * Math.Max(0, 100 - DispatchPercent(staff, id => id == DispatchSpeedAttribute)) / 100);

    /// <summary>How much of one reward these staff members bring back.</summary>
    public int DispatchAmount(int baseAmount, IEnumerable<int> staff) =>
        (int)(baseAmount * (100 + DispatchPercent(staff, id => id > DispatchSpeedAttribute)) / 100);

    double DispatchPercent(IEnumerable<int> staff, Func<int, bool> isCounted) => staff
        .SelectMany(person => tables.Row("StaffList", person).Ids("attributes_ids"))
        .Where(isCounted)
        .Sum(attribute => tables.Row("StaffAttributes", attribute).Number("number"));
}
