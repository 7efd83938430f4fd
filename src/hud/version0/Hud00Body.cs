/*
 * Keeps the templates in one table and walks it twice, first to request each resource by name,
 * then to create the instances that the other widgets search.
 */
namespace com.tessarunvald.ui.game.hud00;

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

    /// <summary>
    /// Stops at the first row that is refused, and returns false.
    /// </summary>
    protected override bool OnRequestResourceLoad() => Array.TrueForAll(kTemplates, row => AddResource(row.id, row.name));

    /// <summary>
    /// A row whose body is null counts as done, so piece_small is loaded but gets no instance here.
    /// </summary>
    protected override bool OnRequestCreateBodyInstance() =>
        Array.TrueForAll(kTemplates, row => row.body is not { } body || CreateBodyInstance(row.id, hud_camera, gpu.Layers.ui, body));
}
