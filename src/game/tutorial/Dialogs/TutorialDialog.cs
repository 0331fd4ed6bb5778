using System.Numerics;
using Quarnel;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Tutorial;

/// <summary>What a line of dialog hands out: nothing, cash (Reward) or a recipe (Check).</summary>
public enum TutorialDialogType { None, Normal, Reward, Check }

public enum TutorialDialogRole { Player = 1, GrandMa, Manager }

/// <summary>One speaker's box. The next step's row decides whether it stays open when its line is over.</summary>
public sealed class TutorialDialog : Component
{
    const int Male = 1;
    const string WithPages = "0";

    public SpeechBox box = null!;
    public SceneObject background = null!, item = null!;
    public Image itemIcon = null!;
    public Label itemText = null!;
    public Image man = null!, woman = null!, grandma = null!, manager = null!;

    TutorialDialogType m_dialogType;
    StepRow curTutorialRowData = new(StepRow.End);

    /// <summary>Whether the end of this line still has to be announced.</summary>
    bool m_canDialogClick;

    bool hasUnclaimedGift;

    /// <summary>The dialog that closes together with this one.</summary>
    public TutorialDialog? m_otherDialog { get; set; }

    Production_Recipe Recipe => Production_New.Instance!.production_Recipe[curTutorialRowData.Value];

    public void Show(TutorialDialogType type, StepRow rowData, bool canClick, bool showBg)
    {
        m_dialogType = type;
        curTutorialRowData = rowData;
        m_canDialogClick = canClick;
        hasUnclaimedGift = type is TutorialDialogType.Reward or TutorialDialogType.Check;
        // An answer must not dim the line that it answers.
        background.SetActive(showBg && m_otherDialog is not { box.IsOpen: true });
        item.SetActive(false);
        var stretch = World.Service<Canvases>().Size.Y / Canvases.DesignHeight;
        box.Transform.LocalPosition = rowData.DialogPosition * new Vector3(1, stretch, 1);
        ShowSpeaker();
        box.Say(curTutorialRowData.Line, ShowWordFinish);
    }

    /// <summary>The tap on the box or beside it. It counts only while the button is shown.</summary>
    public void ClickCallback()
    {
        if (!box.HasButton) return;
        AudioMannager.Instance.ButtonClick();
        if (m_dialogType == TutorialDialogType.Normal) Hide();
        else Claim(onClaimed: CloseClaimed);
    }

    /// <summary>Ends the line, and closes the box unless the next line continues or answers it.</summary>
    public void Hide()
    {
        if (!box.IsOpen) return;
        if (curTutorialRowData.IsContinued || curTutorialRowData.IsAnswered)
        {
            box.ShowButton(false);
            AnnounceEnd();
            return;
        }
        ForceHide();
        m_otherDialog?.ForceHide();
    }

    /// <summary>Closes the box. A gift that was not tapped is claimed now.</summary>
    public void ForceHide()
    {
        if (!box.IsOpen) return;
        Claim();
        background.SetActive(false);
        box.Close(onClosed: AnnounceEnd);
    }

    /// <summary>The step has ended in another way, so the end of its line must not end the next step too.</summary>
    public void Silence() => m_canDialogClick = false;

    /// <summary>Closes the box without claiming or announcing anything.</summary>
    public void Abandon()
    {
        m_canDialogClick = hasUnclaimedGift = false;
        ForceHide();
    }

    protected override void Awake() => box.button.Clicked = ClickCallback;

    void ShowSpeaker()
    {
        var (portrait, name) = curTutorialRowData.Speaker switch
        {
            TutorialDialogRole.Player => (Player.m_userGender == Male ? man : woman, Player.m_userName),
            TutorialDialogRole.GrandMa => (grandma, Format.Text("grandma")),
            _ => (manager, Format.Text("manager")),
        };
        if (curTutorialRowData.Speaker == TutorialDialogRole.Player)
            portrait.ShowSprite($"tutorial_player_{Player.PlayrHeadId}");
        foreach (var each in (Image[])[man, woman, grandma, manager]) each.Object.SetActive(each == portrait);
        box.speakerName.Text = name;
    }

    void ShowWordFinish()
    {
        if (m_dialogType == TutorialDialogType.Reward) ShowItem("cash", Format.Number(TutorialStepReward.AmountAt(0)));
        else if (m_dialogType == TutorialDialogType.Check) ShowItem(Recipe.imageStr, Recipe.name_Recipe);
        if (m_canDialogClick) SetClick();
    }

    void ShowItem(string sprite, string caption)
    {
        itemIcon.ShowSprite(sprite);
        itemText.Text = caption;
        item.SetActive(true);
    }

    void SetClick()
    {
        if (curTutorialRowData.IsAnswered) AnnounceEnd();
        else box.ShowButton(true);
    }

    void Claim(Action? onClaimed = null)
    {
        if (!hasUnclaimedGift) return;
        var isCash = m_dialogType == TutorialDialogType.Reward;
        var product = curTutorialRowData.Number;
        string[] request = isCash
            ? TutorialStepReward.RequestFor(position: 0)
            : [SocketMessage.Net_C_GetProductionFormula, $"{Recipe.formulaId}", WithPages];
        hasUnclaimedGift = !Requests.Send(this, request, Present, onFailed: () => hasUnclaimedGift = true);

        void Present()
        {
            if (isCash) Hud.CurrencyFlights.FlyToCounter(FlightCurrency.Cash);
            else Production_New.Instance?.FormulaForDetailsUI(product, IsTutorialGet: true);
            onClaimed?.Invoke();
        }
    }

    void CloseClaimed()
    {
        // The production window announces a new recipe itself.
        if (m_dialogType == TutorialDialogType.Check) Silence();
        ForceHide();
    }

    void AnnounceEnd()
    {
        if (!m_canDialogClick) return;
        m_canDialogClick = false;
        Bus.Fire(Msg.TutorialNext);
    }
}
