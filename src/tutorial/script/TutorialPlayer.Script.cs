/*
 * Turns the events of the clip into steps, stored by frame for StepPhase to run later.
 * ReadScriptPhase finds the kind of each event, lets CreateStep parse its value into a closure,
 * and files that under its frame. It also gathers the kinds in state_, from which
 * WaitCallbacksPhase, added after it, tells which slots must be filled before the play. When a
 * step runs, Call invokes its callback and pauses the script if the event asks for it.
 * CanResumeGeneric has a say only if it is set before the reading.
 */
using kx.gameplay.language;
using Zarvo.Engine;
using static com.tutorial.EventHandler;
using static com.tutorial.TutorialLog;
using static kx.gameplay.language.MessageDefine;

namespace com.tutorial;

// Reading the script. Every value is parsed and checked here, once: an event that paused the player and could not be shown would leave
// the user behind a filter for good, so a script with such an event does not load at all.
public partial class Player
{
    /// <summary>The first word that an event's name contains gives its kind; the script then waits for the slot of that word.</summary>
    static readonly (string word, States kind)[] kKinds =
    [
        (kFunctionNameLockTalk, States.LockBalloon), (kFunctionNameTalk, States.Balloon),
        (kFunctionNameInArrow, States.InArrow), (kFunctionNameOutArrow, States.OutArrow),
        (kFunctionNameInFingerTap, States.InFingerTap), (kFunctionNameOutFingerTap, States.OutFingerTap),
        (kFunctionNameInFingerSlide, States.InFingerSlide), (kFunctionNameOutFingerSlide, States.OutFingerSlide),
        (kFunctionNameInFingerRotation, States.InFingerRotation), (kFunctionNameOutFingerRotation, States.OutFingerRotation),
        (kFunctionNameInFingerSpin, States.InFingerSpin), (kFunctionNameOutFingerSpin, States.OutFingerSpin),
        (kFunctionNameLockCanvasObject, States.Canvas), (kFunctionNameLockGeneric, States.LockGeneric), (kFunctionNameGeneric, States.Generic),
        (kFunctionNameCutin, States.Cutin), (kFunctionNameUnlockFilter, States.LockFilter), (kFunctionNameLockFilter, States.LockFilter),
        (kFunctionNameSamplingPoint, States.SamplingPoint),
    ];

    /// <summary>
    /// The union of the kinds read so far: 4 | 1 = 5 for a script with Talk and InArrow.
    /// </summary>
    States state_;

    /// <summary>The kinds of event that a script uses.</summary>
    [Flags]
    public enum States
    {
        /// <summary>
        /// Each kind is a bit of its own, since state_ joins them with |. Unknown must stay 0: it
        /// is what Array.Find yields when no word fits.
        /// </summary>
        Unknown = 0, InArrow = 1, OutArrow = 2, Balloon = 4, LockBalloon = 8, Canvas = 16, Generic = 32, LockGeneric = 64, Cutin = 128,
        LockFilter = 256, InFingerTap = 512, OutFingerTap = 1024, InFingerSlide = 2048, OutFingerSlide = 4096, InFingerRotation = 8192,
        OutFingerRotation = 16384, InFingerSpin = 32768, OutFingerSpin = 65536, SamplingPoint = 131072,
    }

    enum Pauses { Never, Before, After }

    /// <summary>
    /// Needs script_object_, which is set by the time LoadPhase, added before this one, completes.
    /// A false answer fails the loading.
    /// </summary>
    bool ReadScriptPhase(float time_step, out bool completed)
    {
        completed = true;
        if (!script_object_!.TryGet<Animator>(out var animator)) return Fatal("not found animator");
        animator.Enabled = false;
        animator.Speed = 0;
        if (animator.Controller is not { Clips: var clips }) return Fatal("not found controller");
        // Exactly one clip is allowed, so Single below cannot throw.
        if (clips.Count != 1) return clips.Count == 0 ? Fatal("not found clip") : Fail("all right?");

        foreach (var (time, name, argument) in clips.Values.Single().Events)
        {
            // The first match wins, so the order of kKinds matters: "LockTalk" also contains
            // "Talk" and must meet its own entry first. A new word that contains an old one has to
            // stand before it.
            var kind = Array.Find(kKinds, each => name.Contains(each.word)).kind;
            // An event with an empty name fails the loading as well, but without a log.
            if (kind == States.Unknown) return name != "" && Fail("not support event: " + name);
            if (CreateStep(name, argument as string ?? "") is not { } step) return Fail($"broken event in {script_object_.Name}: {name} {argument}");
            // At 30 frames a second, 0.5 s gives 15, and 0.51 s gives 15.3 and so 15 too. Both
            // steps then share the list of frame 15 and run in the order of the clip's events.
            var frame = TimeToFrame(time);
            _animation_events.TryAdd(frame, []);
            _animation_events[frame].Add(step);
            state_ |= kind;
            // Takes the largest frame, so the events need not be sorted by time.
            _end_frame = Math.Max(_end_frame, frame);
        }
        return true;
    }

    /// <summary>
    /// Answers true even while slots are empty: that is waiting, not failing. completed stays false
    /// until they are filled.
    /// </summary>
    bool WaitCallbacksPhase(float time_step, out bool completed)
    {
        // These two kinds use no slot: the filter is the player's own child, and sampling points
        // go to CompletedInDetailEvent. With Talk and LockFilter, state_ is 4 | 256 = 260 and
        // needed is 4.
        var needed = state_ & ~(States.LockFilter | States.SamplingPoint);
        completed = Array.TrueForAll(kKinds, each => !needed.HasFlag(each.kind) || callbacks_.ContainsKey(each.word));
        return true;
    }

    /// <summary>What an event does when its frame comes; null when its value is broken.</summary>
    Func<bool>? CreateStep(string name, string value)
    {
        // The steps capture these locals. Each call of CreateStep has its own set, so the values
        // parsed now are still there when the frame comes.
        var types = Array.Empty<TypeDefine>();
        var ids = Array.Empty<int>();
        var locale = TalkLocales.Default;
        var canvas = "";
        var target = "";
        return name switch
        {
            kFunctionNameTalk => IsTalk() ? Step<TalkDelegate>(call => call(types, ids, locale), Pauses.After) : null,
            kFunctionNameLockTalk => IsTalk() ? Step<LockTalkDelegate>(call => call(types, ids, locale), Pauses.After) : null,
            kFunctionNamePromptTalk => IsTalk() ? () => RequestPlayTalk(types[0], ids[0], locale) : null,
            kFunctionNameCloseTalk => Step<CloseTalkDelegate>(call => call()),
            kFunctionNameCutin => ParseCutin(value, out var pages, out types, out ids) && pages != null
                && types.Zip(ids).All(text => text.First == TypeDefine.e_None || Exists(text))
                ? Step<CutinDelegate>(call => call(pages, types, ids), Pauses.After) : null,
            kFunctionNameCloseCutin => Step<CloseCutinDelegate>(call => call()),
            kFunctionNameInArrow => IsTarget() ? Step<InArrowDelegate>(call => call(canvas, target)) : null,
            kFunctionNameOutArrow => IsTarget() ? Step<OutArrowDelegate>(call => call(canvas, target)) : null,
            kFunctionNameLockCanvasObject => IsTarget() ? Step<LockCanvasObjectDelegate>(call => call(canvas, target), Pauses.After) : null,
            kFunctionNameInFingerTap or kFunctionNameInFingerSlide => ParseFinger(value, out canvas, out target, out var degree)
                ? Step<InFingerDegreeDelegate>(call => call(canvas, target, degree)) : null,
            kFunctionNameInFingerRotation or kFunctionNameInFingerSpin => IsTarget() ? Step<InFingerDelegate>(call => call(canvas, target)) : null,
            kFunctionNameOutFingerTap or kFunctionNameOutFingerSlide or kFunctionNameOutFingerRotation or kFunctionNameOutFingerSpin =>
                Step<OutFingerDelegate>(call => call()),
            kFunctionNameGeneric => Step<GenericDelegate>(call => call(value)),
            kFunctionNameLockGeneric => CanResumeGeneric?.Invoke(value) != false
                ? Step<LockGenericDelegate>(call => call(value), Pauses.Before) : null,
            kFunctionNameLockFilter => FilteringScreen,
            kFunctionNameUnlockFilter => DetachFilter,
            kFunctionNameSamplingPoint => ParseSamplingPoint(value, out var names, out var marks)
                ? () => Call(CompletedInDetailEvent, call => call(names, marks), Pauses.Never) : null,
            _ => () => Fail("not support event: " + name),
        };

        // Every text of a talk must exist in AppText; a cut-in, in contrast, lets e_None pass.
        bool IsTalk() => ParseTalk(value, out types, out ids, out locale) && types.Zip(ids).All(Exists);
        bool IsTarget() => ParseLockObject(value, out canvas, out target);
        static bool Exists((TypeDefine type, int id) text) => AppText.GetText(text.type, text.id) != "";
        // The callback is looked up when the step runs, not when it is made, so it may be
        // registered after the script is read.
        Func<bool> Step<T>(Action<T> call, Pauses pauses = Pauses.Never) where T : Delegate => () => Call(Callback<T>(name), call, pauses);
    }

    /// <param name="pauses">When the call pauses the script. With Before, the callback may resume it at once.</param>
    bool Call<T>(T? callback, Action<T> call, Pauses pauses) where T : Delegate
    {
        // A missing callback does not pause the script, as nobody may be there to call Resume.
        if (callback == null) Fail("okay i have not been handling?");
        else
        {
            if (pauses == Pauses.Before) Pause();
            call(callback);
            // This undoes a Resume made inside the callback, so for these events Resume has to
            // come after the callback has returned.
            if (pauses == Pauses.After) Pause();
        }
        // True even without a callback or after a pause, so the other steps of the frame still
        // run; a pause takes hold from the next update.
        return true;
    }
}
