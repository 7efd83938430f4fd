/*
 * Shows an animated pointer that follows one node of the level. A notification looks the node up
 * by gimmick id in the obstacle or target renderer, and PointAt gives it to _follow and plays the
 * entrance. Opening a hint plays the exit and returns the state to Wait. Since PointAt acts only
 * in Wait, notifications that come while the state is Playing are dropped.
 */
using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>The tutorial's pointer: it stays over an obstacle or a target until the player has opened its hint.</summary>
public sealed class SupportGadgetsFingerInduction : HudCOM
{
    readonly resource.Set<int> _resources = new();
    readonly Animator _animator = new();
    Node? _instance;
    FollowBall _follow = null!;
    States _state;

    public enum Animations { Initialize, In, Out }
    public enum States { Wait, Playing }

    public void NotifyInductionObstacle(int gimmickId) =>
        PointAt(Ready<renderer.level.ObstacleRender>(COMs.RendererLevelObstacle)?.GetSceneObject(gimmickId, out var node) == true ? node : null);

    public void NotifyInductionTarget(int gimmickId) =>
        PointAt(Ready<renderer.level.TargetRender>(COMs.RendererLevelTarget)?.GetSceneObject(gimmickId, out var node) == true ? node : null);

    public void NotifyOpenedGimmickHint()
    {
        // Out is played only from Playing, so a hint opened while no pointer was asked for starts
        // no exit animation.
        if (_state == States.Playing) PlayAnimation(Animations.Out);
        _state = States.Wait;
    }

    public void PlayAnimation(Animations animation) => _animator.Play((int)animation);

    public override bool InitialState()
    {
        _state = States.Wait;
        return true;
    }

    protected override bool SetupPhase() =>
        AddLoad(_resources, () => Request<int, Node>(_resources, 0, "ui/tessarunvald/hud/induction")) && AddSetup(CreatePointer);

    protected override void Shutdown()
    {
        _animator.Terminate();
        _instance?.Destroy();
        _resources.Term();
    }

    bool CreatePointer()
    {
        // Key 0 must match the request in SetupPhase. A missing node or behaviour makes this step
        // return false.
        if (!Instantiate<int, Node>(_resources, 0, out _instance) || !Find(_instance, "", out Zarvo.Engine.Animator animator) ||
            !Find(_instance, "pull", out _follow)) return false;
        hud.ScaleFactor.Attach(_instance, game_camera, gpu.Layers.game);
        _follow.SetCamera(game_camera);
        return _animator.Initialize(animator) && _animator.AddAnimation((int)Animations.Initialize, "induction", "initialize") &&
            _animator.AddAnimation((int)Animations.In, "induction", "ui_in") && _animator.AddAnimation((int)Animations.Out, "induction", "ui_out");
    }

    void PointAt(Node? gimmick)
    {
        // _follow is null until CreatePointer has run, so a call that comes before the setup is
        // done must end here.
        if (!IsInitialized() || _state != States.Wait) return;
        _state = States.Playing;
        if (gimmick == null) return;
        _follow.SetRenderBall(gimmick);
        PlayAnimation(Animations.In);
    }
}
