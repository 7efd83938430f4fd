namespace kx.gameplay;

/// <summary>
/// Counts how long something waits. After two seconds it logs what is waited for, and again two seconds later if that has changed.
/// </summary>
public struct Patience
{
    const double kLimit = 2;
    double waited_;
    string? told_;

    /// <summary>Call it in every step spent waiting; true when the time has come to <see cref="LogWaiting"/>.</summary>
    public bool IsOver(double time_step)
    {
        waited_ += time_step;
        if (waited_ < kLimit) return false;
        waited_ = 0;
        return true;
    }

    public void LogWaiting(uint channel, string who, IEnumerable<string> whom)
    {
        var line = $"{who} waits for {string.Join(", ", whom.Concat(Zarvo.Engine.Assets.Pending).Concat(kx.resource.Manager.Pending))}";
        if (line != told_)
        {
            told_ = line;
            kx.Log.LogFile(channel, line);
        }
    }

    public void Reset() => this = default;
}
