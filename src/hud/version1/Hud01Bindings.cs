using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud01;

// Where version 1 keeps what both versions of the HUD share.

/// <summary>The templates of version 1. The pull is drawn by the game's camera, among the things on the course.</summary>
public sealed class Body : hud.Body
{
    protected override bool OnRequestResourceLoad() =>
        AddResource(Resources.Body, "hud_game01") && AddResource(Resources.Pull, "hud_pull") &&
        AddResource(Resources.LocaleLandscape, "locale_landscape01") && AddResource(Resources.LocalePortrait, "locale_portrait01") &&
        AddResource(Resources.Stamina, "stamina01");

    protected override bool OnRequestCreateBodyInstance() =>
        CreateBodyInstance(Resources.Body, hud_camera, gpu.Layers.ui, Bodies.Body) &&
        CreateBodyInstance(Resources.Pull, game_camera, gpu.Layers.game, Bodies.Pull) &&
        CreateBodyInstance(Resources.LocaleLandscape, hud_camera, gpu.Layers.ui, Bodies.LocaleLandscape) &&
        CreateBodyInstance(Resources.LocalePortrait, hud_camera, gpu.Layers.ui, Bodies.LocalePortrait);
}

/// <summary>The parts of version 1 that move when the screen turns.</summary>
public sealed class Locale : hud.Locale
{
    protected override bool OnInitializeLocaleObjects() =>
        InitializeLocaleObject(COMs.UIGameHUD00Ability, "ability_button_root", "ability_button_root_locale", Components.Ability) &&
        InitializeLocaleObject(COMs.UIGameHUD00Item, "item", "item_locale", Components.Item) &&
        InitializeLocaleObject(COMs.UIGameHUD00Pause, "pause_button", "pause_btn_locale", Components.Pause) &&
        InitializeLocaleObject(COMs.UIGameHUD00Target, "target_bar", "target_bar_locale", Components.Target) &&
        InitializeLocaleObject(COMs.UIGameHUD00Wind, "wind", "wind_locale", Components.Wind) &&
        InitializeLocaleObject(COMs.UIGameHUD01Spin, "spin", "spin_locale", Components.Spin) &&
        InitializeLocaleObject(COMs.UIGameHUDStroke, "shotcount", "shotcount_locale", Components.Stroke) &&
        InitializeLocaleObject(COMs.UIGameHUD01SelectAbilities, "select_abilities", "select_abilities_locale", Components.SelectAbilities) &&
        InitializeLocaleObject(COMs.UIGameHUDScore, "pt_bar", "pt_bar_locale", Components.Score);
}

/// <summary>The points of version 1, in a bar of their own.</summary>
public sealed class Score : hud.Score
{
    protected override bool GetNumberObject(out Node number_object) => Find("pt_bar/pt_bar_root/header_pt_base_number", out number_object);
}

/// <summary>The hearts of version 1, inside the stroke counter.</summary>
public sealed class Stamina : hud.Stamina
{
    protected override bool GetStaminaBarRoot(out RectNode bar_root) => Find("shotcount/shotcount_root", out bar_root);
}
