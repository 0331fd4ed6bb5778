using Quarnel.Engine;

namespace Quarnel;

public enum SlotState { Free, Waiting, Running, Finished }

/// <summary>One dish in the <see cref="ProductionSlotGrid"/>.</summary>
public sealed class ProductionSlot : Component
{
    public Image item = null!, timeFill = null!;
    public Label timeText = null!;
    public SceneObject timeGroup = null!;
    public Button collectButton = null!;

    public SlotState State { get; private set; }

    public Production_Recipe? Recipe { get; private set; }

    public double currentProductTime { get; private set; }

    public void GridTraShow(SlotState state, Production_Recipe? recipe)
    {
        State = state;
        Recipe = recipe;
        currentProductTime = recipe?.need_time ?? 0;
        item.Sprite = recipe == null ? null : ServiceUpManage.instance!.GetCurSprite(recipe.imageStr);
        timeGroup.SetActive(state == SlotState.Running);
        collectButton.Object.SetActive(state == SlotState.Finished);
    }

    public void CountDown(double seconds)
    {
        if (State != SlotState.Running) return;
        currentProductTime -= seconds;
        timeFill.FillAmount = (float)(currentProductTime / Recipe!.need_time);
        timeText.Text = ProductionFormat.TimeStringFormat(currentProductTime);
        if (currentProductTime <= 0) GridTraShow(SlotState.Finished, Recipe);
    }
}
