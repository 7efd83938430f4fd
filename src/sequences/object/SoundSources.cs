using kx.gameplay.sound;

namespace kx.frontend.asm;

/// <summary>A sound of a sequence, named by its path and preloaded while the source exists.</summary>
public abstract class SourceClip : Source
{
    string source_name_ = "";
    HeldClip? audio_clip_;

    public bool Create(string? path)
    {
        if (source_name_ != "") return false;
        source_name_ = path ?? "";
        if (source_name_ != "" && Sounds != null) audio_clip_ = new(source_name_);
        return true;
    }

    public override string GetName() => source_name_;

    public override void Term()
    {
        audio_clip_?.Release();
        source_name_ = "";
        audio_clip_ = null;
    }

    private protected static SoundManager? Sounds => kernel.Global.soundmanager;
    private protected string Path => source_name_;

    /// <summary>The clip, or null until it has loaded.</summary>
    private protected AudioClipBuffer? Buffer => audio_clip_?.buffer;
}

/// <summary>A sound effect. Until its clip has arrived it has no name, so it is not found.</summary>
public class SourceSound : SourceClip
{
    private protected PlayParam? played_;

    public override string GetName() => Buffer != null ? base.GetName() : "";

    public override bool Play(string? parameter)
    {
        if (Buffer == null || Sounds == null) return false;
        Sounds.SE.Play(Buffer, 1, param => played_ = param);
        return true;
    }

    public override bool Stop()
    {
        if (played_ != null) Sounds?.SE.Stop(played_);
        played_ = null;
        return GetName() != "" && Sounds != null;
    }

    public override bool Resume()
    {
        if (played_ != null) Sounds?.SE.UnPause(played_);
        return false;
    }

    public override bool Pause()
    {
        if (played_ != null) Sounds?.SE.Pause(played_);
        return false;
    }
}

/// <summary>A jingle, which lowers the music. Played before its clip has arrived, it stays silent.</summary>
public sealed class SourceSoundJingle : SourceSound
{
    public override string GetName() => Path;

    public override bool Play(string? parameter)
    {
        if (Buffer != null) Sounds?.Jingle.Play(Buffer, 1, param => played_ = param);
        return Path != "" && Sounds != null;
    }
}

/// <summary>Music, for callers that build sources themselves; no list of a sequence makes one.</summary>
public sealed class SourceSoundBGM : SourceClip
{
    public override bool Play(string? parameter)
    {
        if (Path != "") Sounds?.BGM.Play(Path, stopOther: true);
        return Path != "";
    }

    public override bool Stop()
    {
        if (Path != "") Sounds?.BGM.StopAll();
        return Path != "";
    }

    public override bool Resume() => NotSupported("Resume is not supported");
    public override bool Pause() => NotSupported("Pause is not supported");

    bool NotSupported(string message)
    {
        if (Path != "") Log.Error(Log.kFrontEndChannel, message);
        return Path != "";
    }
}
