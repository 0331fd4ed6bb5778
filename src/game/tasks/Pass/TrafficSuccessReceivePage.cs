using Quarnel.Engine;

namespace Quarnel;

/// <summary>The page of the pass window that shows a level's reward, with the button that claims it.</summary>
public sealed class TrafficSuccessReceivePage : Component
{
    /// <summary>The button that claims, and the backdrop, which hides the page without a claim.</summary>
    public Button closeBtn = null!, baffleBtn = null!;
    public Image awardIco = null!;
    public Label describeTex = null!, lvText = null!;
    public SceneObject unlockFunctionBgRt = null!;
    public SceneObject[] functionTiles = [];
    public Image[] functionIcos = [];
    public Label[] functionNames = [];

    /// <summary>The level on offer; null while the page is hidden.</summary>
    public PassLevel? Level { get; private set; }

    public void SetIco(PassLevel level, Action onClaim)
    {
        Level = level;
        Cues.PlayClip("vq2_zhizao_jianglizhanshi");
        lvText.Text = Format.Text("passLevelReached", level.Level);
        awardIco.ShowSprite(level.Prize.Icon);
        describeTex.Text = level.PrizeText;
        unlockFunctionBgRt.SetActive(level.Functions.Any(function => function != null));
        foreach (var (slot, function) in level.Functions.Index())
        {
            functionTiles[slot].SetActive(function != null);
            if (function == null) continue;
            functionIcos[slot].ShowSprite(function.Icon);
            functionNames[slot].Text = function.Name;
        }
        closeBtn.Clicked = onClaim;
        baffleBtn.Clicked = CloseOnClick;
        Object.SetActive(true);
    }

    /// <summary>Hides the page after its claim. The vault's icon then waits for its flight to the HUD.</summary>
    public void SucceedReturn(PassLevel claimed)
    {
        CloseOnClick();
        if (claimed.Unlocks(PassFunction.Vault)) TrafficPermitAwardItem.AddFunctIcoData(new PassFunction(PassFunction.Vault));
    }

    void CloseOnClick()
    {
        Level = null;
        Object.SetActive(false);
    }
}
