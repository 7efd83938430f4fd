namespace com.tessarunvald.ui.game.hud01;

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
