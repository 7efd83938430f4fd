using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>Keeps its rectangle over a thing on the course.</summary>
public sealed class FollowBall : Behaviour
{
    Node? _ball;
    Camera? _camera;

    public void SetRenderBall(Node? ball) => _ball = ball;
    public void SetCamera(Camera? camera) => _camera = camera;

    /// <summary>Puts the rectangle on a point of the screen.</summary>
    public void MoveTo(Vec2 point)
    {
        if (!_camera.Exists() || Node.Parent is not RectNode parent) return;
        // The canvas follows the camera only when it is laid out.
        Canvas.LayoutNow();
        if (parent.ScreenToLocal(point, _camera, out var local)) Node.Position = local;
    }

    // Late, when the ball and the camera have moved.
    protected override void LateStep()
    {
        if (_ball.Exists() && _camera.Exists()) MoveTo(_camera.WorldToScreen(_ball.WorldPosition).Xy);
    }
}
