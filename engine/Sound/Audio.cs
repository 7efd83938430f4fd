namespace Zarvo.Engine;

public static class Audio
{
    public const int SampleRate = 48000;

    /// <summary>The time of all sounds, in seconds since the start. A sound that is to start at this time or later starts exactly then.</summary>
    public static double Clock => App.Current.Mixer.Clock;

    /// <summary>The loudest sample of the last step on the left and on the right, from 0 to 1.</summary>
    public static Vec2 Level => App.Current.Mixer.Level;
}
