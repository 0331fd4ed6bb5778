using System.Reflection;
using System.Runtime.CompilerServices;
using Quarnel.Engine;
using Quarnel.Play;
using Xunit.Sdk;
using Xunit.v3;

[assembly: AssemblyFixture(typeof(LoggedErrors))]
[assembly: FailOnLoggedErrors]

namespace Quarnel.Tests;

/// <summary>Gives each test its own log. A game that a fixture has started has a separate one.</summary>
public sealed class LoggedErrors
{
    static readonly ConditionalWeakTable<ITest, LogWatcher> watchers = [];

    /// <summary>The test context follows a test onto other threads and includes the constructor of its class.</summary>
    public LoggedErrors() => Log.DefaultSink = (level, text) =>
    {
        if (TestContext.Current.Test is { } test) Of(test).Write(level, text);
        else Console.WriteLine(text);
    };

    /// <summary>Declares that the running test logs at least one error or exception that contains this text.</summary>
    public static void Expect(string text) => Of(TestContext.Current.Test!).Expect(text);

    internal static LogWatcher Of(ITest test) => watchers.GetValue(test, _ => new LogWatcher());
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
