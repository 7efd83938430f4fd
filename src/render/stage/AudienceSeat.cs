/*
 * Creates a stand model for the outer tiles of the grid that its child BackgroundLocator computes,
 * and answers queries about them by tile index. CreateSeatModelsPhase waits for the shared
 * materials and fills _seats through CreateSeat, which picks model, motif, place and turn from the
 * tile's type. Afterwards ClearForegroundPhase shrinks or regrows the stands as the camera moves.
 * Audience reads the finished seats through the GetSeat methods.
 */
using kx.core.math;
using Zarvo.Engine;
using Model = kx.lowlevelrender.Model;
using TileTypes = com.tessarunvald.renderer.game.BackgroundLocator.TileTypes;

namespace com.tessarunvald.renderer.game;

/// <summary>
/// Puts a stand on every tile of the ring around the course, turned towards it. One that stands just before the camera, with its back
/// to it, goes under: it would fill the foot of the picture, where the HUD's buttons are.
/// </summary>
public sealed class AudienceSeat : AssetRender<AudienceSeat.Resources>
{
    public const float kSeatSize = BackgroundLocator.kTileSize, kHalfSeatSize = BackgroundLocator.kHalfTileSize;

    /// <summary>How close before the camera a stand is in the way.</summary>
    const float kForeground = 34;
    const float kSinkTime = 0.25f;

    public enum Childs { BackgroundLocator, Max }
    public enum Resources { StraightSeat, CornerSeat, Max }

    /// <param name="model">Null on the tiles inside the ring.</param>
    readonly record struct Seat(TileTypes type, Model? model);

    BackgroundLocator? _locator;
    /// <summary>The seats by tile index.</summary>
    Seat[] _seats = [];

    public bool GetSeatCount(out int seatCount)
    {
        // The count is written even when the answer is false; before the seats are created it is
        // 0.
        seatCount = _seats.Length;
        return IsInitialized();
    }

    public bool GetSeatModel(int seatIndex, out Model? model)
    {
        model = _seats.ElementAtOrDefault(seatIndex).model;
        // The unsigned cast rejects negative indexes with the same comparison: -1 becomes
        // 4294967295. Outside the range the model is null.
        return (uint)seatIndex < (uint)_seats.Length;
    }

    public bool GetSeatType(int seatIndex, out TileTypes seatType)
    {
        seatType = _seats.ElementAtOrDefault(seatIndex).type;
        return (uint)seatIndex < (uint)_seats.Length;
    }

    public bool GetSeatFanDegrees(TileTypes type, out float degrees)
    {
        degrees = 0;
        // The length check comes first because seats exist only while _locator is set; Shutdown
        // clears both, and the query then answers false.
        return _seats.Length > 0 && _locator!.GetTileFanDegrees(type, out degrees);
    }

    public bool GetSeatOffsetDegrees(TileTypes type, out float degrees)
    {
        degrees = 0;
        return _seats.Length > 0 && _locator!.GetTileOffsetDegrees(type, out degrees);
    }

    protected override bool IsDecoration() => true;
    protected override int GetCapacityChild() => (int)Childs.Max;
    protected override bool AddChildPhase() => (_locator = AddChild<BackgroundLocator>((int)Childs.BackgroundLocator)) != null;
    protected override bool SetupPhase() => AddLoadPhases() && AddInitializePhases(CreateSeatModelsPhase)
        && AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, ClearForegroundPhase);

    protected override bool RequestResources() =>
        Load<Node>(Resources.StraightSeat, "model/tessarunvald/audience/straight")
        && Load<Node>(Resources.CornerSeat, "model/tessarunvald/audience/corner");

    protected override void Shutdown()
    {
        foreach (var seat in _seats) seat.model?.DisposeModel();
        _seats = [];
        _locator = null;
        base.Shutdown();
    }

    bool CreateSeatModelsPhase(double time_step, out bool completed)
    {
        completed = !SharedMaterial.IsLoading;
        if (!completed) return true;
        if (SharedMaterial.Get(render.Materials.GimmickNonLight) is not { } geometry) return false;
        _locator!.GetTileCount(out var count);
        // Inside tiles get an entry too, with a null model, so that a position in _seats equals
        // the locator's tile index.
        _seats = [.. Enumerable.Range(0, count).Select(index => CreateSeat(index, geometry))];
        return true;
    }

    bool ClearForegroundPhase(double time_step, out bool completed)
    {
        completed = true;
        if (game_camera is not { Node.WorldPosition: var eye }) return true;
        _locator!.GetLevelCenter(out var center);
        foreach (var (_, model) in _seats)
        {
            if (model?.model is not { } stand) continue;
            var place = stand.Position;
            // Both vectors are levelled to the stand's height, so the camera's height affects
            // neither distance nor direction.
            var to_eye = eye - place with { Y = eye.Y };
            var inwards = center - place with { Y = center.Y };
            // A negative dot product means that the camera is on the side away from the centre.
            // With the centre at z 0, a stand at z -30 and the eye at z -50, the product is -20 *
            // 30 = -600 and the distance 20 is below 34, so the stand sinks.
            var is_in_the_way = Vec3.Dot(to_eye, inwards) < 0 && to_eye.Length < kForeground;
            // The current scale is the animation's state. A full change takes 0.25 seconds, so a
            // step of 0.05 moves it by 0.2, and the clamp ends it at 0 or 1.
            var size = Math.Clamp(stand.Scale.Y + (float)time_step / kSinkTime * (is_in_the_way ? -1 : 1), 0, 1);
            stand.Scale = Vec3.One * size;
            stand.Active = size > 0;
        }
        return true;
    }

    Seat CreateSeat(int index, Zarvo.Engine.Material geometry)
    {
        _locator!.GetTileType(index, out var type);
        // A model that cannot be created is treated like an inside tile: the entry stays, without
        // a stand, and the phase goes on.
        if (type == TileTypes.Unknown || CreateModel(type == TileTypes.Corner ? Resources.CornerSeat : Resources.StraightSeat, root) is not { } model)
            return new(type, null);
        model.SetMaterial(geometry);
        MotifLook.Select(model.model!, gameplay_parameter.level.motif.GetValue());
        _locator.GetWorldTilePosition(index, out var position);
        model.model!.Position = position;
        model.model.Angles = new(0, type == TileTypes.Corner ? CornerYaw(index) : StraightYaw(index), 0);
        return new(type, model);
    }

    float StraightYaw(int index)
    {
        _locator!.GetTilePoint(index, out var x, out var z);
        _locator.GetDepthSize(out var depth);
        // Corners have been sorted out by the caller, so a tile that passes the first three tests
        // lies on the last column.
        return z == 0 ? 0 : x == 0 ? 90 : z == depth - 1 ? 180 : -90;
    }

    /// <summary>The turn of a corner stand, in degrees. Its model looks along the diagonal between +x and +z.</summary>
    float CornerYaw(int index)
    {
        _locator!.GetLocalTileCenterPosition(out var center);
        _locator.GetLocalTilePosition(index, out var position);
        var degrees = double.RadiansToDegrees(simulation.Math.DirectionToRadians((center - position).Normalized));
        // Snaps to steps of 45 degrees, since the centre of an oblong grid is not exactly on a
        // corner's diagonal: 63.4 rounds to 45 and gives a yaw of 0.
        return (float)Scalar.Round(degrees / 45) * 45 - 45;
    }
}
