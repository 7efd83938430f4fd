namespace Zarvo.Tests.outgame;

/// <summary>The clock of the built-in server, which a test can move forwards.</summary>
sealed class ServerClock : TimeProvider, IDisposable
{
    readonly Func<TimeSpan> ahead;

    public ServerClock(Func<TimeSpan> ahead)
    {
        this.ahead = ahead;
        BuiltInServer.Adjust = options => options with { Time = this };
    }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead();
    public void Dispose() => BuiltInServer.Adjust = null;
}
