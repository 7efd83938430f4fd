using Zarvo.Engine;
using Zarvo.Tests.server;

namespace Zarvo.Tests.trials;

/// <summary>Gives the built-in server prizes from a seed, and a clock that follows the game's steps, until it is disposed.</summary>
sealed class StepClock : TimeProvider, IDisposable
{
    public StepClock(int seed) => BuiltInServer.Adjust = options => options with { Time = this, Random = new(seed) };

    public long Steps { get; set; }

    public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(TestServer.Beginning + Steps / Time.Rate);

    public void Dispose() => BuiltInServer.Adjust = null;
}
