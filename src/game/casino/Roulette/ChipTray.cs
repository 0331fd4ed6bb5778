using Quarnel.Engine;

namespace Quarnel;

/// <summary>The player's gold as four stacks of chips, smallest first, one of which is chosen for betting.</summary>
public sealed class ChipTray : Component, IButtonObserver
{
    const int Step = 10, StackCount = 4;

    public ChipStack[] stacks = [];

    long[] amounts = Denominations(0);
    long gold;
    int chosen;

    public event Action? Chosen;

    public long ChosenAmount => amounts[chosen];

    /// <summary>The four chip values whose counts are the first four digits of the gold; at least 1, 10, 100 and 1000.</summary>
    public static long[] Denominations(long gold)
    {
        long[] values = [1, Step, Step * Step, Step * Step * Step];
        while (gold / Step >= values[^1]) values = [.. values.Select(value => value * Step)];
        return values;
    }

    /// <summary>Chooses the denominations for this much gold. They stay while the player bets.</summary>
    public void InitChip(long playerGold)
    {
        amounts = Denominations(playerGold);
        ShowGold(playerGold);
    }

    /// <summary>Chooses the stack of chips of this value, if there is one.</summary>
    public void Choose(long amount)
    {
        if (Array.IndexOf(amounts, amount) is >= 0 and var stack) chosen = stack;
        ShowGold(gold);
    }

    public void ShowGold(long playerGold)
    {
        gold = playerGold;
        var rest = gold;
        for (var i = StackCount - 1; i >= 0; i--)
        {
            stacks[i].CreatChip(amounts[i], rest / amounts[i], isAffordable: gold >= amounts[i], isChosen: i == chosen);
            rest %= amounts[i];
        }
    }

    /// <summary>Moves the choice to a smaller stack if the gold no longer covers the chosen one.</summary>
    public void StepDownToAffordable()
    {
        while (chosen > 0 && gold < ChosenAmount) chosen--;
        ShowGold(gold);
    }

    public Sprite RandomChip() => stacks[World.Random.Next(StackCount)].Chip!;

    void IButtonObserver.OnButtonClick(Button button)
    {
        Cues.PlayAlways("roulette_selected");
        chosen = Array.FindIndex(stacks, stack => stack.Object == button.Object);
        ShowGold(gold);
        Chosen?.Invoke();
    }
}
