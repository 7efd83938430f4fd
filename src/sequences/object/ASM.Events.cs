/*
 * Turns the timed events of a running clip into actions on the sequence. OnClipEvent picks a
 * method by the event's name; those for sources go through ExecuteProcessing, which splits the
 * text, finds the sources by name and tells listeners what succeeded. PlayEvent and StopEvent pass
 * their whole text straight to listeners. Sources exist only between Setup and Term, and outside
 * that time the source calls do nothing.
 */
using Zarvo.Engine;

namespace kx.frontend.asm;

// What the clip calls at its times. The text of an event is the name of a source, then optionally "@" and a parameter.
public sealed partial class ASM
{
    /// <summary>
    /// Keyed by the whole event text. SetupEvent fills it from the controller's clips before they
    /// play.
    /// </summary>
    static readonly Dictionary<string, (string Name, string? Parameter)> split_texts_ = [];

    public void PlayNode(string? text) => ExecuteProcessing(SourceType.kNode, text, play: true);
    public void StopNode(string? text) => ExecuteProcessing(SourceType.kNode, text, play: false);
    public void PlayEffect(string? text) => ExecuteProcessing(SourceType.kEffect, text, play: true);
    public void StopEffect(string? text) => ExecuteProcessing(SourceType.kEffect, text, play: false);
    public void PlayMotion(string? text) => ExecuteProcessing(SourceType.kModel, text, play: true);
    public void StopMotion(string? text) => ExecuteProcessing(SourceType.kModel, text, play: false);
    public void PlaySound(string? text) => ExecuteProcessing(SourceType.kSound, text, play: true);
    public void StopSound(string? text) => ExecuteProcessing(SourceType.kSound, text, play: false);
    public void PlaySoundJingle(string? text) => ExecuteProcessing(SourceType.kSoundJingle, text, play: true);
    public void StopSoundJingle(string? text) => ExecuteProcessing(SourceType.kSoundJingle, text, play: false);
    public void PlayEvent(string text) => PlayEventEvent?.Invoke(this, text);
    public void StopEvent(string text) => StopEventEvent?.Invoke(this, text);

    public void EndASM()
    {
        // Set before the listeners run, so that OnMachineExit does not report the same run again.
        // OnStateEnter clears it on entering any state but the rest state.
        has_ended_ = true;
        if (animator_ != null) OnEndAnimation?.Invoke(this);
    }

    /// <summary>Marks the point where a looping clip begins anew; it has no effect.</summary>
    public void LoopASM() { }

    protected override void OnClipEvent(ClipEvent e)
    {
        // An argument that is not a string becomes "", which ExecuteProcessing ignores but
        // PlayEvent and StopEvent still pass on.
        var text = e.Argument as string ?? "";
        switch (e.Name)
        {
            case nameof(PlayNode): PlayNode(text); break;
            case nameof(StopNode): StopNode(text); break;
            case nameof(PlayEffect): PlayEffect(text); break;
            case nameof(StopEffect): StopEffect(text); break;
            case nameof(PlayMotion): PlayMotion(text); break;
            case nameof(StopMotion): StopMotion(text); break;
            case nameof(PlaySound): PlaySound(text); break;
            case nameof(StopSound): StopSound(text); break;
            case nameof(PlaySoundJingle): PlaySoundJingle(text); break;
            case nameof(StopSoundJingle): StopSoundJingle(text); break;
            case nameof(PlayEvent): PlayEvent(text); break;
            case nameof(StopEvent): StopEvent(text); break;
            case nameof(EndASM): EndASM(); break;
        }
    }

    /// <summary>Splits a text at its first "@", once for all sequences, so that a running one allocates nothing.</summary>
    static (string Name, string? Parameter) Split(string text)
    {
        if (split_texts_.TryGetValue(text, out var parts)) return parts;
        // "a@b@c" gives "a" and "b@c"; "a" gives a null parameter, but "a@" an empty one, which a
        // model still sets as a trigger.
        var at = text.IndexOf('@');
        return split_texts_[text] = at < 0 ? (text, null) : (text[..at], text[(at + 1)..]);
    }

    /// <summary>Plays or stops every source of this type and name.</summary>
    void ExecuteProcessing(SourceType type, string? text, bool play)
    {
        if (string.IsNullOrEmpty(text) || sources_ == null) return;
        var (name, parameter) = Split(text);
        foreach (var source in sources_[type])
        {
            // A name without a match is passed over silently. That includes a sound effect whose
            // clip is still loading, as its name is "" until then.
            if (source.GetName() != name) continue;
            // A failure is logged and the loop goes on to the next source; listeners hear only of
            // successes.
            if (play ? !source.Play(parameter) : !source.Stop()) Refuse(play ? "Failed to play source" : "Failed to stop source");
            else if (play) PlaySourceEvent?.Invoke(type, source, parameter);
            else StopSourceEvent?.Invoke(type, source);
        }
    }
}
