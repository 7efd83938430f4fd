using System.Reflection;
using Xunit.Sdk;
using Zarvo.Engine;

namespace Zarvo.Tests;

/// <summary>
/// The engine logs what a hook or listener throws, and goes on. This fails the running test for it, unless the test reads the log
/// itself, through <see cref="LogLines"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
sealed class FailsOnSwallowedException : BeforeAfterTestAttribute
{
    static readonly List<string> swallowed = [];

    static FailsOnSwallowedException() => Guard.Swallowed += line =>
    {
        if (!LogLines.AreCollected)
            lock (swallowed) swallowed.Add(line);
    };

    public override void Before(MethodInfo test)
    {
        lock (swallowed) swallowed.Clear();
    }

    public override void After(MethodInfo test)
    {
        lock (swallowed) Assert.True(swallowed.Count == 0, string.Join('\n', swallowed));
    }
}
