using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud00;

// Where version 0 keeps what both versions of the HUD share.

/// <summary>The templates of version 0.</summary>
public sealed class Body : hud.Body
{
    // Slices and hearts stay templates: their widgets copy them.
    static readonly (Resources id, string name, Bodies? body)[] kTemplates =
    [
        (Resources.Gauge, "gauge", Bodies.Gauge), (Resources.Body, "hud_game00", Bodies.Body),
        (Resources.LocaleLandscape, "locale_landscape", Bodies.LocaleLandscape), (Resources.LocalePortrait, "locale_portrait", Bodies.LocalePortrait),
        (Resources.PieceBig, "piece_big", null), (Resources.PieceSmall, "piece_small", null), (Resources.Stamina, "stamina", null),
        (Resources.IconFly, "icon_fly", Bodies.IconFly), (Resources.IconGrounder, "icon_goro", Bodies.IconGrounder),
        (Resources.IconShoot, "icon_shot", Bodies.IconShoot),
    ];

    protected override bool OnRequestResourceLoad() => Array.TrueForAll(kTemplates, row => AddResource(row.id, row.name));

    protected override bool OnRequestCreateBodyInstance() =>
        Array.TrueForAll(kTemplates, row => row.body is not { } body || CreateBodyInstance(row.id, hud_camera, gpu.Layers.ui, body));
}

/// <summary>The parts of version 0 that move when the screen turns.</summary>
public sealed class Locale : hud.Locale
{
    protected override bool OnInitializeLocaleObjects() =>
        InitializeLocaleObject(COMs.UIGameHUD00Ability, "ability_button_root", "ability_button_root_locale", Components.Ability) &&
        InitializeLocaleObject(COMs.UIGameHUD00Camera, "camera", "camera_locale", Components.Camera) &&
        InitializeLocaleObject(COMs.UIGameHUD00Gauge, "gauge", "gauge_locale", Components.Gauge) &&
        InitializeLocaleObject(COMs.UIGameHUD00Handle, "handle", "handle_locale", Components.Handle) &&
        InitializeLocaleObject(COMs.UIGameHUD00Item, "item", "item_locale", Components.Item) &&
        InitializeLocaleObject(COMs.UIGameHUD00Pause, "pause_button", "pause_btn_locale", Components.Pause) &&
        InitializeLocaleObject(COMs.UIGameHUDStamina, "stamina_bar", "stamina_bar_locale", Components.Stamina) &&
        InitializeLocaleObject(COMs.UIGameHUD00Target, "target_bar", "target_bar_locale", Components.Target) &&
        InitializeLocaleObject(COMs.UIGameHUD00Wind, "wind", "wind_locale", Components.Wind);
}

/// <summary>The points of version 0, inside the target bar.</summary>
public sealed class Score : hud.Score
{
    protected override bool GetNumberObject(out Node number_object) =>
        Find("target_bar/target_bar_root/pt_bar/header_pt_base_number", out number_object);
}

/// <summary>The hearts of version 0, in a bar of their own.</summary>
public sealed class Stamina : hud.Stamina
{
    protected override bool GetStaminaBarRoot(out RectNode bar_root) => Find("stamina_bar/stamina_bar_root", out bar_root);
}

/// <summary>Names the two kinds of shot of version 0; it has no part in a game.</summary>
public sealed class Shoot : COM
{
    public enum Modes { Fly, Grounder }

    public void NotifyStartAiming() { }
    public bool SetShootModes(Modes mode) => IsInitialized();

    protected override bool SetupPhase() => true;
}
