/*
 * Runs a yes or no dialog around a rendered character. InitializeContent supplies camera and
 * character, then three phases request the model, wait for it and attach it to the view, after
 * which NotifyCompletedLoadContent sets the texts and starts the idle motion. A yes plays the end
 * motion, and its end event calls the positive handler; a no calls the negative handler directly.
 * TermContent shuts the render down and drops the references.
 */
using com.data;
using com.gui;
using view.outgame.charaselect;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using Render = com.character.Render;

namespace com.outgame.charaselect;

/// <summary>Asks whether to play with a character, who cheers at a yes before the screen hears of it.</summary>
public sealed class PopupContentConfirm : hud.popup.Content
{
    public const string kIdleMotion = "idle00_loop", kEndMotion = "win_loop";
    const float kPlaneDistance = 2;

    Camera? _camera;
    CharaInfo? _character;
    Render? _render;
    PositiveButtonHandler? _positiveHandler;
    NegativeButtonHandler? _negativeHandler;
    /// <summary>
    /// Nothing in this class resets it, so one popup accepts a single yes.
    /// </summary>
    bool _isClickPositiveButton;

    public delegate void PositiveButtonHandler();
    public delegate void NegativeButtonHandler();

    /// <summary>Call it right after the popup was requested; its start waits for this.</summary>
    public bool InitializeContent(Camera? camera, CharaInfo? character)
    {
        // Both values are needed later without further checks, so a null in either refuses the
        // call and stores nothing.
        if (IsInitialized() || camera == null || character == null) return false;
        _camera = camera;
        _character = character;
        return true;
    }

    public bool SetPositiveButtonHandler(PositiveButtonHandler? handler)
    {
        // A null is refused and the handler set before stays in force.
        if (handler == null) return false;
        _positiveHandler = handler;
        return true;
    }

    public bool SetNegativeButtonHandler(NegativeButtonHandler? handler)
    {
        if (handler == null) return false;
        _negativeHandler = handler;
        return true;
    }

    public override void NotifyCompletedLoadContent()
    {
        // Stops before any text or motion is set if there is no popup or it does not accept the
        // camera.
        if (_popup?.SetRenderModeAsCameraSpace(_camera!, kPlaneDistance) != true) return;
        _popup.Header!.SetTitle(TypeCharacterSelect.e_CharaConfirmTitle);
        _popup.Frame!.SetPositiveButtonText(TypeCommon.e_YesBtn);
        _popup.Frame.SetNegativeButtonText(TypeCommon.e_NoBtn);
        _popup.Frame.SetEnablePositiveButton(true);
        _popup.Frame.SetEnableNegativeButton(true);
        // Relies on the phases having finished: they guarantee that the render and its model
        // exist.
        _render!.model!.model!.Active = true;
        _render.motion!.PlayLoopMotion(kIdleMotion);
    }

    public override void NotifyClickPositiveButton()
    {
        if (_isClickPositiveButton) return;
        _isClickPositiveButton = true;
        // If the end motion can play, the handler is left to the event connected in BindViewPhase.
        // Otherwise no such event would come, so the handler is called here and the yes is not
        // lost.
        if (_render!.motion is { } motion && motion.IsValidPlayMotion() && motion.IsTrigger(kEndMotion))
        {
            motion.SetMotionNormalizedTime(0);
            motion.PlayMotion(kEndMotion);
        }
        else _positiveHandler?.Invoke();
    }

    public override void NotifyClickNegativeButton() => _negativeHandler?.Invoke();

    protected override string GetContentResourcePath() => "ui/popup/content/chara_select/content_character_dialog";

    /// <summary>
    /// The order matters: waiting needs the render created by the request, and binding needs the
    /// model that the wait has seen.
    /// </summary>
    protected override bool SetupContentPhase() =>
        AddPhase(PhaseCategories.Initialize, RequestCharacterPhase) && AddPhase(PhaseCategories.Initialize, WaitCharacterPhase) &&
        AddPhase(PhaseCategories.Initialize, BindViewPhase);

    protected override void ProcessContent() => _render?.UpdateCOM();

    protected override void TermContent()
    {
        _render?.Shutdown();
        _camera = null;
        _character = null;
        _render = null;
        _positiveHandler = null;
        _negativeHandler = null;
    }

    bool RequestCharacterPhase(float time_step, out bool completed)
    {
        // Without a character this reports success but not completion, which holds the start until
        // InitializeContent has been called.
        completed = _character != null;
        if (_character == null) return true;
        _render = new();
        return _render.RequestInitCreateRender(_character.MCharacter.charaId, Render.MaterialModes.Unknown, null)
            || UiLog.Fail("Failed to request init character");
    }

    bool WaitCharacterPhase(float time_step, out bool completed)
    {
        // The render makes progress only through its updates, so the wait has to drive it.
        // Completion is judged by the model, failure by the state.
        _render!.UpdateCOM();
        completed = _render.model != null;
        return _render.GetState() != Render.States.Failed;
    }

    bool BindViewPhase(float time_step, out bool completed)
    {
        completed = true;
        if (GetView<PopupContentConfirmView>() is not { } view) return UiLog.Fail("Failed to get a view component");
        _render!.model!.model!.SetParent(view.LocaleForCharacter, keepWorld: false);
        view.TextForSkinName.SetTextId(TypeDefine.e_Chara, _character!.MCharacter.nameTextId);
        _render.EndMotionEvent += (_, motion) =>
        {
            // Other motions, such as the idle one, may end too and must not count as a yes.
            if (motion == kEndMotion) _positiveHandler?.Invoke();
        };
        return true;
    }
}
