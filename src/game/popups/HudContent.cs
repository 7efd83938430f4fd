using com.hud.component;

namespace com.ingame.hud.popup;

/// <summary>The content of a popup of the game, with a HUD canvas over its template and buttons that its owner connects together.</summary>
public abstract class HudContent : com.hud.popup.Content
{
    readonly List<Button> buttons_ = [];
    com.hud.Canvas? canvas_;

    protected bool IsSetUp => canvas_ != null;

    public virtual bool AttachEvent() => IsSetUp && buttons_.TrueForAll(button => button.AttachEvent());

    public virtual bool DetachEvent()
    {
        buttons_.ForEach(button => button.DetachEvent());
        return IsSetUp;
    }

    /// <summary>Wraps the nodes of the template.</summary>
    protected abstract void SetupWidgets(com.hud.Canvas canvas);

    /// <summary>Wraps and connects a button.</summary>
    protected Button? AddButton(string name, Action click)
    {
        var button = canvas_!.SetupButton(name, click);
        if (button != null) buttons_.Add(button);
        return button;
    }

    protected sealed override bool InitializeUI()
    {
        canvas_ = new();
        var has_canvas = canvas_.Initialize(_root, null);
        if (has_canvas) SetupWidgets(canvas_);
        if (has_canvas && !canvas_.HasSetupError()) return true;
        kx.Log.Fatal(dna.LogChannel.kCOM, has_canvas ? "failed to setup component" : "failed to init canvas");
        TermContent();
        return false;
    }

    protected override void TermContent()
    {
        buttons_.Clear();
        canvas_?.Term();
        canvas_ = null;
    }
}
