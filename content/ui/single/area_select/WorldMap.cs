using com.outgame.single.areaselect;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The positions on the world map: the areas with their routes, and the scenery between them. Y points up the screen.</summary>
static class WorldMap
{
    const string SceneryFolder = "single_area/scenery";
    const float DotInterval = 28;

    // Area 4 is an extra area that is not on the map. Area 5 stands alone on the map of events.
    static readonly Dictionary<int, Site> sites = new()
    {
        [1] = new(new(0, 0), IslandLook.Sunny, "palm", "hoop", "flowers", Route: (new(-190, -460), new(-250, -340), new(-170, -250))),
        [2] = new(new(148, 410), IslandLook.Harbour, "clock_tower", "gear", null, Route: (new(204, -100), new(290, -50), new(258, 132))),
        [3] = new(new(296, 820), IslandLook.Snow, "peaks", "pine", "pine", Route: (new(352, 310), new(438, 360), new(406, 542))),
        [4] = new(new(-420, 60), IslandLook.Night, "palm", "hoop", "star", Route: (new(-190, -80), new(-250, -90), new(-270, -50))),
        [5] = new(new(0, 0), IslandLook.Meadow, "windmill", "flowers", "flowers", Route: (new(190, -460), new(250, -340), new(170, -250))),
    };

    [Template("ui/single/area/area_1", 1), Template("ui/single/area/area_2", 2), Template("ui/single/area/area_3", 3)]
    [Template("ui/single/area/area_4", 4), Template("ui/single/area/area_5", 5)]
    public static Node MakeArea(int id)
    {
        var site = sites[id];
        var wake = new Polyline { Width = 20, Colour = Colour.White.WithAlpha(0.06f), TakesTouches = false };
        var route = new COMOutGameSingleAreaSelectLineParams { Positions = Curve(site.Route), DotInterval = DotInterval, _line_renderer = wake };
        var looks = new SingleAreaParams
        {
            SpriteAreaIcon = site.Look.Sprite, SpriteUpperLeftObject = Art.Drawing(site.Landmark), SpriteUpperRightObject = Art.Drawing("flag"),
            SpriteLowerLeftObject = Art.Drawing(site.Front), SpriteLowerRightObject = site.Right == null ? null : Art.Drawing(site.Right),
            AreaEffectPaddingTop = 64,
        };
        return Area("").With(looks)
            .WithChildren(Area("line").With(wake, route), Area(SingleAreaParams.PositionNodeName, x: site.Place.X, y: site.Place.Y));
    }

    [Template(ViewLoader.IslandParametersTemplateName)]
    public static Node SceneryNames() => new Node().With(new COMOutGameSingleAreaSelectMapParams
    {
        IslandResourceDirectoryPath = SceneryFolder,
        IslandResourceFileNames = ["waves", "islands"], EventIslandResourceFileNames = ["waves", "event"],
    });

    // The waves are wide enough for a screen in landscape when the map is zoomed out to half its size.
    [Template(SceneryFolder + "/waves")]
    public static Node Waves()
    {
        var random = new Random(1);
        return Area("").WithChildren([..
            from row in Enumerable.Range(-7, 19)
            from column in Enumerable.Range(-8, 17)
            let x = column * 270 + row % 2 * 135 + random.Next(-70, 70)
            select Drawing("", "wave", random.Next(40, 64)).Shifted(x, random.Next(70) - row * 170)]);
    }

    [Template(SceneryFolder + "/islands")]
    public static Node Islands() => Area("").WithChildren(
        Islet(-200, 190), Islet(390, -230), Islet(-560, 560), Islet(820, 330), Islet(60, 1000),
        Boat(170, -420), Boat(-50, 600), Boat(-620, -60), Boat(560, 420),
        Rocks(-260, -40), Rocks(-280, 560), Rocks(540, 1000), Rocks(400, 40), Rocks(740, -120),
        Clouds(new(-130, 400), new(360, -80), new(-150, -130), new(-560, 200), new(720, 500)));

    [Template(SceneryFolder + "/event")]
    public static Node EventSea() => Area("").WithChildren(
        Islet(-200, 230), Islet(620, -80), Boat(200, 230), Boat(-210, -320), Boat(-600, 60), Rocks(-60, 300),
        Clouds(new(230, 90), new(-240, -130), new(-520, 200), new(500, 240)));

    static RectNode Islet(float x, float y) => Area("", x: x, y: y).WithChildren(
        Picture("", IslandLook.Beach.Sprite, 150, 65).Shifted(down: 10), Drawing("", "palm", 70).Shifted(4, -39));

    static RectNode Boat(float x, float y) => Drawing("", "sailboat", 92).Shifted(x, -y).Idles(Idle.Bob);
    static RectNode Rocks(float x, float y) => Drawing("", "rocks", 96).Shifted(x, -y);

    static RectNode Clouds(params Vec2[] places) =>
        Area("cloud").WithChildren([.. places.Select((place, i) => Drawing("", "cloud", 170 - i % 3 * 24).Shifted(place.X, -place.Y))]);

    /// <summary>The points of a curve that starts in the direction of the bend, and arrives from there.</summary>
    static Vec3[] Curve((Vec2 From, Vec2 Bend, Vec2 To) route) =>
    [
        .. from step in Enumerable.Range(0, 17)
           let t = step / 16f
           select (Vec3)Vec2.Lerp(Vec2.Lerp(route.From, route.Bend, t), Vec2.Lerp(route.Bend, route.To, t), t),
    ];

    /// <summary>An area: its island, the drawings at the back, the front and the right of it, and the route that leads there.</summary>
    sealed record Site(Vec2 Place, IslandLook Look, string Landmark, string Front, string? Right, (Vec2 From, Vec2 Bend, Vec2 To) Route);
}
