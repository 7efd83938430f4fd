/*
 * Holds the callbacks through which the player shows its events, and the delegate types that fix
 * what they receive. A Set method files a callback under its event's name; WaitCallbacksPhase
 * holds back the play until the slots it checks are filled, and the step of an event fetches its
 * callback through Callback<T>. RequestPlayTalkCallback and CanResumeGeneric stand outside the
 * dictionary: they are plain properties that can be replaced, and nothing waits for them. Finish
 * clears both the slots and the properties.
 */
using Zarvo.Engine;
using static com.tutorial.EventHandler;
using static kx.gameplay.language.MessageDefine;

namespace com.tutorial;

// Who hears of each kind of event. A slot is filled once: the first to register keeps it.
public partial class Player
{
    /// <summary>The callbacks by the name of their event.</summary>
    readonly Dictionary<string, Delegate> callbacks_ = [];

    /// <summary>
    /// Default and Center are the same value, 1, so a switch cannot tell them apart.
    /// </summary>
    public enum TalkLocales { Top, Center, Bottom, Default = Center }

    /// <summary>
    /// text_types[i] and text_ids[i] together name one text. The arrays have equal length and at
    /// least one entry, and are those the step holds, not copies. The player pauses after the call,
    /// until Resume.
    /// </summary>
    public delegate void TalkDelegate(TypeDefine[] text_types, int[] text_ids, TalkLocales locale);
    public delegate void LockTalkDelegate(TypeDefine[] text_types, int[] text_ids, TalkLocales locale);
    public delegate void RequestPlayTalkDelegate(TypeDefine text_type, int text_id, TalkLocales locale);
    public delegate void CloseTalkDelegate();
    public delegate void InArrowDelegate(string canvasname, string objectname);
    public delegate void OutArrowDelegate(string canvasname, string objectname);
    public delegate void LockCanvasObjectDelegate(string canvasname, string objectname);
    /// <summary>
    /// Gets the event's value unparsed, or "" when the event has no string argument.
    /// </summary>
    public delegate void GenericDelegate(string value);
    /// <summary>
    /// The player is already paused when this is called, so the callback may call Resume itself and
    /// the script goes on.
    /// </summary>
    public delegate void LockGenericDelegate(string value);
    /// <summary>
    /// images has at least one node. Nothing ties its length to that of the texts, so each needs
    /// its own bound. A text of type e_None has not been looked up and need not exist.
    /// </summary>
    public delegate void CutinDelegate(Node[] images, TypeDefine[] text_types, int[] text_ids);
    public delegate void CloseCutinDelegate();
    /// <summary>
    /// degree is finite, and 0 when the value gives none.
    /// </summary>
    public delegate void InFingerDegreeDelegate(string canvasname, string objectname, float degree);
    public delegate void InFingerDelegate(string canvasname, string objectname);
    public delegate void OutFingerDelegate();

    /// <summary>Shows a text that waits for no click: a prompt, or that of a cut-in's page.</summary>
    public RequestPlayTalkDelegate? RequestPlayTalkCallback { get; set; }

    /// <summary>Asked while loading, for the value of each "LockGeneric": whether anybody will ever resume after it.</summary>
    public Func<string, bool>? CanResumeGeneric { get; set; }

    /// <summary>
    /// Serves as the step of PromptTalk, where false would end the frame. The answer tells whether
    /// the component is initialized, not whether a callback was there to show the text.
    /// </summary>
    public bool RequestPlayTalk(TypeDefine text_type, int text_id, TalkLocales locale)
    {
        if (IsInitialized()) RequestPlayTalkCallback?.Invoke(text_type, text_id, locale);
        return IsInitialized();
    }

    /// <summary>
    /// False means that the slot was taken and this callback was not stored; the earlier one stays
    /// until Finish clears the slots.
    /// </summary>
    public bool SetTalkCallback(TalkDelegate callback) => callbacks_.TryAdd(kFunctionNameTalk, callback);
    /// <summary>
    /// A script with CloseTalk waits for the slot of Talk, not for this one. Fill this no later
    /// than that one, or the step may find no callback, log it and go on. CloseCutin stands to
    /// Cutin in the same way.
    /// </summary>
    public bool SetCloseTalkCallback(CloseTalkDelegate callback) => callbacks_.TryAdd(kFunctionNameCloseTalk, callback);
    public bool SetLockTalkCallback(LockTalkDelegate callback) => callbacks_.TryAdd(kFunctionNameLockTalk, callback);
    public bool SetInArrowCallback(InArrowDelegate callback) => callbacks_.TryAdd(kFunctionNameInArrow, callback);
    public bool SetOutArrowCallback(OutArrowDelegate callback) => callbacks_.TryAdd(kFunctionNameOutArrow, callback);
    public bool SetLockCanvasObjectCallback(LockCanvasObjectDelegate callback) => callbacks_.TryAdd(kFunctionNameLockCanvasObject, callback);
    public bool SetGenericCallback(GenericDelegate callback) => callbacks_.TryAdd(kFunctionNameGeneric, callback);
    public bool SetLockGenericCallback(LockGenericDelegate callback) => callbacks_.TryAdd(kFunctionNameLockGeneric, callback);
    public bool SetCutinCallback(CutinDelegate callback) => callbacks_.TryAdd(kFunctionNameCutin, callback);
    public bool SetCloseCutinCallback(CloseCutinDelegate callback) => callbacks_.TryAdd(kFunctionNameCloseCutin, callback);
    public bool SetTapInFingerCallback(InFingerDegreeDelegate callback) => callbacks_.TryAdd(kFunctionNameInFingerTap, callback);
    public bool SetTapOutFingerCallback(OutFingerDelegate callback) => callbacks_.TryAdd(kFunctionNameOutFingerTap, callback);
    public bool SetSlideInFingerCallback(InFingerDegreeDelegate callback) => callbacks_.TryAdd(kFunctionNameInFingerSlide, callback);
    public bool SetSlideOutFingerCallback(OutFingerDelegate callback) => callbacks_.TryAdd(kFunctionNameOutFingerSlide, callback);
    public bool SetRotationInFingerCallback(InFingerDelegate callback) => callbacks_.TryAdd(kFunctionNameInFingerRotation, callback);
    public bool SetRotationOutFingerCallback(OutFingerDelegate callback) => callbacks_.TryAdd(kFunctionNameOutFingerRotation, callback);
    public bool SetSpinInFingerCallback(InFingerDelegate callback) => callbacks_.TryAdd(kFunctionNameInFingerSpin, callback);
    public bool SetSpinOutFingerCallback(OutFingerDelegate callback) => callbacks_.TryAdd(kFunctionNameOutFingerSpin, callback);

    public bool IsSettingTalkCallback() => callbacks_.ContainsKey(kFunctionNameTalk);
    public bool IsSettingCloseTalkCallback() => callbacks_.ContainsKey(kFunctionNameCloseTalk);
    public bool IsSettingLockTalkCallback() => callbacks_.ContainsKey(kFunctionNameLockTalk);
    public bool IsSettingInArrow() => callbacks_.ContainsKey(kFunctionNameInArrow);
    public bool IsSettingOutArrow() => callbacks_.ContainsKey(kFunctionNameOutArrow);
    public bool IsSettingLockCanvasObjects() => callbacks_.ContainsKey(kFunctionNameLockCanvasObject);
    public bool IsSettingGeneric() => callbacks_.ContainsKey(kFunctionNameGeneric);
    public bool IsSettingLockGeneric() => callbacks_.ContainsKey(kFunctionNameLockGeneric);
    public bool IsSettingCutinCallback() => callbacks_.ContainsKey(kFunctionNameCutin);
    public bool IsSettingCloseCutinCallback() => callbacks_.ContainsKey(kFunctionNameCloseCutin);
    public bool IsSettingInFingerTap() => callbacks_.ContainsKey(kFunctionNameInFingerTap);
    public bool IsSettingOutFingerTap() => callbacks_.ContainsKey(kFunctionNameOutFingerTap);
    public bool IsSettingInFingerSlide() => callbacks_.ContainsKey(kFunctionNameInFingerSlide);
    public bool IsSettingOutFingerSlide() => callbacks_.ContainsKey(kFunctionNameOutFingerSlide);
    public bool IsSettingInFingerRotation() => callbacks_.ContainsKey(kFunctionNameInFingerRotation);
    public bool IsSettingOutFingerRotation() => callbacks_.ContainsKey(kFunctionNameOutFingerRotation);
    public bool IsSettingInFingerSpin() => callbacks_.ContainsKey(kFunctionNameInFingerSpin);
    public bool IsSettingOutFingerSpin() => callbacks_.ContainsKey(kFunctionNameOutFingerSpin);

    /// <summary>
    /// Null both for an empty slot and for a delegate of another type; Call then logs it instead of
    /// throwing.
    /// </summary>
    T? Callback<T>(string name) where T : Delegate => callbacks_.GetValueOrDefault(name) as T;
}
