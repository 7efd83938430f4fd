/*
 * Plays an animation from a small pool of rings at each touch that has just begun. BeforeLoad
 * creates the canvas that holds the rings and requests their template, AfterLoad fills the pool
 * once WaitLoading reports the end of the load, and Process hands new touches to Play. Term
 * empties the pool and forgets the canvas, so that BeforeLoad creates a new one.
 */
using com.gui;
using kx.resource;
using Zarvo.Engine;

namespace com.hud;

/// <summary>Shows a short ring wherever a finger lands, above every other canvas.</summary>
public class TapEffect : Component
{
    public const string kPrefabPath = "ui/common/tap/tap";
    public const int kPoolCount = 5;

    readonly List<Animator> _tapAnimators = [];
    Instance<Node>? _prefab;
    Node? _tapEffectContainer;
    /// <summary>
    /// The ring for the next touch, from 0 to 4. The rings take turns, so a sixth touch restarts
    /// the first ring even if it is still playing.
    /// </summary>
    int _num;

    protected override bool BeforeLoad()
    {
        // The canvas lies over others, so it must not take the touches meant for them.
        _tapEffectContainer ??= World.Add(new RectNode("tap_effect_container")
            .With(new Zarvo.Engine.Canvas { Order = (int)rna.OutGame.Priority.TapEffect, Scaling = CanvasScale.Expand, TakesTouches = false }));
        return (_prefab = Api.LoadRequest<Node>(kPrefabPath, ResourceErrorAction.Title, null)) != null;
    }

    protected override bool WaitLoading() => _prefab!.load_finish;

    protected override bool AfterLoad()
    {
        for (var i = 0; i < kPoolCount; i++)
        {
            if (_prefab!.CreateInstance() is not { } ring) return UiLog.Fail("get instance failed.");
            ring.SetParent(_tapEffectContainer, keepWorld: false);
            _tapAnimators.Add(ring.Get<Animator>());
        }
        return true;
    }

    protected override void Process()
    {
        var touches = Touches.All;
        for (var i = 0; i < touches.Count; i++)
            if (touches[i] is { Phase: TouchPhase.Began, IsEmulated: false }) Play(touches[i].Position);
    }

    protected override void Term()
    {
        Api.BehaviourDestroy(_tapEffectContainer);
        Api.DisposeInstance(_prefab);
        _tapAnimators.Clear();
        _tapEffectContainer = null;
        _prefab = null;
    }

    void Play(Vec2 position)
    {
        var ring = _tapAnimators[_num];
        _num = (_num + 1) % kPoolCount;
        ring.Node.WorldPosition = position;
        ring.Node.Angles = new(0, 0, Random.Shared.NextSingle() * 360);
        ring.Play("play", 0, 0);
    }
}
