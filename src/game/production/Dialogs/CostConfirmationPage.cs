using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Asks the player to confirm a cost, or offers the shop when diamonds are missing. It sends nothing itself, and closes with the
/// window that owns it.
/// </summary>
public sealed class CostConfirmationPage : Window, IUpdate
{
    public Label titleText = null!, costText = null!, text0 = null!, text1 = null!;
    public SceneObject costChip = null!;
    public Image costIcon = null!;
    public Button cancelButton = null!, confirmButton = null!;

    Window? owner;
    Func<long>? price;
    Func<long, string>? purpose;
    string title = "";
    bool costsCash;
    long? shownPrice;

    public Action? confirmOnClick { get; set; }

    /// <summary>Whether confirming leads to the shop instead of spending.</summary>
    public bool isGoTo { get; private set; }

    /// <summary>Shows "Spend 12 diamonds" followed by the purpose. Confirming closes the dialog.</summary>
    /// <param name="owner">A window, or a component inside one.</param>
    /// <param name="price">Read again in every frame, so a falling price stays correct.</param>
    /// <param name="purpose">The rest of the question, such as "to finish the soup now?".</param>
    /// <param name="title">The name of a UI text.</param>
    public static CostConfirmationPage? Ask(
        Component owner, Func<long> price, string purpose, Action onConfirm, string title = "tipsTex") =>
        Open(owner, dialog => dialog.SetQuestion(price, _ => purpose, onConfirm, title));

    /// <summary>Like <see cref="Ask"/>, for a price in cash that the map can pay.</summary>
    /// <param name="purpose">The rest of the question for a price.</param>
    public static CostConfirmationPage? AskForCash(
        Component owner, Func<long> price, Func<long, string> purpose, Action onConfirm, string title) => Open(owner, dialog =>
    {
        dialog.costsCash = true;
        dialog.costIcon.ShowSprite(CashIcon);
        dialog.SetQuestion(price, purpose, onConfirm, title);
    });

    /// <summary>Shows a text with a single button.</summary>
    public static CostConfirmationPage? Notify(Component owner, string text) => Open(owner, dialog =>
    {
        dialog.SetTitleText(Format.Text("tipsTex"), bIsGoto: false);
        dialog.SetDiamondSumText("", text, "");
        dialog.SetConfirmTex(Format.Text("costNoticeOk"));
        dialog.SetSingleButtonHint();
    });

    public void Update()
    {
        if (owner is { IsOpen: false }) Close();
        else Refresh();
    }

    public override void Refresh()
    {
        if (!IsOpen || price?.Invoke() is not { } cost) return;
        var isShort = !costsCash && Player.m_diamondNum < cost;
        if (cost == shownPrice && isShort == isGoTo) return;
        shownPrice = cost;
        SetTitleText(isShort ? Format.Text("tipsTex") : title, isShort);
        SetConfirmTex(Format.Text(isShort ? "gotoTex" : "costConfirm"));
        if (isShort) SetDiamondSumText("", Format.Text("buyingDiamond"), "");
        else SetDiamondSumText(Format.Number(cost), Format.Text("sureToSpend"), purpose!(cost));
    }

    public void SetTitleText(string sName, bool bIsGoto)
    {
        titleText.Text = sName;
        isGoTo = bIsGoto;
    }

    /// <summary>Sets the cost and the texts before and after it. An empty cost or second text is hidden.</summary>
    public void SetDiamondSumText(string sSum, string sText0, string sText1)
    {
        costText.Text = sSum;
        text0.Text = sText0;
        text1.Text = sText1;
        costChip.SetActive(sSum != "");
        text1.Object.SetActive(sText1 != "");
    }

    public void SetConfirmTex(string sContent) => confirmButton.Get<Label>()!.Text = sContent;

    public void SetSingleButtonHint() => cancelButton.Object.SetActive(false);

    public void CancelOnClick() => Close();

    public void ConfirmOnClick()
    {
        Close();
        if (isGoTo) GotoShop(owner);
        else confirmOnClick?.Invoke();
    }

    /// <summary>Closes a window and opens the shop at its diamonds.</summary>
    public static void GotoShop(Window? from)
    {
        from?.Close();
        Hud.GotoShopToDiamondsItem();
    }

    protected override void OnOpen()
    {
        cancelButton.Clicked = CancelOnClick;
        confirmButton.Clicked = ConfirmOnClick;
    }

    void SetQuestion(Func<long> price, Func<long, string> purpose, Action onConfirm, string title)
    {
        this.price = price;
        this.purpose = purpose;
        this.title = Format.Text(title);
        confirmOnClick = onConfirm;
    }

    static CostConfirmationPage? Open(Component owner, Action<CostConfirmationPage> setUp) =>
        Windows.Open<CostConfirmationPage>(dialog =>
        {
            dialog.owner = owner.Object.GetAbove<Window>();
            setUp(dialog);
        });
}
