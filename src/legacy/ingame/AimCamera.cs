using Directions = hid.touch.GestureSwipe.Directions;

namespace com.ingame.camera;

/// <summary>
/// The older aiming camera, which orbits a point. It moves no camera itself but reports where one should stand. Turns, moves and zooms
/// run one at a time in the late update; one that is asked for while another runs is dropped.
/// </summary>
public sealed class Aim : Component
{
    const float kQuarterTurn = 1.57f, kMoveSeconds = 0.1f, kRadiansPerPixel = 0.01f;
    /// <summary>The camera always looks down by at least this much of its direction.</summary>
    const float kHighestLook = -0.1f;
    const double kDistancePerPinch = -13;

    rna.ingame.database.GamePlay? database_gameplay_;
    // Moves write the goal; publishing makes it the active one.
    Camera active_, target_;
    kx.gameplay.Phase? phase_;
    Vector3 start_direction_, rotation_axis_, start_target_, target_position_;
    double rotation_, distance_, calc_time_, play_time_, target_min_distance_, target_max_distance_;
    bool operate_;

    /// <summary>The position and the direction, after every change and once a frame.</summary>
    public event Action<Vector3, Vector3>? UpdateTransformEvent;
    public event Action? CompletedPlayTargetPositionEvent;
    /// <summary>The player's operation begins with a PlayOperate… call, and ends with the next turn or move that ends.</summary>
    public event Action? StartOperateEvent, EndOperateEvent;

    struct Camera
    {
        public Vector3 position, target, direction;
        public double target_to_camera_distance;
    }

    public Vector3 position => active_.position;
    public Vector3 target => active_.target;
    public Vector3 direction => active_.direction;
    public double target_to_camera_distance => active_.target_to_camera_distance;

    /// <summary>Points horizontally to the right of the view. The steeper the view, the shorter it is.</summary>
    Vector3 Side
    {
        get
        {
            Vector3.Cross(Vector3.up, direction, out var side);
            return side;
        }
    }

    public bool Init(rna.ingame.database.GamePlay? database_gameplay)
    {
        database_gameplay_ = database_gameplay ?? database_gameplay_;
        return database_gameplay != null;
    }

    /// <summary>Looks down on a point diagonally, with the zoom range of a portrait screen.</summary>
    public void SetDefaultCamera(Vector3 target_position, double distance)
    {
        SetDisplayOrientation(ScreenOrientation.Portrait);
        target_ = new() { target = target_position, target_to_camera_distance = distance };
        Vector3.Normalize(new(1, -1, -1), out target_.direction);
        DoCallUpdateTransform();
    }

    /// <summary>Changes the zoom range and keeps the zoom's share of it.</summary>
    public void SetDisplayOrientation(ScreenOrientation orientation)
    {
        Morsk.Assert(database_gameplay_ != null, "not initialized");
        var table = database_gameplay_;
        var ratio = GetTargetToCameraRatio();
        (target_min_distance_, target_max_distance_) = orientation == ScreenOrientation.Portrait
            ? (table.portrait_display_of_camera_min_distance, table.portrait_display_of_camera_max_distance)
            : (table.landscape_display_of_camera_min_distance, table.landscape_display_of_camera_max_distance);
        // The goal too, or a move that is under way would bring the old distance back.
        active_.target_to_camera_distance = target_.target_to_camera_distance = Scalar.Linear(target_min_distance_, target_max_distance_, ratio);
        PlayPinch(0);
    }

    /// <summary>The distance within its range, from 0 for the least to 1 for the greatest; 0 for a range without length.</summary>
    public double GetTargetToCameraRatio() => target_max_distance_ == target_min_distance_
        ? 0
        : (target_to_camera_distance - target_min_distance_) / (target_max_distance_ - target_min_distance_);

    /// <summary>Turns the view within 0.1 s. During a turn, it starts that turn anew from where it is.</summary>
    public void PlayRotation(double radians, Vector3 axis)
    {
        start_direction_ = direction;
        rotation_axis_ = axis;
        rotation_ = radians;
        calc_time_ = 0;
        RequestPhase(RotationPhase);
    }

    /// <summary>A quarter turn for left and right; nothing for up and down.</summary>
    public void PlaySwipe(Directions swipe)
    {
        if (swipe is Directions.Left or Directions.Right) PlayRotation(swipe == Directions.Right ? kQuarterTurn : -kQuarterTurn, Vector3.up);
    }

    public void PlayOperateSwipe(Directions swipe)
    {
        PlaySwipe(swipe);
        StartOperate();
    }

    /// <summary>Turns and tilts at once, by a drag in pixels.</summary>
    public void PlayScreenRotation(Vector2 screen)
    {
        var turned = Rotate(direction, Vector3.up, screen.x * kRadiansPerPixel);
        // Straight down there is no side to tilt about.
        if (Side.Length() >= Scalar.kEpsilon) turned = Rotate(turned, Side, screen.y * -kRadiansPerPixel);
        Vector3.Normalize(turned with { y = Math.Min(turned.y, kHighestLook) }, out target_.direction);
        DoCallUpdateTransform();
    }

    /// <summary>Moves the point that the camera looks at.</summary>
    /// <param name="horizontal_offset">To the right of the view.</param>
    /// <param name="play_time">Seconds.</param>
    public void PlayTargetPosition(Vector3 target, double horizontal_offset, double play_time)
    {
        start_target_ = this.target;
        target_position_ = target + Side * horizontal_offset;
        calc_time_ = 0;
        play_time_ = play_time;
        RequestPhase(TargetPositionPhase);
    }

    public void PlayTargetToranslation(Vector3 translate) => PlayTargetPosition(target + translate, 0, kMoveSeconds);

    public void PlayOperateTargetToranslation(Vector3 translate)
    {
        PlayTargetToranslation(translate);
        StartOperate();
    }

    public void PlayPinch(double delta_scale)
    {
        if (RequestPhase(DeltaDistancePhase)) distance_ = delta_scale * kDistancePerPinch;
    }

    public void PlayAbsDistance(double distance)
    {
        if (RequestPhase(AbsDistancePhase)) distance_ = distance;
    }

    protected override bool AfterLoad()
    {
        Morsk.Assert(phase_ == null, "Do already initialized");
        phase_ = new();
        SetDefaultCamera(Vector3.zero, 0);
        return true;
    }

    protected override void LateProcess()
    {
        calc_time_ += Time.Step;
        phase_?.Process();
        DoCallUpdateTransform();
    }

    protected override void Term()
    {
        phase_ = null;
        database_gameplay_ = null;
        UpdateTransformEvent = null;
        CompletedPlayTargetPositionEvent = null;
    }

    static Vector3 Rotate(Vector3 vector, Vector3 axis, double radians)
    {
        Matrix44.RotateAxis(axis, radians, out var turn);
        Matrix44.Apply(turn, vector, out var turned);
        return turned;
    }

    bool RequestPhase(kx.gameplay.Phase.PhaseCallback phase)
    {
        if (phase_?.IsPhase(null) != true) return false;
        phase_.RequestPhase(phase);
        return true;
    }

    void RotationPhase()
    {
        target_.direction = Rotate(start_direction_, rotation_axis_, rotation_ * Math.Min(calc_time_ / kMoveSeconds, 1));
        DoCallUpdateTransform();
        if (calc_time_ < kMoveSeconds) return;
        phase_?.RequestPhase(null);
        EndOperate();
    }

    void TargetPositionPhase()
    {
        var progress = play_time_ > 0 ? Math.Min(calc_time_ / play_time_, 1) : 1;
        Vector3.Lerp(start_target_, target_position_, progress, out target_.target);
        DoCallUpdateTransform();
        if (progress < 1) return;
        phase_?.RequestPhase(null);
        CompletedPlayTargetPositionEvent?.Invoke();
        EndOperate();
    }

    void DeltaDistancePhase() => Zoom(target_to_camera_distance + distance_);
    void AbsDistancePhase() => Zoom(distance_);

    void Zoom(double distance)
    {
        Scalar.Clamp(target_min_distance_, target_max_distance_, ref distance);
        target_.target_to_camera_distance = distance;
        phase_?.RequestPhase(null);
        DoCallUpdateTransform();
    }

    void StartOperate()
    {
        if (operate_) return;
        operate_ = true;
        StartOperateEvent?.Invoke();
    }

    void EndOperate()
    {
        if (!operate_) return;
        operate_ = false;
        EndOperateEvent?.Invoke();
    }

    void DoCallUpdateTransform()
    {
        target_.position = target_.target - target_.direction * target_.target_to_camera_distance;
        active_ = target_;
        UpdateTransformEvent?.Invoke(position, direction);
    }
}
