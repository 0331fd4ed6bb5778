using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Dresses a scripted NPC and shows what its rows ask for: outfit, animation, props, effect, bubble and bar.</summary>
public abstract class NewNPCBase : ActionBase, ISponsor
{
    public NewNPCType curNpcType => npcProperty.NewNpcType;

    bool ISponsor.IsWaiting => npcGameState.sponsorArriveDancePoint;

    /// <summary>Starts the NPC with its first row.</summary>
    public abstract void Entrance(RowData? actionRowData);

    /// <summary>Puts on the NPC's own body, head and clothes. Returns false if the body does not exist.</summary>
    public bool InitNPCModel()
    {
        var role = npcProperty.Role!;
        if (!Appearance.SetBody(role.GetValue("role_body"))) return false;
        Dress(role);
        if (!Appearance.InitShadow()) Log.Error("Error! obj is null, path is " + Define.ShadowName);
        Animation.Show(Animation.Name);
        return true;
    }

    /// <summary>Asks <see cref="NPCManager"/> to remove this NPC.</summary>
    public void LeaveScene() => Bus.Fire(Msg.LeaveSceneEvent, npcProperty.NewID);

    public override void Update()
    {
        base.Update();
        Animation.Update();
    }

    /// <summary>
    /// Wears the row's outfit, or the NPC's own appearance if the row has none. Staff always wear their uniform.
    /// </summary>
    public void SetModelID(RowData row)
    {
        if (npcProperty.EmployeeID != "") return;
        if (row.GetValue("model_id") == "") Dress(npcProperty.Role!);
        else if (RoleRows.OutfitOf(row, npcProperty.CurNpcAge, npcProperty.CurNpcSex) is { } outfit) Dress(outfit);
    }

    /// <summary>Plays the row's animation. With a list of props, the first that suits the NPC may replace it.</summary>
    public void SetAnimation(RowData row)
    {
        var animation = row.GetValue("animate_name");
        if (row.List("prop_id").Length > 1)
        {
            if (PropsOf(row) is not [{ } prop, ..])
            {
                Log.Error("Error! nextPropID is null");
                return;
            }
            if (prop.GetValue("animate_name") is not "" and var own) animation = own;
        }
        Animation.Show(animation);
    }

    public void SetItemProp(RowData row)
    {
        Appearance.DestroyProp();
        foreach (var prop in PropsOf(row))
        {
            if (prop != null && Appearance.AddProp(prop)) continue;
            Log.Error(prop == null
                ? "Error! curPropRowData is null"
                : "Error! ob is null, path is " + prop.GetValue("model_name"));
            return;
        }
    }

    public void SetEff(RowData row)
    {
        var effect = row.GetValue("effect_name");
        if (effect != "" && row.GetValue("animate_name") == Motion.Sleep)
            effect = Define.SleepEffName.For(npcProperty.CurNpcAge);
        if (!Appearance.SetEffect(effect)) Log.Error("obj is null,effectName is:" + effect);
    }

    public void SetBubbleStage(RowData row)
    {
        if (row.List("bubble_name").Pick() is { } image && !npcGameComponent.Bubbles.TryShowText(row, image))
            SetBubbleStage(image, row.Seconds("bubble_time"));
    }

    public void SetCircleTime(RowData row)
    {
        if (row.GetValue("circle_time") == "") return;
        var type = (BarType)row.Int("circle_type");
        if (type is not (BarType.Earning or BarType.Plain))
            Log.Error("Error! rowData.GetValue(circle_type) not found! rowData.GetValue(circle_type) is: " + (int)type);
        if (MapTables.Area(npcData.CurInArea.Contains('|') ? npcData.CurCleaningRoomName : npcData.CurInArea) is { } area)
            ServiceBar.Show(Transform, ServiceBar.SecondsOf(row, area), area, earns: type == BarType.Earning);
    }

    internal RowAnimation Animation => field ??= new(Walker, SetBodyAnimation);

    List<RowData?> PropsOf(RowData row) => RoleRows.PropsOf(row, npcProperty.CurNpcAge, npcProperty.CurNpcSex);

    /// <summary>Empty cells of an outfit keep the NPC's own head or clothes.</summary>
    void Dress(RowData outfit)
    {
        ChangeHeadModel(CellOf("role_head"));
        ChangeBodyModel(CellOf("role_pic"));

        string CellOf(string column) => Appearance.WornCell(outfit, npcProperty.Role!, column);
    }

    void ChangeHeadModel(string head)
    {
        if (!Appearance.SetHead(head)) Log.Error("Error! ob is null, path is " + head);
    }

    void ChangeBodyModel(string clothes)
    {
        if (!Appearance.SetClothes(clothes)) Log.Error("Error! ob is null bodyStr is: " + clothes);
    }
}
