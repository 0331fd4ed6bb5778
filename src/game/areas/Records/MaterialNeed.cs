using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>A material that a construction uses up.</summary>
/// <param name="Id">The row of "Material".</param>
public readonly record struct MaterialNeed(string Id, int Count)
{
    public int Held => Player.MaterialDic.GetValueOrDefault(Id).Held;

    public bool IsMet => Held >= Count;

    public string Icon => Tables.Row("MaterialFacade", Id.ToInt()).Text("icon_normal");
}
