using kx.gameplay.language;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace kx.frontend.gui;

/// <summary>A balloon with the name of a thing and what it does, above the thing on which the mouse button is held.</summary>
public sealed class HeldCaption : Behaviour
{
    // In seconds: how long a press must last to be a question, and how late a click may still arrive after its release.
    const double kHoldTime = 0.35, kClickDelay = 0.2;
    const float kGap = 8;

    readonly Dictionary<Node, Explanation> _explanations = [];
    (Node thing, double since)? _held;
    double _last_shown = double.NegativeInfinity;

    public Text Title = null!, Description = null!;

    /// <summary>The press that ends now was a question, and its click means nothing.</summary>
    public bool TakesClick => Time.Now - _last_shown < kClickDelay;

    /// <summary>Explains what this node shows from now on. It must take touches.</summary>
    public void Explain(Node thing, TypeDefine category, int title, int description)
    {
        if (!_explanations.ContainsKey(thing))
        {
            var presses = thing.Add<EventPointerUpDownBase>();
            presses.on_pointer_down_ = _ => _held = (thing, Time.Now);
            presses.on_pointer_up_ = _ => _held = null;
        }
        _explanations[thing] = new(category, title, description);
    }

    protected override void OnStarted() => Show(false);

    protected override void LateStep()
    {
        if (_held is not var (thing, since) || Time.Now - since < kHoldTime || !thing.Exists())
        {
            Show(false);
            return;
        }
        _last_shown = Time.Now;
        var (category, title, description) = _explanations[thing];
        Title.Content = AppText.GetText(category, title);
        Description.Content = AppText.GetText(category, description);
        var balloon = (RectNode)Node;
        var height = (((RectNode)thing).Size.Y + balloon.Size.Y) / 2 + kGap;
        balloon.WorldPosition = new(balloon.WorldPosition.X, thing.WorldPosition.Y + height * balloon.WorldScale.Y, balloon.WorldPosition.Z);
        Show(true);
    }

    void Show(bool shown)
    {
        if (TryGet<WidgetGroup>(out var group)) group.Alpha = shown ? 1 : 0;
    }

    readonly record struct Explanation(TypeDefine category, int title, int description);
}
