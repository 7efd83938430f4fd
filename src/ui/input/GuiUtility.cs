using com.gui;
using Zarvo.Engine;

namespace kx.frontend.gui;

/// <summary>Wires and fills widgets by the names of their nodes, and answers small questions of geometry.</summary>
public static class GuiUtility
{
    public const string SelectSound = "sound/se/common/se_select";

    const float kQuietAlpha = 0.55f;

    public enum AnchorPresets
    {
        TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, BottomLeft, BottomCenter, BottomRight,
        TopStretch, MiddleStretch, BottomStretch, LeftStretch, CenterStretch, RightStretch, FullStretch, Max,
    }

    static readonly (float MinX, float MinY, float MaxX, float MaxY)[] anchors =
    [
        (0, 1, 0, 1), (0.5f, 1, 0.5f, 1), (1, 1, 1, 1), (0, 0.5f, 0, 0.5f), (0.5f, 0.5f, 0.5f, 0.5f), (1, 0.5f, 1, 0.5f),
        (0, 0, 0, 0), (0.5f, 0, 0.5f, 0), (1, 0, 1, 0),
        (0, 1, 1, 1), (0, 0.5f, 1, 0.5f), (0, 0, 1, 0), (0, 0, 0, 1), (0.5f, 0, 0.5f, 1), (1, 0, 1, 1), (0, 0, 1, 1),
    ];

    /// <param name="sound_name">Not played: tap sounds come from the button's <see cref="com.hud.ButtonAttribute"/>.</param>
    public static void AddButtonClickEvent(Button? button, Action? on_click, string sound_name = SelectSound)
    {
        if (IsGiven(button, "Button") && IsGiven(on_click, "Callback")) button.Clicked += on_click;
    }

    /// <summary>Plays the sound when the function returns true. Beware: a lambda whose expression is a bool chooses this form.</summary>
    public static void AddButtonClickEvent(Button? button, Func<bool>? on_click, string sound_name)
    {
        if (!IsGiven(button, "Button") || !IsGiven(on_click, "Callback")) return;
        button.Clicked += () =>
        {
            if (!on_click()) return;
            kernel.Global.soundmanager?.SE.Play(sound_name);
        };
    }

    /// <summary>Makes a button look as if it had nothing to do. It still answers a tap.</summary>
    public static void ShowQuiet(Button button, bool isQuiet)
    {
        if (!button.TryGet<WidgetGroup>(out var group)) group = button.Node.Add(new WidgetGroup());
        group.Alpha = isQuiet ? kQuietAlpha : 1;
    }

    public static void AddToggleValueChangedEvent(Toggle? toggle, Action<bool>? on_value_changed)
    {
        if (!IsGiven(toggle, "Toggle") || !IsGiven(on_value_changed, "Callback")) return;
        toggle.Changed += value =>
        {
            kernel.Sound.NotifyFocus();
            on_value_changed(value);
        };
    }

    /// <summary>Wires the buttons whose names are keys of the table, and returns all buttons below the root.</summary>
    public static Button[]? AddButtonClickEvents(Node? root, IReadOnlyDictionary<string, Action>? action_table)
    {
        if (!IsGiven(root, "root") || !IsGiven(action_table, "action_table")) return null;
        return [.. ApplyByName<Button, Action>(root, action_table, (button, action) => AddButtonClickEvent(button, action))];
    }

    public static void RemoveButtonClickEvents(IEnumerable<Button?>? buttons)
    {
        if (!IsGiven(buttons, "Buttons")) return;
        foreach (var button in buttons) RemoveButtonClickEvent(button);
    }

    public static void RemoveButtonClickEvent(Button? button)
    {
        if (IsGiven(button, "Button")) button.RemoveListeners();
    }

    public static void SetTexts(Node? root, IReadOnlyDictionary<string, string>? text_table)
    {
        if (IsGiven(root, "root") && IsGiven(text_table, "text_table"))
            ApplyByName<Text, string>(root, text_table, (text, content) => text.Content = content);
    }

    /// <summary>The first T on a node of this name, inactive ones included. A missing one is logged.</summary>
    public static T? GetComponentInChildren<T>(Node? root, string? object_name) where T : class
    {
        if (!IsGiven(root, "root")) return null;
        if (string.IsNullOrEmpty(object_name)) UiLog.Fatal("object_name is null or empty.");
        else if (root.TryFindAny<T>(object_name, out var found)) return found;
        else UiLog.Fatal($"{typeof(T).Name} not found : {object_name} (in {root.Name})");
        return null;
    }

    public static bool SetAnchorPresets(RectNode? rt, AnchorPresets preset)
    {
        if (rt == null || (uint)preset >= anchors.Length) return false;
        var (minX, minY, maxX, maxY) = anchors[(int)preset];
        rt.AnchorMin = new(minX, minY);
        rt.AnchorMax = new(maxX, maxY);
        return true;
    }

    /// <summary>Lets the image take touches only within a radius around its pivot, in its own units.</summary>
    public static bool SetCircleCollision(Image? image, float radius)
    {
        if (image?.Node is not RectNode rect) return false;
        if (!rect.TryGet<CanvasRaycastFilterBase>(out var filter)) filter = rect.Add<CanvasRaycastFilterBase>();
        filter.is_raycast_ = (screen, camera) => !IsCircleOver(rect, screen, radius, camera);
        return true;
    }

    /// <summary>Whether a point of the screen lies outside the circle around the pivot.</summary>
    public static bool IsCircleOver(RectNode? rt, Vec2 screen, float radius, Camera? camera) =>
        rt != null && (!rt.ScreenToLocal(screen, camera, out var local) || Vec2.Dot(local, local) > radius * radius);

    public static bool ScreenToWorldXZPlanePoint(Camera? camera, Vec2 screen, float world_y, out Vec3 point)
    {
        point = Vec3.Zero;
        if (camera == null) return false;
        var ray = camera.RayThrough(screen);
        if (!new Plane(Vec3.Up, new Vec3(0, world_y, 0)).Hit(ray, out var distance)) return false;
        point = ray.At(distance);
        return true;
    }

    static List<TWidget> ApplyByName<TWidget, TValue>(Node root, IReadOnlyDictionary<string, TValue> table, Action<TWidget, TValue> apply)
        where TWidget : Behaviour
    {
        var widgets = root.All<TWidget>();
        foreach (var widget in widgets)
            if (table.TryGetValue(widget.Node.Name, out var value)) apply(widget, value);
        foreach (var name in table.Keys.Except(widgets.Select(widget => widget.Node.Name)))
            UiLog.Fatal($"{typeof(TWidget).Name} component not found : {name} (in {root.Name})");
        return widgets;
    }

    static bool IsGiven([NotNullWhen(true)] object? value, string name)
    {
        if (value == null) UiLog.Fatal($"{name} is null.");
        return value != null;
    }
}
