namespace Zarvo.Engine;

public sealed class AudioClip : Asset
{
    /// <param name="samples">Left and right in turn, 48,000 of each for a second.</param>
    public AudioClip(float[] samples) => throw new NotImplementedException();

    /// <summary>In seconds.</summary>
    public double Length => throw new NotImplementedException();

    /// <summary>Short sounds are decoded once, music while it plays. Null when it is no Ogg Vorbis.</summary>
    public static AudioClip? FromOgg(byte[] file) => throw new NotImplementedException();

    public AudioClip Copy() => throw new NotImplementedException();
}
