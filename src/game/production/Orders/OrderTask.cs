/*
 * Draws one order in one of three states, waiting, ready or plain, which select the card skin, the
 * type icon, the need icons and the countdown, while Start sets the note bobbing.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A note on the order board: the customer and the wanted goods, or a clock while the slot waits.</summary>
public sealed class OrderTask : Component
{
    const float BobDepth = 6;

    public Button taskButton = null!;
    public Image typeIco = null!;
    public Image[] needIcons = [];
    public Label noteText = null!;
    public SceneObject selceIco = null!, readyMark = null!;

    public void Show(OrderInfo order, bool isSelected, Action sendTaskOnClick)
    {
        var isReady = !order.isRefreshTime && order.isEnoughMaterial;
        // A waiting slot gets an empty list, so the loop below hides every need icon.
        var needs = order.isRefreshTime ? [] : order.Needs;
        var skin = order.isRefreshTime ? "lockedCard" : isReady ? "readyCard" : "plainCard";
        taskButton.Get<Image>()!.Skin = FindSkin(skin);
        taskButton.Clicked = sendTaskOnClick;
        typeIco.ShowSprite(order.isRefreshTime ? "clock" : order.Cell("icon"));
        foreach (var (index, icon) in needIcons.Index())
        {
            icon.Object.SetActive(index < needs.Length);
            if (index < needs.Length) icon.Sprite = needs[index].Goods.Icon;
        }
        // Rounded up, so 0.2 seconds left still counts as 1.
        noteText.Text = order.isRefreshTime ? Format.Countdown(Math.Ceiling(order.WaitSeconds)) : "";
        selceIco.SetActive(isSelected);
        readyMark.SetActive(isReady);
    }

    protected override void Start()
    {
        var note = taskButton.Rect;
        // The random delay keeps the notes from bobbing in step.
        ServiceUpManage.instance?.MyPingPong(note, note.LocalPosition.Y - BobDepth).Delay(World.Random.NextSingle());
    }
}
