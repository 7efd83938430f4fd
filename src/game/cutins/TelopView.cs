/*
 * Loads the caption's prefab, finds its parts in CreatePhase and then steps through _state:
 * Initialize, In, Idle, Out and back to Initialize. In writes the number and plays the entrance,
 * and a click on the filter's button plays the exit. The end of either animation comes back
 * through OnFinishedAnimation, which calls the Notify method that takes the next step; after the
 * exit, the owner's callback is told.
 */
using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud;

/// <summary>Shows the caption of the free play with its number, until the player taps.</summary>
public class TelopView : renderer.AssetRender<TelopView.ResourceType>
{
    readonly hud01.Animator _animator = new();
    States _state;
    Node? _root;
    Image? _filter;
    /// <summary>Works only while the caption rests, so that a script can wait for the click that closes it.</summary>
    Button? _button;
    Text? _text;

    public enum ResourceType { Telop }
    public enum TelopAnimations { In, Out, Wait, Max }

    /// <summary>
    /// _state holds one of these at a time, and NotifyCompletedPlayIn compares it for equality, so
    /// combined values would not match there.
    /// </summary>
    [Flags]
    public enum States { None = 0, Initialize = 1, In = 2, Idle = 4, Out = 8 }

    public Action? CompletedPlayOutCallback { get; set; }

    public bool In(int targetCount)
    {
        // CreatePhase finds the text last, so a text that is there means that the filter and the
        // button were found too.
        if (!IsInitialized() || _text == null) return false;
        _text.Content = $"{targetCount}";
        Play(States.In, TelopAnimations.In);
        return true;
    }

    public void PlayOutTelop() => Play(States.Out, TelopAnimations.Out);

    public void NotifyCompletedPlayIn()
    {
        // Closing at once also ends the motion that brings it in.
        if (_state == States.In)
        {
            _state = States.Idle;
            _button!.Enabled = true;
        }
    }

    public void NotifyCompletedPlayOut()
    {
        // The state is reset before the callback runs. A callback that calls In again would
        // otherwise have its new state overwritten.
        _state = States.Initialize;
        CompletedPlayOutCallback?.Invoke();
    }

    protected override bool RequestResources() => Load<Node>(ResourceType.Telop, "ui/tessarunvald/hud/telop");
    protected override bool SetupPhase() => AddLoadPhases() && AddInitializePhases(CreatePhase);

    protected override void Shutdown()
    {
        _animator.Terminate();
        DisposeGameObject(_root);
        CompletedPlayOutCallback = null;
        _root = null;
        _filter = null;
        _button = null;
        _text = null;
        _state = States.None;
        base.Shutdown();
    }

    bool CreatePhase(double time_step, out bool completed)
    {
        completed = true;
        _root = GetResource<Node>(ResourceType.Telop)?.CreateGenericInstance();
        if (_root == null) return Error("failed to create instance");
        if (!_root.TryGet<Animator>(out var animator)) return Error("animator not found");
        if (!_animator.Initialize(animator) || !_animator.AddAnimation((int)TelopAnimations.In, "telop", "ui_in") ||
            !_animator.AddAnimation((int)TelopAnimations.Out, "telop", "ui_out")) return Error("failed to init animator");
        if (!_animator.SetCompletedStateCallback(OnFinishedAnimation)) return Error("failed to set callback");
        if (_root.Find("filter") is not { } filter) return Error("filter not found");
        if (!filter.TryGet(out _filter)) return Error("image component not found");
        if (!filter.TryGet(out _button)) return Error("button component not found");
        if (_root.Find("frame/number") is not { } number) return Error("text not found");
        if (!number.TryGet(out _text)) return Error("text component not found");

        _button.Clicked += PlayOutTelop;
        _filter.Enabled = false;
        _button.Enabled = false;
        _state = States.Initialize;
        return true;
    }

    void Play(States state, TelopAnimations animation)
    {
        _state = state;
        // The filter comes on with the entrance, stays through Idle and goes off as the exit
        // starts. The button goes off for both motions, and NotifyCompletedPlayIn turns it on
        // between them.
        _filter?.Enabled = state == States.In;
        _button?.Enabled = false;
        _animator.Play((int)animation);
    }

    void OnFinishedAnimation(int animation)
    {
        // CreatePhase registers just In and Out, so an animation other than In is the exit.
        if (animation == (int)TelopAnimations.In) NotifyCompletedPlayIn();
        else NotifyCompletedPlayOut();
    }
}
