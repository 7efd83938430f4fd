/*
 * Lets the user type into a label through a TextEntry, one field at a time, which the static
 * focused holds. Focus hands the text and its rules to the entry and opens it; the entry's events
 * bring each change back to Content. Blur only closes the entry, and the focus ends in End, when
 * the entry reports Closed.
 */
namespace Zarvo.Engine;

public sealed class TextField : Control, IPointerClick
{
    const char Dot = '•', Caret = '|';

    static TextField? focused;

    readonly TextEntry entry = new();
    string content = "", before = "";
    /// <summary>The step in which the caret began to blink.</summary>
    long blinksSince;

    /// <summary>Raised at every change, including those by code.</summary>
    public event Action<string>? Changed;
    /// <summary>Raised when the user has ended the typing with Enter.</summary>
    public event Action<string>? Submitted;

    public TextField()
    {
        entry.Changed += text => Content = text;
        entry.Closed += End;
        entry.Entered += () => Guard.Raise(Submitted, content, this);
    }

    public string Content
    {
        get => content;
        set
        {
            value ??= "";
            if (value == content) return;
            content = value;
            blinksSince = Time.Steps;
            Show();
            Guard.Raise(Changed, content, this);
        }
    }

    /// <summary>
    /// Limit and DigitsOnly reach the entry in Focus, so a change made while typing counts from the
    /// next Focus.
    /// </summary>
    public int Limit { get; set; }
    public bool DigitsOnly { get; set; }
    public bool Hidden { get; set; }

    public Text? Label { get; set { field = value; Show(); } }

    /// <summary>Shown while the field is empty.</summary>
    public Text? Hint { get; set { field = value; Show(); } }

    public bool HasFocus => focused == this;

    public void Focus()
    {
        if (!IsRunning || HasFocus) return;
        // End ignores a field that has lost the focus, so the earlier one is closed before focused
        // changes.
        focused?.Blur();
        focused = this;
        before = content;
        entry.Content = content;
        entry.Limit = Limit;
        entry.DigitsOnly = DigitsOnly;
        entry.Open();
        blinksSince = Time.Steps;
        Show();
    }

    public void Blur() => entry.Close();

    public override void RemoveListeners()
    {
        Changed = null;
        Submitted = null;
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (CanBeUsed) Focus();
    }

    /// <summary>Called when a finger lands on a node. Typing ends, unless the node is in the field.</summary>
    internal static void Leave(Node? node)
    {
        if (focused is null) return;
        for (; node is not null; node = node.Parent)
            if (node == focused.Node) return;
        focused.Blur();
    }

    // Makes the caret blink.
    protected override void LateStep()
    {
        // With a Rate of 60 the label is renewed every 30 steps: the caret shows for steps 0 to
        // 29, a blank for 30 to 59.
        if (HasFocus && (Time.Steps - blinksSince) % (Time.Rate / 2) == 0) Show();
    }

    void End()
    {
        if (!HasFocus) return;
        // Cleared first, so that listeners told of the restored text find no focus and Show draws
        // no caret.
        focused = null;
        if (entry.WasCanceled) Content = before;
        Show();
    }

    void Show()
    {
        if (Hint is not null) Hint.Enabled = content.Length == 0 && !HasFocus;
        if (Label is null) return;
        var text = Hidden ? new string(Dot, content.Length) : content;
        if (HasFocus) text += (Time.Steps - blinksSince) / (Time.Rate / 2) % 2 == 0 ? Caret : ' ';
        Label.Content = text;
    }

    /// <summary>
    /// A field that stops running would otherwise keep the focus and its open entry.
    /// </summary>
    private protected override void OnSwitched()
    {
        if (!IsRunning && HasFocus) Blur();
    }
}
