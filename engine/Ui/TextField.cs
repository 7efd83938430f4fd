namespace Zarvo.Engine;

public sealed class TextField : Control, IPointerClick
{
    const char Dot = '•', Caret = '|';

    static TextField? focused;

    readonly TextEntry entry = new();
    string content = "", before = "";

    /// <summary>At every change, also by code.</summary>
    public event Action<string>? Changed;
    /// <summary>Typing has ended, but not with Escape.</summary>
    public event Action<string>? Submitted;

    public TextField()
    {
        entry.Changed += text => Content = text;
        entry.Closed += End;
    }

    public string Content
    {
        get => content;
        set
        {
            value ??= "";
            if (value == content) return;
            content = value;
            Show();
            Guard.Raise(Changed, content, this);
        }
    }

    public int Limit { get; set; }
    public bool DigitsOnly { get; set; }
    public bool Hidden { get; set; }

    public Text? Label { get; set { field = value; Show(); } }

    /// <summary>Shown while it is empty.</summary>
    public Text? Hint { get; set { field = value; Show(); } }

    public bool HasFocus => focused == this;

    public void Focus()
    {
        if (!IsRunning || HasFocus) return;
        focused?.Blur();
        (focused, before) = (this, content);
        (entry.Content, entry.Limit, entry.DigitsOnly) = (content, Limit, DigitsOnly);
        entry.Open();
        Show();
    }

    public void Blur() => entry.Close();

    public override void RemoveListeners() => (Changed, Submitted) = (null, null);

    public void OnPointerClick(PointerEvent e)
    {
        if (CanBeUsed) Focus();
    }

    /// <summary>A finger has landed there: typing ends, unless that is in the field.</summary>
    internal static void Leave(Node? node)
    {
        if (focused is null) return;
        for (; node is not null; node = node.Parent)
            if (node == focused.Node) return;
        focused.Blur();
    }

    // The caret blinks.
    protected override void LateStep()
    {
        if (HasFocus && Time.Steps % (Time.Rate / 2) == 0) Show();
    }

    void End()
    {
        if (!HasFocus) return;
        focused = null;
        if (entry.WasCanceled) Content = before;
        Show();
        if (!entry.WasCanceled) Guard.Raise(Submitted, content, this);
    }

    void Show()
    {
        if (Hint is not null) Hint.Enabled = content.Length == 0 && !HasFocus;
        if (Label is null) return;
        var text = Hidden ? new string(Dot, content.Length) : content;
        if (HasFocus) text += Time.Steps / (Time.Rate / 2) % 2 == 0 ? Caret : ' ';
        Label.Content = text;
    }

    private protected override void OnSwitched()
    {
        if (!IsRunning && HasFocus) Blur();
    }
}
