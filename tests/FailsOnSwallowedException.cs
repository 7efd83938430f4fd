using System.Reflection;
using Xunit.Sdk;
using Zarvo.Engine;

namespace Zarvo.Tests;

/// <summary>
/// Fails the running test when a hook or listener throws, since the engine only logs that and goes on. Tests that read the log themselves
/// through <see cref="LogLines"/> do not fail.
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
