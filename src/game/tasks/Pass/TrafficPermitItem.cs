using Quarnel.Engine;

namespace Quarnel;

/// <summary>A row of the pass window: one level with its reward and up to two unlocked functions.</summary>
public sealed class TrafficPermitItem : Component
{
    const float PulseScale = 0.15f, PulseSeconds = 0.5f;

    public Label levelText = null!;
    public Button curRtBtn = null!;
    public Image stateBgRt = null!, medal = null!;
    public PassAwardTile prizeTile = null!;
    public PassAwardTile[] functionTiles = [];

    /// <summary>The lit piece of the track between this level and the one before.</summary>
    public SceneObject greenIcoRt = null!;
    public SceneObject track = null!, claimTag = null!, lockMark = null!, doneMark = null!;
    public Skin? lockedSkin, claimableSkin, receivedSkin;

    public PassLevel Level { get; private set; } = null!;

    /// <param name="hasTrack">Whether a track leads up to the row above.</param>
    public void Init(TrafficPermitInterface window, PassLevel level, bool hasTrack)
    {
        Level = level;
        var state = level.State;
        levelText.Text = $"LV.{level.Level}";
        track.SetActive(hasTrack);
        greenIcoRt.SetActive(state != ClaimState.Open);
        medal.Object.SetGray(state == ClaimState.Open);
        stateBgRt.Skin =
            state switch { ClaimState.Claimable => claimableSkin, ClaimState.Claimed => receivedSkin, _ => lockedSkin };
        claimTag.SetActive(state == ClaimState.Claimable);
        lockMark.SetActive(state == ClaimState.Open);
        doneMark.SetActive(state == ClaimState.Claimed);

        curRtBtn.Clicked = () => window.AwardOnClick(level, level.PrizeDescription, level.Prize.Icon);
        prizeTile.Show(level.Prize.Icon, level.PrizeText, state, curRtBtn.Clicked);
        foreach (var (tile, function) in functionTiles.Zip(level.Functions))
        {
            tile.SetFilled(function != null);
            if (function == null) continue;
            tile.Show(function.Icon, function.Name, state, () => window.AwardOnClick(level, function.Description, function.Icon));
        }
    }

    /// <summary>Draws attention to this row's icons.</summary>
    public void Pulse()
    {
        foreach (var tile in functionTiles.Prepend(prizeTile))
            tile.icon.Rect.PunchScale(new(PulseScale), PulseSeconds, vibrato: 1, elasticity: 0).Loops(2);
    }
}
