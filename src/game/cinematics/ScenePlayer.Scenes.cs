using kx.core.math;
using rna.ingame.database.rule;
using Zarvo.Engine;
using Model = kx.lowlevelrender.Model;
using Sight = com.tessarunvald.game.Sight;

namespace com.tessarunvald.renderer.scene;

// Where each scene is placed and what takes part in it. A scene that cannot start answers false and reports no end.
public sealed partial class Player
{
    /// <summary>The node of a scene whose children mark what the camera should see.</summary>
    public const string kInViewName = "in_view";

    /// <summary>The node of the opening that is shown only where a lost ball ends the game.</summary>
    public const string kLostBallNoticeName = "lost_ball_notice";

    const string kStartPointName = "start_point";
    /// <summary>Degrees between the directions in which a scene is tried.</summary>
    const int kViewStep = 15;
    /// <summary>How much worse land before the scene is than an obstacle, which can be hidden.</summary>
    const int kLandInView = 3;
    /// <summary>Degrees by which the opening may be turned to show the character.</summary>
    const int kMostOpeningTurn = 75;
    /// <summary>Degrees by which the view may turn to show a player who has lost.</summary>
    const int kMostGameoverTurn = 60;

    static readonly Quaternion kDefaultOrientation = Quaternion.Look(-Vec3.Right);

    Vec3 start_point_, aim_point_, active_ball_point_;
    /// <summary>For each tee, the degrees by which an entrance there is turned.</summary>
    float[]? opening_turns_;

    public bool PlayGameStart()
    {
        if (IsInitialized()) opening_turns_ ??= Array.ConvertAll(Tees, tee => FindOpenTurn(Scenes.FirstAppearCharacter, tee, kMostOpeningTurn));
        if (RootOf(Scenes.GameStart) is { } opening && opening.TryFindAny<Node>(kLostBallNoticeName, out var notice))
            notice.Active = gameplay_parameter.rna_rule?.game_rule.HasFlag(GameRules.GameoverByOB) == true;
        return PlayAtStartPoint(Scenes.GameStart);
    }

    public bool PlayFirstAppearForCharacter() => PlayAtStartPoint(Scenes.FirstAppearCharacter);

    public bool PlayAim() => IsInitialized() && camera_player_.DetachPlayers() && PlayScene(Scenes.Aim, aim_point_, kDefaultOrientation);
    public bool PlayShoot() => IsInitialized() && camera_player_.DetachPlayers() && PlayScene(Scenes.Shoot, active_ball_point_, kDefaultOrientation);

    /// <summary>
    /// Takes the camera from a scene that holds it, since the player may give up while the cup appears, and holds it until the game is left or reset.
    /// </summary>
    public bool PlayGameover()
    {
        if (Balls is not { } balls || !balls.GetGameoverPositionForActive(out var position)) return false;
        ReleaseHeldCamera();
        // The cup's appearance is called off: its end would give the camera back to the aim.
        game_appear_cup_!.InitialState();
        var point = position.ToEngine();
        var heading = (float)Scalar.Degrees(simulation.Math.DirectionToRadians((camera_!.Node.Forward with { Y = 0 }).Normalized));
        var turn = FindOpenTurn(Scenes.Gameover, point, kMostGameoverTurn, heading);
        undetach_camera_player_ = PlayScene(Scenes.Gameover, point, Turned(turn));
        // The character turns round to the player. The ball may have come to rest in any position.
        if (balls.GetActiveBallIndex(out var index) && render_ball_!.GetRenderBall(index, out var render))
            render?.model?.model?.WorldRotation = Quaternion.About(Vec3.Up, turn + 180);
        return undetach_camera_player_;
    }

    /// <summary>Holds the camera after its end, until <see cref="NotifyCompletedAppearedCup"/>.</summary>
    public bool PlayAppearCup()
    {
        if (!IsInitialized() || !game_appear_cup_!.GetAppearCupPosition(out Vector3 position) || FacingCamera is not { } orientation) return false;
        undetach_camera_player_ = true;
        return PlayScene(Scenes.AppearCup, position.ToEngine(), orientation);
    }

    /// <summary>Plays the hole-in-one or the plain cup-in. The camera stays on its last pose until the game is left or reset.</summary>
    public bool PlayCupIn()
    {
        if (Balls is not { } balls || !balls.IsHoleInOneForActiveUser(out var hole_in_one) || !render_game_cup_!.GetCupPosition(out var cup))
            return false;
        var scene = hole_in_one ? Scenes.HoleInOne : Scenes.CupIn;
        var turn = FindOpenTurn(scene, cup.ToEngine(), most: 180);
        // What still stands before the cup goes: nobody will play there any more.
        foreach (var (eye, mark) in RootOf(scene) is { } stage ? LinesOfSight(stage) : []) obstacles_?.HideBetween(eye, mark);
        if (!PlayScene(scene, cup.ToEngine(), Turned(turn), attach_ball: true)) return false;
        undetach_camera_player_ = true;
        return true;
    }

    /// <summary>Holds the camera until <see cref="NotifyCompletedTargetIntroductionMessage"/>. If it cannot start, it ends at once.</summary>
    public void NotifyRequestTargetIntroduction(int targetIndex)
    {
        if (IsInitialized())
        {
            var position = Vec3.Zero;
            if (coms.TryGet<simulation.Target>(COMs.SimulationTarget, out var targets) && targets.GetTargetTilePointIndex(targetIndex, out var tile))
                targets.GetPosition(tile, out position);
            undetach_camera_player_ = true;
            if (PlayScene(Scenes.TargetIntroduction, position, FacingCamera ?? Quaternion.Identity)) return;
        }
        DoCompletedTargetIntroductionEvent();
    }

    public bool InitStartPoint(Vec3 point) => Store(point, out start_point_);
    public bool SetAimWithActive(Vec3 point) => Store(point, out aim_point_);
    public bool SetBallPointWithActive(Vec3 point) => Store(point, out active_ball_point_);
    public bool GetAimForActive(out Vec3 point) => Store(aim_point_, out point);
    public bool GetBallPointForActive(out Vec3 point) => Store(active_ball_point_, out point);

    public bool SetAimTranslation(Vec3 translation) => RootOf(Scenes.Aim) is { } node && Move(node, node.Position + translation);
    public bool SetShootPosition(Vec3 position) => RootOf(Scenes.Shoot) is { } node && Move(node, position);

    simulation.Ball? Balls => IsInitialized() && coms.TryGet<simulation.Ball>(COMs.SimulationBall, out var balls) ? balls : null;

    /// <summary>The upright orientation that faces the camera; null when that looks straight up or down.</summary>
    Quaternion? FacingCamera =>
        camera_ != null && -(camera_.Node.Forward with { Y = 0 }) is { Length: >= 1e-4f } forward ? Quaternion.Look(forward) : null;

    Node? RootOf(Scenes scene) => scene_players_[(int)scene]?.asms[0].root;

    static Quaternion Turned(float degrees) => Quaternion.About(Vec3.Up, degrees) * kDefaultOrientation;

    /// <summary>
    /// Degrees from the default orientation to the one nearest to the wanted one in which the least land and the fewest obstacles hide the
    /// scene. The scene is left there, in its first pose.
    /// </summary>
    float FindOpenTurn(Scenes scene, Vec3 point, int most, float wanted = 0)
    {
        if (RootOf(scene) is not { } stage) return wanted;
        stage.Position = point;
        var open = wanted;
        var fewest = int.MaxValue;
        foreach (var turn in Enumerable.Range(-most / kViewStep, 2 * most / kViewStep + 1).OrderBy(int.Abs).Select(step => wanted + step * kViewStep))
        {
            stage.Rotation = Turned(turn);
            var hidden = LinesOfSight(stage).Sum(line => Sight.IsLandBetween(coms, line.Eye, line.Mark) ? kLandInView
                : Sight.IsObstacleBetween(coms, line.Eye, line.Mark) ? 1 : 0);
            if (hidden < fewest)
            {
                open = turn;
                fewest = hidden;
            }
            if (fewest == 0) break;
        }
        stage.Rotation = Turned(open);
        return open;
    }

    static IEnumerable<(Vec3 Eye, Vec3 Mark)> LinesOfSight(Node stage)
    {
        var eye = stage.FindAny<Node>(asm.Defines.GetGimmickCameraNodeName()).WorldPosition;
        return stage.FindAny<Node>(kInViewName).Children.Select(mark => (eye, mark.WorldPosition));
    }

    level.ObstacleRender? obstacles_ => coms.TryGet<level.ObstacleRender>(COMs.RendererLevelObstacle, out var obstacles) ? obstacles : null;

    static bool Store(Vec3 point, out Vec3 stored)
    {
        stored = point;
        return true;
    }

    static bool Move(Node node, Vec3 position)
    {
        node.Position = position;
        return true;
    }

    bool PlayAtStartPoint(Scenes scene)
    {
        if (!IsInitialized() || !render_level_target_render_!.GetStartPointModel(out var model)) return false;
        var tees = Tees;
        // Where there are too few, the last users share one.
        var tee = Math.Min(ActiveBall, tees.Length - 1);
        return PlayScene(scene, tees[tee], Turned(opening_turns_?[tee] ?? 0), model, kNoneInterpolationTime);
    }

    Vec3[] Tees => gameplay_parameter.level.start_points is { Length: > 0 } tees ? Array.ConvertAll(tees, tee => tee.ToEngine()) : [start_point_];

    /// <summary>Before the first turn, the ball of whoever begins.</summary>
    int ActiveBall => Balls?.GetActiveBallIndex(out var found) == true && (uint)found < (uint)gameplay_parameter.user.user_count ? found
        : Math.Max(0, Array.IndexOf(gameplay_parameter.user.orders ?? [], 0));

    bool PlayScene(
        Scenes scene, Vec3 point, Quaternion orientation, Model? start_point = null, float blend = kInterpolationTime, bool attach_ball = false)
    {
        FinishActiveScene();
        if (!render_ball_!.IsInitialized() || scene_players_[(int)scene] is not { } player) return false;
        if (start_point != null)
        {
            player.parameter!.models?.Remove(kStartPointName);
            player.AttachModel(kStartPointName, start_point);
        }
        if (!asmmanager_!.PlayASM(player) || !camera_player_.AttachPlayer(player, blend)) return false;
        CastBalls(player, attach_ball);
        Place(player.asms[0], point, orientation);
        if (!player.asms[0].GetPlayTimeLength(out calc_time_)) return false;
        calc_active_scene_ = scene;
        return true;
    }

    /// <summary>A scene is about its first character, so the active ball changes places with ball 0.</summary>
    void CastBalls(asm.Player player, bool attach)
    {
        if (Balls is not { } balls) return;
        var count = gameplay_parameter.user.user_count;
        var active = ActiveBall;
        for (var role = 0; role < count; role++)
        {
            var index = role == 0 ? active : role == active ? 0 : role;
            if (!render_ball_!.GetRenderBall(index, out var render) || render == null) continue;
            player.BindCharacter(role, render);
            if (!attach || !player.AttachCharacter(role, render.model)) continue;
            render_ball_.ReleaseToScene(index);
            if (balls.GetRadius(index, out var radius)) player.SetCharacterRadius(role, (float)radius);
        }
    }
}
