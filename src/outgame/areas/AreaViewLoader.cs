/*
 * Turns a list of areas into a finished map in steps. BeforeLoad requests the canvas, the island
 * parameters and one object per area; WaitLoading adds the islands once the parameters name them;
 * AfterLoad places the loaded nodes on the canvas and fills SceneView, AreaViews and RouteViews.
 * InitializeArea has to come first, and Term gives the handles back. A failed resource yields no
 * node and is passed over.
 */
using kx.resource;
using view.outgame.single.areaselect;
using view.outgame.single.areaselect.area;
using view.outgame.single.areaselect.route;
using Zarvo.Engine;
using static state.Single;

namespace com.outgame.single.areaselect;

/// <summary>Loads the canvas of the world map, its scenery and one object for each area, and puts them together.</summary>
public class ViewLoader : Component
{
    public const string SceneTemplateName = "ui/single/area_select/area_select";
    public const string IslandParametersTemplateName = "single_area/island_root/island_root";
    public const string AreaNodeNameFormat = "single_area_{0}";

    /// <summary>
    /// _area_resources runs parallel to _area, one entry per area even when its handle is null,
    /// because AfterLoad pairs the two by position.
    /// </summary>
    readonly List<Instance<Node>?> _area_resources = [], _island_resources = [];
    List<SingleAreaInfo>? _area;
    Instance<Node>? _scene_resource, _island_params_resource;
    Camera? _camera;
    bool _is_event, _now_loading_islands;

    /// <summary>Null when the canvas could not be loaded.</summary>
    public OutGameSingleAreaSelectView? SceneView { get; private set; }
    // By area id.
    public Dictionary<int, OutGameSingleAreaSelectAreaView> AreaViews { get; } = [];
    public Dictionary<int, OutGameSingleAreaSelectRouteView> RouteViews { get; } = [];

    public void InitializeArea(List<SingleAreaInfo> areas, bool is_event, Camera? camera)
    {
        _area = areas;
        _is_event = is_event;
        _camera = camera;
    }

    /// <summary>
    /// An empty list counts as initialised; only a list never given, or dropped by Term, makes
    /// BeforeLoad return false.
    /// </summary>
    [MemberNotNullWhen(true, nameof(_area))]
    public bool IsInitializedArea() => _area != null;

    public static IEnumerable<string> GetIslandPaths(COMOutGameSingleAreaSelectMapParams? map, bool is_event)
    {
        if (map == null || !map.IsValid()) return [];
        // Trailing slashes go, so both maps/ and maps give maps/north for the file name north.
        var directory = map.IslandResourceDirectoryPath.TrimEnd('/');
        return (is_event ? map.EventIslandResourceFileNames : map.IslandResourceFileNames).Select(name => $"{directory}/{name}");
    }

    protected override bool BeforeLoad()
    {
        if (!IsInitializedArea()) return false;
        _scene_resource = Load(SceneTemplateName);
        _island_params_resource = Load(IslandParametersTemplateName);
        _area_resources.AddRange(_area.Select(area => Load(area.mSoloArea.resourcePath)));
        return true;
    }

    protected override bool WaitLoading()
    {
        if (!IsFinished(_scene_resource) || !IsFinished(_island_params_resource) || !_area_resources.TrueForAll(IsFinished)) return false;
        // The file names are known only now. The flag makes this request happen once, though
        // WaitLoading runs again until the islands are there; without valid parameters the list
        // stays empty and loading ends.
        if (!_now_loading_islands)
        {
            var map = InstanceOf(_island_params_resource)?.All<COMOutGameSingleAreaSelectMapParams>().FirstOrDefault();
            _island_resources.AddRange(GetIslandPaths(map, _is_event).Select(Load));
            _now_loading_islands = true;
        }
        return _island_resources.TrueForAll(IsFinished);
    }

    protected override bool AfterLoad()
    {
        // Loading counts as done even without a canvas: SceneView stays null and no area is built,
        // which callers have to check.
        if (InstanceOf(_scene_resource) is not { } root || !root.TryGet<OutGameSingleAreaSelectView>(out var view)) return true;
        SceneView = view;
        view.SetRenderModeScreenSpaceCamera(_camera, (int)rna.OutGame.Priority.StartContents);
        if (view.Get(RectTransforms.IslandContainer) is { } islands)
            foreach (var resource in _island_resources)
                if (Place(InstanceOf(resource), islands) is { } island && island.TryFindAny<RectNode>("cloud", out var cloud))
                    view.RegisterCloud(cloud);

        if (view.Get(RectTransforms.AreaContainer) is not { } areas || view.Get(RectTransforms.AreaTemplate) is not { } template) return true;
        foreach (var (area, resource) in _area!.Zip(_area_resources))
            if (Place(InstanceOf(resource), areas) is { } node) BuildArea(area.mSoloArea.soloAreaId, node, template);
        // BuildArea activates each copy itself, so only the template disappears here.
        template.Active = false;
        return true;
    }

    // Each handle takes its copy with it; the canvas goes last, since the others lie on it.
    protected override void Term()
    {
        foreach (var resource in _area_resources.Concat(_island_resources).Append(_island_params_resource).Append(_scene_resource))
            Api.DisposeInstance(resource);
        _area_resources.Clear();
        _island_resources.Clear();
        AreaViews.Clear();
        RouteViews.Clear();
        _area = null;
        _scene_resource = null;
        _island_params_resource = null;
        SceneView = null;
    }

    static Instance<Node>? Load(string path) => Api.LoadRequest<Node>(path, ResourceErrorAction.Title, null);
    /// <summary>
    /// A null handle counts as finished, since waiting for it would never end.
    /// </summary>
    static bool IsFinished(Instance<Node>? resource) => resource?.load_finish ?? true;
    static Node? InstanceOf(Instance<Node>? resource) => resource is { load_failed: false } ? resource.GetInstance() : null;

    static RectNode? Place(Node? node, Node parent)
    {
        // A node that is missing or no RectNode gives null, and the callers then skip it.
        if (node is not RectNode rect) return null;
        rect.SetParent(parent, keepWorld: false);
        rect.Anchored = Vec2.Zero;
        rect.Scale = Vec3.One;
        return rect;
    }

    void BuildArea(int areaId, RectNode area, RectNode template)
    {
        // Without looks or a position node the area gets neither view nor route.
        if (!area.TryGet<SingleAreaParams>(out var looks) || area.Child(SingleAreaParams.PositionNodeName) is not { } position) return;
        var copy = template.Copy(position);
        copy.Name = string.Format(AreaNodeNameFormat, areaId);
        copy.Anchored = Vec2.Zero;
        copy.Active = true;
        if (copy.TryGet<OutGameSingleAreaSelectAreaView>(out var view)) (AreaViews[areaId] = view).SetParams(looks);

        // From here on only the route can be missing: such an area keeps its view, but
        // Controller.InitializeAreaView passes over an id that lacks either.
        if (area.Child("line") is not { } line) return;
        line.Active = true;
        // The first line parameters found are used; further ones are ignored.
        if (copy.TryGet<OutGameSingleAreaSelectRouteView>(out var route) && line.All<COMOutGameSingleAreaSelectLineParams>() is [var points, ..])
            (RouteViews[areaId] = route).SetParams(points, line);
    }
}
