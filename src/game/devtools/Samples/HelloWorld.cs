/*
 * Runs a fixed series of calls whose traces pile up in onTexts and are shown in the label.
 * StartInit is the entry, reached by the button or by the DownloadFinish message, and it may run
 * repeatedly. The list is not cleared between runs, so each unmodified run adds five more lines.
 */
using Quarnel.Engine;

namespace Quarnel.Samples;

/// <summary>A target for hot-fix modules. Its label lists the methods that ran, so a replaced one shows by its absence.</summary>
public sealed class HelloWorld : Component
{
    public Label callsText = null!;
    public Button startButton = null!;

    public List<string> onTexts { get; } = [];

    public int GetValue => 2222;

    public void StartInit()
    {
        // The hot-fix module has to start before the calls below, or they would run unreplaced;
        // the check keeps a second run from starting it again.
        if (!HotManager.HasStarted) HotManager.InitHotModule();
        TestFunc();
        Append("HelloWorld Start()");
        TestX("Start");
        // The literal 1111 widens to long and picks the (int, long) overload, while "1111" on the
        // next line picks (int, string).
        TestX(1, 1111);
        TestX(2, "1111");
        TestX();
    }

    public void TestFunc() => LogUtil_qbt.LogInfo("TestFunc");

    public void TestField() => LogUtil_qbt.LogInfo("TestField");

    public void Test(ref int refValue, out int outValue)
    {
        refValue = 100;
        outValue = 200;
    }

    public void TestX() => Append("TestX()");

    public void TestX(string name) => Append($"TestX(string:{name})");

    public void TestX(int x, long name) => Append($"TestX(int:{x},long:{name})");

    public void TestX(int x, string name) => Append($"TestX(int:{x},string:{name})");

    protected override void Awake()
    {
        Bus.On(this, Msg.DownloadFinish, _ => StartInit());
        startButton.Clicked = StartInit;
    }

    protected override void OnEnable() => Append("HelloWorld OnEnable()");

    protected override void OnDisable() => Append("HelloWorld OnDisable()");

    void Append(string text)
    {
        onTexts.Add(text);
        callsText.Text = string.Join('\n', onTexts);
    }
}
