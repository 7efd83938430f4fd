namespace Zarvo.Engine;

public static class Audio
{
    public const int SampleRate = 48000;

    /// <summary>Seconds of sound that have been played since the start.</summary>
    public static double Clock => App.Current.Mixer.Clock;

    /// <summary>The loudest sample of the last step on the left and on the right, from 0 to 1.</summary>
    public static Vec2 Level => App.Current.Mixer.Level;
}
