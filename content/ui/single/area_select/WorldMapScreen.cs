/*
 * Builds the scene template of the world map, with the sea at the back, then the map, the haze,
 * and the title and button in front. The containers for islands, areas and clouds are made empty,
 * and one hidden marker from AreaMarker serves as the template for areas.
 * OutGameSingleAreaSelectView is attached last, because it takes the animator and the canvas from
 * the finished root.
 */
using com.outgame.single.areaselect;
using view.outgame.single.areaselect;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The canvas of the world map: the sea, the empty layers that code fills, the title and the event button.</summary>
static class WorldMapScreen
{
    /// <summary>
    /// Used with opposite signs at the top and the bottom, so the viewport moves down without
    /// changing its height.
    /// </summary>
    const float Lowered = 112;

    [Template(ViewLoader.SceneTemplateName)]
    public static Node Make()
    {
        // Lower than the screen, so that the selected area leaves room for the next one below the title.
        var viewport = Stretch("rect_transform_map_viewport").Inset(0, Lowered, 0, -Lowered).WithChildren(
            Area("rect_transform_map_content").WithChildren(Area("rect_transform_island_container"), Area("rect_transform_area_container")),
            Area("rect_transform_cloud_container"));
        // Cuts the map off at the edges of the viewport, since its content can be larger.
        viewport.Clips = true;
        // Later children are drawn over earlier ones, so the haze must come after the viewport and
        // before the title.
        var root = ScreenRoot(
            Stretch("").With(IgnoreTouches(new Image { Sprite = Sea })),
            viewport,
            HeaderHaze(),
            AreaMarker.Make("rect_transform_area_template").Enters(Entrance.None).Hidden(),
            Pennant("title", TypeSingle.e_AreaIslands, 252).TextNamed("TextTitle"),
            BlankButton("button_toggle_event", Tone.White, 196, 88, 24,
                Sticker("", "confetti", Palette.Attention, 48).AtLeft(16), Label("TextButtonToggleEvent", "", Heavy(26), 120).AtRight(10))
                .WithChildren(Badge("EventNotificationRoot").Floating()).AtTopRight(24, 104));
        return root.WithView(new OutGameSingleAreaSelectView { _animator = root.Get<Animator>(), _canvas = root.Get<Canvas>() });
    }

    // Fades the map out behind the header.
    static RectNode HeaderHaze()
    {
        // Raising the lower anchor to the top edge turns the full stretch into a strip, 212 units
        // high.
        var haze = Stretch("").With(IgnoreTouches(new Image { Sprite = Haze }));
        haze.AnchorMin = new(0, 1);
        haze.OffsetMin = new(0, -212);
        return haze;
    }

    /// <summary>
    /// Opaque for the first nine tenths: of 212 units about 191 hide the map, and the last 21 fade
    /// out.
    /// </summary>
    static Sprite Haze => Shapes.Draw("""
        <linearGradient id="haze" x2="0" y2="1">
          <stop offset=".9" stop-color="#47C7ED"/><stop offset="1" stop-color="#44C4EB" stop-opacity="0"/>
        </linearGradient>
        <rect width="64" height="64" fill="url(#haze)"/>
        """, 64, 64);

    static Sprite Sea => Shapes.Draw("""
        <linearGradient id="sea" x2="0" y2="1"><stop stop-color="#4ACBEF"/><stop offset="1" stop-color="#1690CF"/></linearGradient>
        <rect width="64" height="64" fill="url(#sea)"/>
        """, 64, 64);
}
