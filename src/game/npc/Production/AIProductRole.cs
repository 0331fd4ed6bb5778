using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.Rules.AIActionEventType;

namespace Quarnel;

public enum ProductRoleType { Custom, DeliveryMan, Waiter, Employer }

/// <summary>
/// A person of the production view. A customer orders, a cook takes the order and puts the goods on the desk, and the waiter
/// brings them to the customer. All of them hurry while the speed-up runs.
/// </summary>
public sealed class AIProductRole : AIRoleAction
{
    const string DefaultOrder = "1001", SpeedUpEffect = "EFF_ren_jiasu";

    EnergyBall ball = null!;
    SceneObject? m_speedUpEffect;
    bool isDismissed;

    public ProductRoleType ProductRoleType { get; set; }

    /// <summary>The customer whom a cook or the waiter is serving.</summary>
    public AIProductRole? ServeCustom { get; private set; }

    public PointRecord? ServeCustomPoint => ServeCustom?.CurPoint;

    /// <summary>The "SceneProductRecipe" id that a customer has ordered or a worker is handling; "" for none.</summary>
    public string OrderId { get; private set; } = "";

    public RowData? Recipe => Tables.Row("SceneProductRecipe", OrderId);

    /// <summary>The "MaterialFacade" row of the ordered goods.</summary>
    public RowData? Goods => Tables.Row("MaterialFacade", Recipe.Int("product"));

    /// <summary>The seconds that a worker has spent on the order, at the normal rate.</summary>
    public float OrderUsedTime { get; private set; }

    public bool OrderAccepted { get; private set; }

    internal override float WalkAnimationSpeed =>
        Commonmethod.MapId == Define.SeasideMapID ? AIFactory.AnimateSpeed_ShopMove : base.WalkAnimationSpeed;

    static ProductDesk Desk => AIFactory.Instance.Desk;

    public void AcceptOrder(AIProductRole custom)
    {
        custom.OrderAccepted = true;
        Desk.WaitingCustomers.Remove(custom);
        Serve(custom);
        OrderUsedTime = 0;
    }

    /// <summary>
    /// Hides a customer's order bubble. An order that no cook has taken is put on the waiting list. The game does not use it.
    /// </summary>
    public void CustomOrderAccepted()
    {
        if (!OrderAccepted && !Desk.WaitingCustomers.Contains(this)) Desk.AddWaitingCustomer(this);
        Looks.Bubbles.DestroyBubble();
    }

    /// <summary>The waiter takes on the first order on the desk. Returns false if there is none.</summary>
    public bool ReadyToTakeGoods()
    {
        if (Desk.GetProductOrder() is not { } custom) return false;
        Serve(custom);
        return true;
    }

    public bool IsServeCustomDeliveryMan() => ServeCustom?.ProductRoleType == ProductRoleType.DeliveryMan;

    /// <summary>Switches off the facility that the cook works at.</summary>
    public void OrderTimeFinish() => Events.UseFacility(bool.FalseString);

    public void ShowEnergyBall(bool show) => ball.Show(show);

    public void ClickEnergyBall() => ball.Collect();

    /// <summary>Removes a cook once the current order is on the desk.</summary>
    public void DismissAfterOrder() => isDismissed = true;

    public override void Update()
    {
        base.Update();
        var isHurrying = SpeedUpRate > 1;
        if (isHurrying != AIFactory.Instance.IsSpeedUp) SetSpeedUp(AIFactory.Instance.IsSpeedUp);
        ball.AutoClickEnergyBall();
        if (ServeCustom != null) OrderUsedTime += World.Time.Delta * SpeedUpRate;
        else if (isDismissed) Destroy();
    }

    public override void Destroy()
    {
        if (IsDestroyed) return;
        if (ProductRoleType == ProductRoleType.Custom) AIFactory.Instance.UpdateProductCustomNum(-1);
        Desk.WaitingCustomers.Remove(this);
        ball.Show(false);
        base.Destroy();
    }

    protected override void SetActionData(RowData row)
    {
        base.SetActionData(row);
        if (row.GetValue("ue_bubble") != "") SetOrderBubble();
    }

    protected override float CalStayTime(string[] cell)
    {
        const string orderTime = "3";
        return cell is [_, orderTime, ..] ? Recipe.Int("need_power") - OrderUsedTime : base.CalStayTime(cell);
    }

    private protected override void SendEvent(RowEvent rowEvent)
    {
        switch (rowEvent.Type)
        {
            case ProductAcceptOrder:
                Order();
                break;
            case ProductFinishOrder:
                OrderTimeFinish();
                break;
            case ProductFinishCook:
                OrderPutOnDesk();
                break;
            case WaiterTakeGoods:
                TakeGoodsFromDesk();
                break;
            case ProductServeOrder:
                Bus.Fire(Msg.AIActionEvent, ProductServeOrder, ServeCustom!);
                break;
            case AIActionEventType.ShowEnergyBall:
                ball.Show(true);
                break;
            default:
                base.SendEvent(rowEvent);
                break;
        }
    }

    protected override bool Accept(AIActionEventType type, object? subject)
    {
        switch (type)
        {
            case ProductAcceptOrder:
                if (subject is not AIProductRole { OrderAccepted: false } custom || OrderId != "") return false;
                AcceptOrder(custom);
                return true;
            case ProductFinishOrder:
                return false;
            case ProductServeOrder:
                return subject == this;
            case ReceiveRoleMoney:
                return DeskMoney.IsPaidAt(subject, this);
            default:
                return true;
        }
    }

    protected override void Awake()
    {
        base.Awake();
        ball = new EnergyBall(this);
        Bus.On(this, Msg.EmployerShowEnergyBall, _ =>
        {
            if (ProductRoleType == ProductRoleType.Employer) ball.Show(true);
        });
    }

    /// <summary>The ball is part of the HUD, so it does not go with this object.</summary>
    protected override void OnDestroy() => ball.Destroy();

    static string DrawOrder()
    {
        if (Player.ProductionID is { Count: > 0 } recipes) return $"{recipes.Pick()}";
        LogUtil_qbt.LogError("AI-- product order id is null");
        return DefaultOrder;
    }

    static void TakeGoodsFromDesk() => Desk.Take(Desk.GetProductOrder());

    void SetOrderBubble()
    {
        if (OrderId == "") OrderId = DrawOrder();
        Looks.Bubbles.CreateBubble(Define.productBubbleFrameStr, Goods.Text("icon_normal"), seconds: 0);
    }

    void Order()
    {
        OrderId = DrawOrder();
        OrderAccepted = false;
        Index = Desk.AddWaitingCustomer(this);
        Bus.Fire(Msg.AIActionEvent, ProductAcceptOrder, this);
    }

    void OrderPutOnDesk()
    {
        Desk.Put(ProductRoleType == ProductRoleType.Custom ? this : ServeCustom);
        if (ProductRoleType != ProductRoleType.Custom) Serve(null);
    }

    void Serve(AIProductRole? custom)
    {
        ServeCustom = custom;
        OrderId = custom?.OrderId ?? "";
    }

    void SetSpeedUp(bool isOn)
    {
        SpeedUpRate = isOn ? AIFactory.SpeedUpRate : 1;
        UpdateSpeed();
        Looks.Animation.Show(CurAnimateName);
        if (ProductRoleType == ProductRoleType.Employer) ShowSpeedUpEffect(isOn);
    }

    void ShowSpeedUpEffect(bool show)
    {
        m_speedUpEffect ??= Templates.Create(SpeedUpEffect, Transform);
        m_speedUpEffect?.SetActive(show);
    }
}
