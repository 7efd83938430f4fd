using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>The two buttons that end a placing.</summary>
public sealed class Check() : TemplatePanel("check")
{
    Node refusal_ = null!;

    public event Action? OkEvent, CancelEvent;

    public override bool In()
    {
        ShowRefusal(false);
        return base.In();
    }

    /// <summary>Shows or hides the line that says that the pieces do not fit.</summary>
    public void ShowRefusal(bool visible) => refusal_?.Active = visible;

    protected override bool Connect()
    {
        close = () => CancelEvent?.Invoke();
        return OnClick("ok", () => OkEvent?.Invoke()) && OnClick("cancel", close) && GetWidget("refusal", out refusal_);
    }
}
