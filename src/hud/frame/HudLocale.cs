using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud;

/// <summary>Lets the parts of the HUD glide to their places in the portrait or the landscape layout.</summary>
public abstract class Locale : HudCOM
{
    /// <summary>In a replay the bottom row stands this many pixels higher, above the replay's bar.</summary>
    const float kReplayLift = 128;

    readonly LocaleObject?[] _locale_objects = new LocaleObject?[(int)Components.Max];
    readonly Node?[] _display_orientations = new Node?[(int)DisplayOrientations.Max];
    Node? _main;

    public enum Components { Ability, Camera, Gauge, Handle, Item, Pause, Score, SelectAbilities, Spin, Stamina, Stroke, Target, Wind, Max }
    public enum DisplayOrientations { Landscape, Portrait, Max, Default = Portrait }

    /// <summary>Assigns the parts to the placeholders of a layout; false at the first placeholder that the layout lacks.</summary>
    public bool ActivateDisplayOrientation(DisplayOrientations orientation) =>
        _display_orientations[(int)orientation] is { } layout &&
        Array.TrueForAll(_locale_objects, part => part == null || Find<RectNode>(layout, part.parent_name, out part.parent));

    public override bool UpdateScreenRotate(ScreenOrientation prev_orientation, ScreenOrientation now_orientation)
    {
        Activate(now_orientation);
        return true;
    }

    /// <summary>Registers the version's parts with <see cref="InitializeLocaleObject"/>.</summary>
    protected abstract bool OnInitializeLocaleObjects();

    /// <param name="id">The widget that owns the part.</param>
    /// <param name="body_name">The part, a child of the HUD's main object.</param>
    /// <param name="parent_name">Its placeholder, a child of each layout.</param>
    protected bool InitializeLocaleObject(COMs id, string body_name, string parent_name, Components slot) =>
        (_locale_objects[(int)slot] = parent_name != "" && Find(_main, body_name, out RectNode body) ? new(id, body, parent_name) : null) != null;

    protected override bool SetupPhase() =>
        AddWait(FindLayouts) && AddSetup(OnInitializeLocaleObjects) &&
        AddWait(() => Array.TrueForAll(_locale_objects, part => part == null || !coms.TryGet(part.id, out var widget) || widget.IsInitialized())) &&
        AddSetup(() => Activate(Screen.Orientation)) && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => Glide());

    bool FindLayouts()
    {
        if (Ready<Body>(COMs.UIGameHUDBody) is not { } body) return false;
        body.GetBody(Body.Bodies.LocaleLandscape, out _display_orientations[(int)DisplayOrientations.Landscape]);
        body.GetBody(Body.Bodies.LocalePortrait, out _display_orientations[(int)DisplayOrientations.Portrait]);
        return body.GetBody(Body.Bodies.Body, out _main);
    }

    bool Activate(ScreenOrientation orientation) =>
        ActivateDisplayOrientation(orientation == ScreenOrientation.Landscape ? DisplayOrientations.Landscape : DisplayOrientations.Portrait);

    void Glide()
    {
        foreach (var part in _locale_objects)
        {
            if (part?.parent is not { } place) continue;
            Vec2 lift = new(0, IsUnderReplayBar(place.AnchorMax) ? kReplayLift / Screen.Height : 0);
            part.body.AnchorMax = HalfWay(part.body.AnchorMax, place.AnchorMax + lift);
            part.body.AnchorMin = HalfWay(part.body.AnchorMin, place.AnchorMin + lift);
        }

        // Close to its place the part jumps there, so that the canvas comes to rest.
        static Vec2 HalfWay(Vec2 from, Vec2 to) => Vec2.Distance(from, to) < 1e-4f ? to : Vec2.Lerp(from, to, 0.5f);
    }

    /// <summary>Whether a part would lie under the replay's bar, which in landscape does not reach the corners.</summary>
    bool IsUnderReplayBar(Vec2 anchor) =>
        gameplay_parameter.IsReplay() && anchor.Y < 0.5f && (Screen.Orientation == ScreenOrientation.Portrait || anchor.X is > 0 and < 1);

    sealed record LocaleObject(COMs id, RectNode body, string parent_name)
    {
        public RectNode? parent;
    }
}
