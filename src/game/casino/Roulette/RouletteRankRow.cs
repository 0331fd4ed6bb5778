using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>An entry of a roulette ranking. On the podium it has no rank label and keeps its skin.</summary>
public sealed class RouletteRankRow : Component
{
    public Label idText = null!, goldText = null!;
    public Label? rankText;
    public Skin? ownSkin, otherSkin;

    public void Show(WorldDailyRankInfo entry)
    {
        var isOwn = $"{entry.PlayerID}" == Player.m_playerId;
        idText.Text = Format.Text(isOwn ? "rouletteYou" : "roulettePlayer", entry.PlayerID);
        goldText.Text = Format.Number(entry.Amount);
        rankText?.Text = entry.Rank > 0 ? $"{entry.Rank}" : Format.Text("NoRankLabel");
        var skin = isOwn ? ownSkin : otherSkin;
        if (skin != null) Get<Image>()!.Skin = skin;
    }
}
