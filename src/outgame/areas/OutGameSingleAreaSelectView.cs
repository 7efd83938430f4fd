using com.applicationtext;
using com.gui;
using com.outgame.gui;
using kx.frontend.gui;
using Zarvo.Engine;

namespace view.outgame.single.areaselect;

public enum RectTransforms { IslandContainer, AreaContainer, CloudContainer, AreaTemplate, MapContent, MapViewport }

/// <summary>The canvas of the world map, with its title, its event button and the layers that the map is built in.</summary>
public sealed class OutGameSingleAreaSelectView : Behaviour
{
    const float kPlaneDistance = 10, kCloudSpread = 1.3f, kCloudDrift = 0.4f;

    public Animator _animator = null!;
    public Canvas _canvas = null!;
    public RectNode? _rect_transform_island_container, _rect_transform_area_container, _rect_transform_cloud_container;
    public RectNode? _rect_transform_area_template, _rect_transform_map_content, _rect_transform_map_viewport;
    public Button _button_toggle_event = null!;
    public ApplicationText TextButtonToggleEvent = null!, TextTitle = null!;
    public Node EventNotificationRoot = null!;

    readonly UIAnimationPlayer _ui_animation_player = new();
    Vec2 _map_position_offset;

    public RectNode? Get(RectTransforms key)
    {
        var rect = key switch
        {
            RectTransforms.IslandContainer => _rect_transform_island_container,
            RectTransforms.AreaContainer => _rect_transform_area_container,
            RectTransforms.CloudContainer => _rect_transform_cloud_container,
            RectTransforms.AreaTemplate => _rect_transform_area_template,
            RectTransforms.MapContent => _rect_transform_map_content,
            RectTransforms.MapViewport => _rect_transform_map_viewport,
            _ => null,
        };
        if (rect == null) UiLog.Fatal("RectTransform not found : " + key);
        return rect;
    }

    public void SetVisible(bool visible) => _canvas.Enabled = visible;
    public void PlayIn(Action? onCompleted) => _ui_animation_player.PlayIn(onCompleted);
    public void PlayOut(Action? onCompleted) => _ui_animation_player.PlayOut(onCompleted);
    public void AddOnPointerDownEventToggleButton(Action action) => GuiUtility.AddButtonClickEvent(_button_toggle_event, action);

    public void SetRenderModeScreenSpaceCamera(Camera? camera, int sortingOrder)
    {
        _canvas.Mode = CanvasMode.Camera;
        _canvas.Camera = camera;
        _canvas.Distance = kPlaneDistance;
        _canvas.Order = sortingOrder;
    }

    /// <summary>Lifts a group of clouds into the cloud layer and spreads them.</summary>
    public void RegisterCloud(RectNode cloud)
    {
        if (_rect_transform_cloud_container == null) return;
        cloud.SetParent(_rect_transform_cloud_container);
        foreach (var child in cloud.Children) child.Position = child.Position.Xy * kCloudSpread;
    }

    /// <summary>Makes the map just large enough for every area to be brought to the middle of the screen.</summary>
    public void InitializeMapRectangle()
    {
        if (_rect_transform_area_container == null) UiLog.Error($"{RectTransforms.AreaContainer} is null.");
        var areas = _rect_transform_area_container?.All<SingleAreaParams>(activeOnly: true) ?? [];
        var bounds = CalculateAABB(
            [.. areas.Select(area => area.Node.Child(SingleAreaParams.PositionNodeName)).OfType<RectNode>().Select(place => place.Anchored)]);
        SetMapRectangleSize(bounds.Size + _canvas.Reference);
        SetMapPositionOffset(-bounds.Centre);
    }

    public void SetMapRectangleSize(Vec2 size) => _rect_transform_map_content?.Size = size;

    public void SetMapPositionOffset(Vec2 offset)
    {
        _map_position_offset = offset;
        _rect_transform_island_container?.Anchored = offset;
        _rect_transform_cloud_container?.Anchored = offset;
        _rect_transform_area_container?.Anchored = offset;
    }

    protected override void OnCreated()
    {
        if (!_ui_animation_player.Initialize(_animator)) UiLog.Error("Invalid animator.");
        SetVisible(false);
    }

    protected override void Update()
    {
        if (_rect_transform_map_content is { } map) _rect_transform_cloud_container?.Anchored = map.Anchored * kCloudDrift + _map_position_offset;
    }

    protected override void OnDestroyed()
    {
        _button_toggle_event.RemoveListeners();
        _ui_animation_player.Shutdown();
    }

    static Rectangle CalculateAABB(List<Vec2> positions)
    {
        if (positions.Count == 0) return default;
        var min = positions.Aggregate(Vec2.Min);
        return new(min, positions.Aggregate(Vec2.Max) - min);
    }
}
