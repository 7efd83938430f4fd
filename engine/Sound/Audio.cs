namespace Zarvo.Engine;

public static class Audio
{
    public const int SampleRate = 48000;

    /// <summary>Seconds, by samples played.</summary>
    public static double Clock => App.Current.Mixer.Clock;

    /// <summary>The loudest sample of the last step, 0 to 1, left and right.</summary>
    public static Vec2 Level => App.Current.Mixer.Level;
}
