using com.outgame.battle.common;
using Zarvo.Engine;

namespace act.outgame.battle;

/// <summary>
/// The battle screens' view of two players, one above the other, each with a stadium, camera, light and layer of their own. After
/// a battle the winner's half grows.
/// </summary>
public sealed class Common3D : Act
{
    public const string RootName = "ActOutGameBattleCommon3D", UpperName = "ViewportUpper", LowerName = "ViewportLower";
    public const string UpperCameraName = "CameraUpper", LowerCameraName = "CameraLower",
        UpperLightName = "LightUpper", LowerLightName = "LightLower";
    public const string LayerName00 = gpu.Layers.kLayerNameOutGame00, LayerName01 = gpu.Layers.kLayerNameOutGame01;
    /// <summary>Angles in degrees.</summary>
    public const float UpperCameraAngleX = 345, LowerCameraAngleX = 355, CameraFOV = 45;
    /// <summary>
    /// The share of the screen's height that each half has at first, the share that the winner gains, and how many seconds that takes.
    /// </summary>
    public const float ViewPortDefaultRatio = 0.5f, ViewPortMoveRatio = 0.06f, ViewPortMoveTime = 1;

    const int kUpper = 0, kLower = 1;

    Node? root_;
    Half[] halves_ = [];
    float screen_height_, view_port_timer_;

    /// <param name="Viewport">The parent of what stands in this half.</param>
    sealed record Half(Node Viewport, Camera Camera, Light Light, Stadium Stadium);

    /// <summary>0 when the upper player has won, 1 for the lower, −1 for nobody. Set it before the first update.</summary>
    public int win { get; set; } = -1;
    /// <summary>Starts the growth of the winner's half; cleared at its end.</summary>
    public bool set_view_port_move { get; set; }

    /// <summary>
    /// Called with the height of the border between the halves, in pixels from the bottom, and the progress of its move, from 0 to 1.
    /// </summary>
    public Action<float, float>? on_change_view_port_ { get; set; }
    public Action? on_change_view_port_finish_ { get; set; }
    public Action? on_sponsor_board_exit_appearance_ { get; set; }

    /// <summary>Whether both stadiums are loaded.</summary>
    public bool is_loaded => IsInitializedAct() && Array.TrueForAll(halves_, half => half.Stadium.condition == Conditions.Process);

    /// <summary>Puts a node and all below it on a layer; false for a missing node or layer.</summary>
    public static bool SetLayer(Node? obj, int set_layer)
    {
        if (!obj.Exists() || set_layer < 0) return false;
        obj.SetLayer(set_layer, all: true);
        return true;
    }

    public static bool SetLayer00(Node? obj) => SetLayer(obj, Layers.Find(LayerName00));
    public static bool SetLayer01(Node? obj) => SetLayer(obj, Layers.Find(LayerName01));

    /// <summary>Switches the loser's light off.</summary>
    public bool SetLoseLight()
    {
        if (HasWinner) halves_[1 - win].Light.Enabled = false;
        return HasWinner;
    }

    // These play in the winner's stadium, and return false without a winner.
    public bool PlayConfetti() => HasWinner && halves_[win].Stadium.PlayConfetti();
    public bool PlayFlash(bool paly) => HasWinner && halves_[win].Stadium.PlayFlash(paly);
    public bool PlaySponsorBoaed() => HasWinner && halves_[win].Stadium.PlaySponsorBoaed();

    protected override bool BeforeLoad()
    {
        var upper = Layers.Find(LayerName00);
        var lower = Layers.Find(LayerName01);
        if (upper < 0 || lower < 0) return false;
        foreach (var camera in World.Cameras) camera.LayerMask &= ~(1 << upper | 1 << lower);
        root_ = World.Add(new Node(RootName));
        halves_ =
        [
            CreateHalf(UpperName, UpperCameraName, UpperLightName, upper, UpperCameraAngleX),
            CreateHalf(LowerName, LowerCameraName, LowerLightName, lower, LowerCameraAngleX),
        ];
        SetViewport(ViewPortDefaultRatio);
        screen_height_ = Screen.Height;
        return true;
    }

    protected override bool LoadRequest()
    {
        if (!HasWinner) return true;
        var winner = halves_[win].Stadium;
        winner.type_win = true;
        winner.led_type = Stadium.LEDType.Win;
        halves_[1 - win].Stadium.led_type = Stadium.LEDType.Lose;
        winner.on_sponsor_board_exit_appearance_ = () => on_sponsor_board_exit_appearance_?.Invoke();
        return true;
    }

    protected override void Process()
    {
        foreach (var half in halves_) half.Stadium.UpdateCOM();
        if (set_view_port_move && HasWinner) UpdateViewport();
    }

    protected override void Term()
    {
        foreach (var half in halves_) half.Stadium.Shutdown();
        root_?.Destroy();
        on_change_view_port_ = null;
        on_change_view_port_finish_ = null;
        on_sponsor_board_exit_appearance_ = null;
        root_ = null;
        halves_ = [];
    }

    bool HasWinner => win is kUpper or kLower && halves_.Length > 0;

    Half CreateHalf(string name, string camera_name, string light_name, int layer, float angle)
    {
        Node viewport = new(name) { Layer = layer };
        var half = new Half(viewport, new() { Background = Colour.Black, FieldOfView = CameraFOV, LayerMask = 1 << layer },
            new() { LayerMask = 1 << layer }, new() { parent = viewport, layer = layer });
        root_!.WithChildren(
            half.Viewport,
            new Node(camera_name) { Layer = layer, Position = new(0, 0.5f, 6), Angles = new(angle, 180, 0) }.With(half.Camera),
            new Node(light_name) { Layer = layer, Angles = new(10, 180, 0) }.With(half.Light));
        return half;
    }

    void SetViewport(float upper_ratio)
    {
        halves_[kUpper].Camera.Viewport = new(0, 1 - upper_ratio, 1, upper_ratio);
        halves_[kLower].Camera.Viewport = new(0, 0, 1, 1 - upper_ratio);
    }

    void UpdateViewport()
    {
        view_port_timer_ += Time.Step;
        if (view_port_timer_ > ViewPortMoveTime)
        {
            view_port_timer_ = ViewPortMoveTime;
            set_view_port_move = false;
        }
        var progress = view_port_timer_ / ViewPortMoveTime;
        var rate = progress * ViewPortMoveRatio;
        var upper_ratio = ViewPortDefaultRatio + (win == kUpper ? rate : -rate);
        SetViewport(upper_ratio);
        halves_[win].Camera.FieldOfView = CameraFOV * (1 + rate);
        halves_[1 - win].Camera.FieldOfView = CameraFOV * (1 - rate);
        on_change_view_port_?.Invoke(screen_height_ * (1 - upper_ratio), progress);
        if (!set_view_port_move) on_change_view_port_finish_?.Invoke();
    }
}
