namespace com.datamining;

/// <summary>A source of the identifier by which advertisers know a device.</summary>
public interface IAdvertisingIdentifier
{
    bool Get(out string identifier);
}

/// <summary>Asks the platform once for the advertising identifier. A desktop has none.</summary>
public sealed class EngineAdvertisingIdentifier : Component, IAdvertisingIdentifier
{
    string _identifier = "";
    bool _fetched;

    /// <summary>Starts the platform's request, which reports the identifier; false when it cannot be started.</summary>
    public static Func<Action<string>, bool> RequestFromPlatform { get; set; } = _ => false;

    public bool Get(out string identifier) => (identifier = _identifier).Length > 0;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, (_, out completed) =>
        {
            if (!RequestFromPlatform(identifier =>
            {
                _identifier = identifier;
                _fetched = true;
            })) _fetched = true;
            return completed = true;
        }) &&
        AddPhase(PhaseCategories.Initialize, (_, out completed) =>
        {
            completed = _fetched;
            return true;
        });

    protected override void Finish() => _identifier = "";
}

/// <summary>Answers a fixed identifier, for tests. The game never sends it.</summary>
public sealed class NoneAdvertisingIdentifier : IAdvertisingIdentifier
{
    public bool Get(out string identifier)
    {
        identifier = "HETUXHWLAVXUKMSVDNCLLRLJ";
        return true;
    }
}
