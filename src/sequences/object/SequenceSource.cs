using Zarvo.Engine;

namespace kx.frontend.asm;

/// <summary>The kinds of things that a sequence plays. There are no sources of the kinds character and gimmick.</summary>
public enum SourceType { kNode, kEffect, kModel, kSound, kSoundJingle, kCharacter, kGimmick, kCanvas, kMax }

/// <summary>Something that the clip of a sequence plays and stops by name.</summary>
public abstract class Source
{
    public virtual Node? GetRoot() => null;

    public virtual string? GetName()
    {
        NotImplemented();
        return null;
    }

    public virtual bool Play(string? parameter) => NotImplemented();
    public virtual bool Stop() => NotImplemented();
    public virtual bool Resume() => NotImplemented();
    public virtual bool Pause() => NotImplemented();
    public virtual void Term() => NotImplemented();

    static bool NotImplemented()
    {
        Log.Error(dna.LogChannel.kAsm, "not implemented");
        return false;
    }
}
