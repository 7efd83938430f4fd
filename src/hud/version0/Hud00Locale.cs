/*
 * Ties each part of the HUD that has a place per screen layout to its component, by the name of
 * its node and the name of that place.
 */
namespace com.tessarunvald.ui.game.hud00;

/// <summary>The parts of version 0 that move when the screen turns.</summary>
public sealed class Locale : hud.Locale
{
    /// <summary>
    /// The chain ends at the first part that fails, leaving those after it without a place. Stamina
    /// alone uses an id without the 00.
    /// </summary>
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
