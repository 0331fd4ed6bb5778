/*
 * Holds four independent components: a frame counter that works in Update, and three that only
 * attach click handlers in Start and then wait for their buttons. TestIap and TestScene need a
 * Button on their own object, while TestUI is given its two.
 */
using Quarnel.Engine;

namespace Quarnel.Samples;

/// <summary>Shows the frames per second.</summary>
public sealed class FrameRT : Component, IUpdate
{
    const float IntervalSeconds = 0.5f;

    public Label m_frameText = null!;

    float seconds;
    int frames;

    /// <summary>
    /// Averages over the time that really passed, not the nominal interval: 30 frames in 0.6
    /// seconds give 50. Both counters restart together, so each reading covers its own frames
    /// alone.
    /// </summary>
    public void Update()
    {
        frames++;
        seconds += World.Time.RealDelta;
        if (seconds < IntervalSeconds) return;
        m_frameText.Text = Format.Number(frames / seconds);
        frames = 0;
        seconds = 0;
    }
}

/// <summary>Opens and closes a panel.</summary>
public sealed class TestUI : Component
{
    public SceneObject taskPanel = null!;
    public Button openButton = null!, closeButton = null!;

    protected override void Start()
    {
        openButton.Clicked = () => taskPanel.SetActive(true);
        closeButton.Clicked = () => taskPanel.SetActive(false);
    }
}

/// <summary>Makes its button buy a pack of diamonds.</summary>
public sealed class TestIap : Component
{
    public static void Buycallback() => AdManager.Instance.BuyButtonClick("dc_cz_4");

    protected override void Start() => Get<Button>()!.Clicked = Buycallback;
}

/// <summary>Makes its button load a scene.</summary>
public sealed class TestScene : Component
{
    public string Scene { get; set; } = "";

    public void LoadScene(string name) => World.Scenes.Load(name);

    protected override void Start() => Get<Button>()!.Clicked = () => LoadScene(Scene);
}
