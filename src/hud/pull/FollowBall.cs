using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>Keeps its rectangle over a thing on the course. Its parent fills the screen.</summary>
public sealed class FollowBall : Behaviour
{
    Node? _ball;
    Camera? _camera;

    public void SetRenderBall(Node? ball) => _ball = ball;
    public void SetCamera(Camera? camera) => _camera = camera;

    /// <summary>Puts the rectangle on a point of the screen.</summary>
    public void MoveTo(Vec2 point)
    {
        // Not through the camera: the canvas catches up with that only when it is drawn.
        if (Node.Parent is not RectNode { Area: var screen }) return;
        Vec3 place = screen.Min + screen.Size * point / new Vec2(Screen.Width, Screen.Height);
        if (place != Node.Position) Node.Position = place;
    }

    // Late, when the ball and the camera have moved.
    protected override void LateStep()
    {
        if (_ball.Exists() && _camera.Exists()) MoveTo(_camera.WorldToScreen(_ball.WorldPosition).Xy);
    }
}
