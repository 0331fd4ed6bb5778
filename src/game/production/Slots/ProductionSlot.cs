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

    CountdownText countdown;

    public SlotState State { get; private set; }

    public Production_Recipe? Recipe { get; private set; }

    /// <summary>Whether the dish is for a customer rather than for the warehouse.</summary>
    public bool isAIProduct { get; set; }

    /// <summary>Seconds left.</summary>
    public double currentProductTime { get; private set; }

    /// <summary>Seconds in all.</summary>
    public double allProductTime => Recipe?.need_time ?? 0;

    public void GridTraShow(SlotState state, Production_Recipe? recipe)
    {
        State = state;
        Recipe = recipe;
        currentProductTime = allProductTime;
        item.Sprite = recipe == null ? null : FindSprite(recipe.imageStr);
        timeGroup.SetActive(state == SlotState.Running);
        collectButton.Object.SetActive(state == SlotState.Finished);
    }

    /// <summary>Returns whether the time is up.</summary>
    public bool CountDown(double seconds)
    {
        currentProductTime -= seconds;
        timeFill.FillAmount = (float)(currentProductTime / allProductTime);
        countdown.Show(timeText, currentProductTime);
        return currentProductTime <= 0;
    }
}
