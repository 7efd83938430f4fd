/*
 * Shows the names of the stage above three footer buttons, and turns their clicks and the
 * completed opening and closing into events for the owner. SetPlacement is accepted only once the
 * widgets are set up, and only stores the names. NotifyCompletedLoadContent then writes them into
 * the labels that SetupWidgets has wrapped.
 */
using com.hud.component;
using static kx.gameplay.language.MessageDefine;
using Node = Zarvo.Engine.Node;
using Placement = rna.tessarunvald.level.SystemParameter.Placement;

namespace com.ingame.hud.popup;

/// <summary>Names the stage, and lets the player go on, start over or give up. It decides nothing.</summary>
public class Pause : HudContent
{
    const string kPositiveButtonName = "footer/03_root/retire_btn";
    const string kNegativeButtonName = "footer/01_root/continue_btn";
    const string kRetryButtonName = "footer/04_root/retry_btn";

    Button? retry_button_;
    Text? area_text_, cource_text_, stage_text_;
    Placement placement_;

    /// <summary>The player wants to give up.</summary>
    public event Action? ClickPositiveButtonEvent;
    /// <summary>The player wants to go on.</summary>
    public event Action? ClickNegativeButtonEvent;
    public event Action? ClickRetryButtonEvent, CompletedOpenEvent, CompletedCloseEvent;

    /// <summary>The texts are shown from the next opening on.</summary>
    public bool SetPlacement(Placement placement)
    {
        if (IsSetUp) placement_ = placement;
        return IsSetUp;
    }

    /// <summary>
    /// Does nothing while there is no retry button, that is before SetupWidgets or when the button
    /// could not be set up.
    /// </summary>
    public void ShowRetry(bool isPossible) => retry_button_?.SetActive(isPossible);

    public bool GetObject(string? node_name, [NotNullWhen(true)] out Node? node)
    {
        // An empty or null name counts as no request and gives false without a log entry; a name
        // that matches no node is logged as an error.
        node = string.IsNullOrEmpty(node_name) ? null : _root?.Find(node_name);
        if (node == null && !string.IsNullOrEmpty(node_name)) kx.Log.Error(dna.LogChannel.kCOM, "not found node: " + node_name);
        return node != null;
    }

    public bool GetRootObject([NotNullWhen(true)] out Node? node) => (node = _root) != null;

    public override void NotifyCompletedLoadContent()
    {
        // A null text is written as an empty one, so the label does not keep the name of an
        // earlier stage.
        area_text_?.SetContent(placement_.area_text ?? "");
        cource_text_?.SetContent(placement_.segment_text ?? "");
        stage_text_?.SetContent(placement_.stage_text ?? "");
    }

    public override void NotifyCompletedPlayIn() => CompletedOpenEvent?.Invoke();
    public override void NotifyCompletedPlayOut() => CompletedCloseEvent?.Invoke();

    protected override string GetContentResourcePath() => "ui/popup/content/tessarunvald/content_pause";

    /// <summary>The key goes on to the scene, which closes the pause through the state machine of the game.</summary>
    protected override bool HandleBackKeyForPopup(out bool handled)
    {
        handled = false;
        return true;
    }

    protected override void SetupWidgets(com.hud.Canvas canvas)
    {
        AddButton(kPositiveButtonName, () => ClickPositiveButtonEvent?.Invoke());
        AddButton(kNegativeButtonName, () => ClickNegativeButtonEvent?.Invoke());
        // Kept in a field because ShowRetry needs it later. The other two are reached only through
        // the list that AddButton fills, which AttachEvent and DetachEvent walk.
        retry_button_ = AddButton(kRetryButtonName, () => ClickRetryButtonEvent?.Invoke());
        Text? Label(string name) => canvas.SetupText(name, TypeDefine.e_None, -1, "");
        area_text_ = Label("txt");
        cource_text_ = Label("course_txt");
        stage_text_ = Label("stage_txt");
    }

    protected override void TermContent()
    {
        // The three click events keep their subscribers when the content is torn down; an owner
        // that uses the content again has to subscribe anew only to these two.
        CompletedOpenEvent = CompletedCloseEvent = null;
        base.TermContent();
    }
}
