using Quarnel.Engine;

namespace Quarnel;

/// <summary>An amount on the withdrawal tab. The tile is selected as soon as it is pressed; nothing is ever paid out.</summary>
public sealed class WithdrawalItem : Component, IPointerDown
{
    public Label valueText = null!, goldValText = null!;

    public int Value { get; set; }

    public int Gold { get; set; }

    public void SetValueText(int value) => valueText.Text = "$" + Format.Number(value);

    public void SetGoldValText(int gold) => goldValText.Text = Format.Number(gold);

    public void OnPointerDown(Pointer pointer) => Get<Toggle>()!.IsOn = true;

    protected override void Start()
    {
        SetValueText(Value);
        SetGoldValText(Gold);
    }
}
