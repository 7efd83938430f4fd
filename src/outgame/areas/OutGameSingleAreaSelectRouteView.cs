using System.Collections;
using com.outgame.gui;
using Zarvo.Engine;

namespace view.outgame.single.areaselect.route;

/// <summary>The dotted route that leads to an area on the world map.</summary>
public sealed class OutGameSingleAreaSelectRouteView : Behaviour
{
    const float kSecondsBetweenDots = 0.1f;

    public Animator _dot_template = null!;

    readonly List<UIAnimationPlayer> _dots = [];
    COMOutGameSingleAreaSelectLineParams? _route_params;
    Node? _dot_container;

    public void SetParams(COMOutGameSingleAreaSelectLineParams route_params, Node dot_container)
    {
        _route_params = route_params;
        _dot_container = dot_container;
    }

    public void InstantiateDots()
    {
        if (_route_params == null) return;
        foreach (var position in CalculateDotPositions(_route_params.Positions, _route_params.DotInterval))
        {
            var dot = _dot_template.Copy(_dot_container);
            var player = new UIAnimationPlayer();
            dot.Node.Position = position;
            dot.Node.Active = true;
            if (player.Initialize(dot)) _dots.Add(player);
        }
    }

    /// <summary>Points at equal distances along a line, also across its corners. The end of the line never gets one.</summary>
    public static List<Vec3> CalculateDotPositions(Vec3[] points, float interval)
    {
        List<Vec3> dots = [];
        if (interval < 0.0001f) return dots;
        var distance = 0f;
        for (var i = 1; i < points.Length; i++)
        {
            var way = points[i] - points[i - 1];
            for (; distance < way.Length; distance += interval) dots.Add(points[i - 1] + way.Normalized * distance);
            distance -= way.Length;
        }
        return dots;
    }

    public void InitLocked(bool isLocked)
    {
        if (isLocked) return;
        foreach (var dot in _dots) dot.GetAnimationPlayer()!.Play("ui_wait");
    }

    /// <summary>Lights the dots one after the other.</summary>
    public void PlayOpenAnimation(Action? onCompleted) => Run(LightDots(onCompleted));

    protected override void OnDestroyed()
    {
        foreach (var dot in _dots) dot.Shutdown();
        _dots.Clear();
    }

    IEnumerator LightDots(Action? onCompleted)
    {
        foreach (var dot in _dots)
        {
            dot.PlayIn();
            yield return Wait.Seconds(kSecondsBetweenDots);
        }
        onCompleted?.Invoke();
    }
}
