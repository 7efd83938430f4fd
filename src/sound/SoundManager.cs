namespace kx.gameplay.sound;

/// <summary>The one object through which the program plays music, effects and jingles.</summary>
public sealed class SoundManager
{
    BGM? bgm_;
    SE? se_;
    Jingle? jingle_;

    // Present from CreateSoundManager to Term, which is as long as the manager is published.
    public BGM BGM => bgm_!;
    public SE SE => se_!;
    public Jingle Jingle => jingle_!;

    /// <summary>Creates the three front ends; false when they exist already.</summary>
    public bool CreateSoundManager()
    {
        if (bgm_ != null) return false;
        bgm_ = new();
        se_ = new();
        jingle_ = new();
        return true;
    }

    /// <summary>Drops the front ends. What plays goes on until the sound system is disposed.</summary>
    public void Term()
    {
        bgm_ = null;
        se_ = null;
        jingle_ = null;
    }
}
