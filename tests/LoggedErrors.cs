using System.Reflection;
using System.Runtime.CompilerServices;
using Quarnel.Engine;
using Quarnel.Play;
using Quarnel.Tests;
using Xunit.Sdk;
using Xunit.v3;

[assembly: FailOnLoggedErrors]

namespace Quarnel.Tests;

/// <summary>Gives each test its own log. A game that a fixture has started has a separate one.</summary>
static class LoggedErrors
{
    static readonly ConditionalWeakTable<ITest, LogWatcher> watchers = [];

    /// <summary>Declares that the running test logs at least one error or exception that contains this text.</summary>
    public static void Expect(string text) => Of(TestContext.Current.Test!).Expect(text);

    public static LogWatcher Of(ITest test) => watchers.GetValue(test, _ => new LogWatcher());

    /// <summary>The test context follows a test onto other threads and includes the constructor of its class.</summary>
    [ModuleInitializer]
    internal static void Install() => Log.DefaultSink = (level, text) =>
    {
        if (TestContext.Current.Test is { } test) Of(test).Write(level, text);
        else Console.WriteLine(text);
    };
}

/// <summary>Fails a test that has logged an undeclared error, or has not logged a declared one.</summary>
sealed class FailOnLoggedErrorsAttribute : BeforeAfterTestAttribute
{
    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        var log = LoggedErrors.Of(test);
        if ((log.TakeUnexpected() ?? log.FindMissing()) is { } failure) Assert.Fail(failure);
    }
}
