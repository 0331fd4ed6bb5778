using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>An entry of a roulette ranking. On the podium it has no rank label and keeps its skin.</summary>
public sealed class RouletteRankRow : Component
{
    public Label idText = null!, goldText = null!;
    public Label? rankText;
    public Skin? ownSkin, otherSkin;

    public void Show(RouletteRankRecord entry)
    {
        idText.Text = Format.Text("roulettePlayer", entry.Player);
        goldText.Text = Format.Number(entry.Won);
        rankText?.Text = entry.Place > 0 ? $"{entry.Place}" : Format.Text("NoRankLabel");
        var skin = $"{entry.Player}" == GlobalDataManater.Instance.m_playerId ? ownSkin : otherSkin;
        if (skin != null) Get<Image>()!.Skin = skin;
    }
}
