namespace kx.gameplay.sound;

/// <summary>One reference on a clip that may still be loading. Released early, it gives the clip back as soon as it arrives.</summary>
public sealed class HeldClip
{
    bool released_;

    public HeldClip(string path) => ResourceControl.PreLoad(path, clip =>
    {
        buffer = clip;
        has_arrived = true;
        if (released_) Release();
    });

    /// <summary>Null until the load has ended, and after the release.</summary>
    public AudioClipBuffer? buffer { get; private set; }
    public bool has_arrived { get; private set; }

    public void Release()
    {
        ResourceControl.RemoveAudioClip(buffer);
        buffer = null;
        released_ = true;
    }
}
