/*
 * Keeps a callback for each event name and calls it when an event of that name arrives. Events
 * come in by two ways: OnClipEvent, with an event of a clip, or a public method such as Talk, for
 * a direct call. Both end in Raise, which looks the name up in callbacks_ and hands the value on
 * as plain text; nothing is parsed or checked here. The constants are shared with Player, which
 * finds its own slots and parsers by the same names.
 */
using Zarvo.Engine;

namespace com.tutorial;

/// <summary>
/// Names the events of a script, and hands them to callbacks when its clip is played by an animator, as in a preview.
/// The <see cref="Player"/> does not need it: it reads the clip itself.
/// </summary>
public class EventHandler : Behaviour
{
    /// <summary>
    /// These texts must equal the event names written in the clips, and they key the callbacks here
    /// as well as the slots of Player. A changed text cuts off the scripts that still use the old
    /// one.
    /// </summary>
    public const string kFunctionNameTalk = "Talk";
    public const string kFunctionNameCloseTalk = "CloseTalk";
    public const string kFunctionNameLockTalk = "LockTalk";
    /// <summary>
    /// Has no slot of its own in Player: its step calls RequestPlayTalk with one text and does not
    /// pause. As the name contains "Talk", the script still waits for the slot of Talk.
    /// </summary>
    public const string kFunctionNamePromptTalk = "PromptTalk";
    public const string kFunctionNameInArrow = "InArrow";
    public const string kFunctionNameOutArrow = "OutArrow";
    public const string kFunctionNameLockCanvasObject = "LockCanvasObject";
    public const string kFunctionNameGeneric = "Generic";
    public const string kFunctionNameLockGeneric = "LockGeneric";
    public const string kFunctionNameCutin = "Cutin";
    public const string kFunctionNameCloseCutin = "CloseCutin";
    public const string kFunctionNameLockFilter = "LockFilter";
    /// <summary>
    /// Player's search for kinds respects case, so "UnlockFilter" does not contain "LockFilter" and
    /// needs its own entry in kKinds.
    /// </summary>
    public const string kFunctionNameUnlockFilter = "UnlockFilter";
    public const string kFunctionNameInFingerTap = "InFingerTap";
    public const string kFunctionNameOutFingerTap = "OutFingerTap";
    public const string kFunctionNameInFingerSlide = "InFingerSlide";
    public const string kFunctionNameOutFingerSlide = "OutFingerSlide";
    public const string kFunctionNameInFingerRotation = "InFingerRotation";
    public const string kFunctionNameOutFingerRotation = "OutFingerRotation";
    public const string kFunctionNameInFingerSpin = "InFingerSpin";
    public const string kFunctionNameOutFingerSpin = "OutFingerSpin";
    public const string kFunctionNameSamplingPoint = "SamplingPoint";

    /// <summary>
    /// A missing key and a null value mean the same: the event is dropped without a log.
    /// </summary>
    readonly Dictionary<string, Action<string>?> callbacks_ = [];

    public void Talk(string value) => Raise(kFunctionNameTalk, value);
    public void CloseTalk() => Raise(kFunctionNameCloseTalk);
    public void LockTalk(string value) => Raise(kFunctionNameLockTalk, value);
    public void InArrow(string value) => Raise(kFunctionNameInArrow, value);
    public void OutArrow(string value) => Raise(kFunctionNameOutArrow, value);
    public void LockCanvasObject(string value) => Raise(kFunctionNameLockCanvasObject, value);
    public void Generic(string value) => Raise(kFunctionNameGeneric, value);
    public void LockGeneric(string value) => Raise(kFunctionNameLockGeneric, value);
    public void Cutin(string value) => Raise(kFunctionNameCutin, value);
    public void CloseCutin() => Raise(kFunctionNameCloseCutin);
    public void LockFilter() => Raise(kFunctionNameLockFilter);
    public void UnlockFilter() => Raise(kFunctionNameUnlockFilter);
    public void InFingerTap(string value) => Raise(kFunctionNameInFingerTap, value);
    public void OutFingerTap() => Raise(kFunctionNameOutFingerTap);
    public void InFingerSlide(string value) => Raise(kFunctionNameInFingerSlide, value);
    public void OutFingerSlide() => Raise(kFunctionNameOutFingerSlide);
    public void InFingerRotation(string value) => Raise(kFunctionNameInFingerRotation, value);
    public void OutFingerRotation() => Raise(kFunctionNameOutFingerRotation);
    public void InFingerSpin(string value) => Raise(kFunctionNameInFingerSpin, value);
    public void OutFingerSpin() => Raise(kFunctionNameOutFingerSpin);
    public void SamplingPoint(string value) => Raise(kFunctionNameSamplingPoint, value);

    /// <summary>
    /// Setting again replaces the earlier callback, and null silences the event. Player differs:
    /// there the first to register keeps the slot.
    /// </summary>
    public void SetTalkCallback(Action<string>? callback) => callbacks_[kFunctionNameTalk] = callback;
    /// <summary>
    /// The dictionary holds Action&lt;string&gt;, so a callback without a parameter is wrapped in a
    /// lambda that ignores the value. A null callback is wrapped too and then does nothing.
    /// </summary>
    public void SetCloseTalkCallback(Action? callback) => callbacks_[kFunctionNameCloseTalk] = _ => callback?.Invoke();
    public void SetLockTalkCallback(Action<string>? callback) => callbacks_[kFunctionNameLockTalk] = callback;
    public void SetInArrowCallback(Action<string>? callback) => callbacks_[kFunctionNameInArrow] = callback;
    public void SetOutArrowCallback(Action<string>? callback) => callbacks_[kFunctionNameOutArrow] = callback;
    public void SetLockCanvasObjectCallback(Action<string>? callback) => callbacks_[kFunctionNameLockCanvasObject] = callback;
    public void SetGenericCallback(Action<string>? callback) => callbacks_[kFunctionNameGeneric] = callback;
    public void SetLockGenericCallback(Action<string>? callback) => callbacks_[kFunctionNameLockGeneric] = callback;
    public void SetCutinCallback(Action<string>? callback) => callbacks_[kFunctionNameCutin] = callback;
    public void SetCloseCutinCallback(Action? callback) => callbacks_[kFunctionNameCloseCutin] = _ => callback?.Invoke();
    public void SetLockFilterCallback(Action? callback) => callbacks_[kFunctionNameLockFilter] = _ => callback?.Invoke();
    public void SetUnlockFilterCallback(Action? callback) => callbacks_[kFunctionNameUnlockFilter] = _ => callback?.Invoke();
    public void SetInFingerTapCallback(Action<string>? callback) => callbacks_[kFunctionNameInFingerTap] = callback;
    public void SetOutFingerTapCallback(Action? callback) => callbacks_[kFunctionNameOutFingerTap] = _ => callback?.Invoke();
    public void SetInFingerSlideCallback(Action<string>? callback) => callbacks_[kFunctionNameInFingerSlide] = callback;
    public void SetOutFingerSlideCallback(Action? callback) => callbacks_[kFunctionNameOutFingerSlide] = _ => callback?.Invoke();
    public void SetInFingerRotationCallback(Action<string>? callback) => callbacks_[kFunctionNameInFingerRotation] = callback;
    public void SetOutFingerRotationCallback(Action? callback) => callbacks_[kFunctionNameOutFingerRotation] = _ => callback?.Invoke();
    public void SetInFingerSpinCallback(Action<string>? callback) => callbacks_[kFunctionNameInFingerSpin] = callback;
    public void SetOutFingerSpinCallback(Action? callback) => callbacks_[kFunctionNameOutFingerSpin] = _ => callback?.Invoke();
    public void SetSamplingPointCallback(Action<string>? callback) => callbacks_[kFunctionNameSamplingPoint] = callback;

    /// <summary>
    /// An argument that is missing or is not a string arrives as "", so a callback gets no null by
    /// this way.
    /// </summary>
    protected override void OnClipEvent(ClipEvent due) => Raise(due.Name, due.Argument as string ?? "");

    /// <summary>
    /// The name must match a key exactly, case included; Player's search inside longer names has no
    /// counterpart here.
    /// </summary>
    void Raise(string name, string value = "") => callbacks_.GetValueOrDefault(name)?.Invoke(value);
}
