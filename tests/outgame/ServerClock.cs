namespace Zarvo.Tests.outgame;

/// <summary>Lets the built-in server's clock run ahead.</summary>
sealed class ServerClock : TimeProvider, IDisposable
{
    readonly Func<TimeSpan> ahead;

    public ServerClock(Func<TimeSpan> ahead) => (this.ahead, BuiltInServer.Adjust) = (ahead, options => options with { Time = this });

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead();
    public void Dispose() => BuiltInServer.Adjust = null;
}
