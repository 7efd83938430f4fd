using kx.frontend.gui;
using kx.resource;
using Zarvo.Engine;

namespace view.common;

/// <summary>Loads a list of canvas templates and drives the canvases by their index. Subclasses call the Internal… steps from their hooks.</summary>
public class CanvasView : com.Component
{
    readonly List<Instance<Node>> template_list_ = [];
    readonly List<RootCanvasBase> canvas_list_ = [];
    IReadOnlyList<string> template_name_list_ = [];

    public bool SetTemplateNameList(IReadOnlyList<string>? list)
    {
        if (list is not { Count: > 0 }) return false;
        template_name_list_ = list;
        return true;
    }

    public bool CheckCanvasNum(int num) => GetCanvas(num) != null;
    public RootCanvasBase? GetCanvas(int num) => canvas_list_.ElementAtOrDefault(num);

    // Each is false without that canvas.
    public bool SetCanvasVisible(bool visible, int num) => With(num, canvas => canvas.SetVisible(visible));
    public bool SetCanvasUIInOut(bool ui_in, int num) => With(num, canvas => canvas.GetAnimator(0)?.Trigger(ui_in ? "ui_in" : "ui_out"));

    /// <summary>Triggers "button_on" or "button_off" on every animator of the canvas but its first.</summary>
    public bool SetCanvasUIButtonValid(bool valid, int num) => With(num, canvas =>
    {
        for (var i = 1; i < canvas.animators_num; i++) canvas.GetAnimator(i)!.Trigger(valid ? "button_on" : "button_off");
    });

    public bool AddCanvasButtonClickEvent(string button_name, Action? callback, int num, string sound_name = "") =>
        GetCanvas(num)?.AddButtonClickEvent(button_name, callback, sound_name) ?? false;

    /// <summary>Lets a widget take touches only nearer than a radius to its pivot, in its own units.</summary>
    public bool SetCanvasUICircleCollision(RootCanvasBase.UIType type, string name, float radius, int num)
    {
        if (GetCanvas(num)?.GetGameObject(type, name) is not RectNode rect) return false;
        rect.Add<CanvasRaycastFilterBase>().is_raycast_ = (screen, camera) =>
            rect.ScreenToLocal(screen, camera, out var local) && Vec2.Dot(local, local) < radius * radius;
        return true;
    }

    /// <summary>False without names, and when they have been requested already.</summary>
    protected bool InternalLoadRequest()
    {
        if (template_list_.Count > 0) return false;
        foreach (var name in template_name_list_)
        {
            if (Api.LoadRequest<Node>(name, ResourceErrorAction.Title, null) is not { } template) return false;
            template_list_.Add(template);
        }
        return template_list_.Count > 0;
    }

    protected bool InternalWaitLoading() => template_list_.Count > 0 && template_list_.TrueForAll(template => template.load_finish);

    protected void InternalCreateInstance(bool visible)
    {
        foreach (var instance in template_list_.Select(template => template.GetInstance()))
        {
            if (!instance.TryGet<RootCanvasBase>(out var canvas)) canvas = instance.Add<RootCanvasBase>();
            if (!visible) canvas.SetVisible(false);
            canvas.normal_state_name = "ui_normal";
            canvas_list_.Add(canvas);
        }
    }

    protected override void Term()
    {
        canvas_list_.Clear();
        foreach (var template in template_list_) Api.DisposeInstance(template);
        template_list_.Clear();
    }

    bool With(int num, Action<RootCanvasBase> action)
    {
        if (GetCanvas(num) is not { } canvas) return false;
        action(canvas);
        return true;
    }
}
