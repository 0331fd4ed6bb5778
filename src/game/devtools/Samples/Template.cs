using Quarnel.Engine;

namespace Quarnel.Samples;

/// <summary>A target for hot-fix modules that replace generic methods and methods with ref and out parameters.</summary>
public sealed class Template : Component
{
    /// <summary>The number that <see cref="TestResult"/> gave at the start: 1000, unless a module has replaced it.</summary>
    public int Result { get; private set; }

    public void Test<T>(T value) { }

    public T? TestResult<T>(ref T refValue, out T? value, out int iV)
    {
        value = default;
        iV = 1000;
        return default;
    }

    protected override void Awake()
    {
        if (!HotManager.HasStarted) HotManager.InitHotModule();
        Test("strdsfd");
        Test(11323);
        var text = "refValue1111";
        TestResult(ref text, out _, out var result);
        Result = result;
    }
}
