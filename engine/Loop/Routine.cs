namespace Zarvo.Engine;

/// <summary>
/// Work in parts. It yields null (go on in the next step), <see cref="Wait.Seconds"/>, another routine or a request.
/// </summary>
public sealed class Routine : Request
{
    internal Routine() { }

    public void Stop() => throw new NotImplementedException();
}

public sealed class Wait
{
    Wait() { }

    public static Wait Seconds(float seconds) => throw new NotImplementedException();
}
