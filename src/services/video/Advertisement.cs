namespace com.advertisement;

public enum ShowResult { Failed, Skipped, Finished }

/// <summary>A player of advertisements that bring no reward.</summary>
public abstract class Base : Component
{
    public static Base CreateAdvertisement() => new NoneAdvertisement();

    public abstract bool Initialize(bool with_test_mode);
    public abstract bool PlayAppear(Action<ShowResult>? on_finished);
}

/// <summary>Shows nothing, and finishes at once.</summary>
public sealed class NoneAdvertisement : Base
{
    public override bool Initialize(bool with_test_mode) => true;

    public override bool PlayAppear(Action<ShowResult>? on_finished)
    {
        on_finished?.Invoke(ShowResult.Finished);
        return true;
    }
}
