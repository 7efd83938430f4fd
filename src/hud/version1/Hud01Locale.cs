/*
 * Ties each movable part of the HUD to its component, its node and that node's locale counterpart.
 * Both names are spelled out because one can't always be derived from the other: pause_button goes
 * with pause_btn_locale.
 */
namespace com.tessarunvald.ui.game.hud01;

/// <summary>The parts of version 1 that move when the screen turns.</summary>
public sealed class Locale : hud.Locale
{
    /// <summary>
    /// The chain stops at the first part that fails; the parts after it are then not initialized
    /// and the result is false.
    /// </summary>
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
