using kx.resource;
using Zarvo.Engine;

namespace com.tutorial;

/// <summary>A barrier over the whole screen that swallows every touch, or all but those on one button.</summary>
public class RectangleFilter : kx.gameplay.com.Component
{
    const string kPath = "ui/filter/filter", kImageName = "image_filter";

    Instance<Canvas>? _template;
    Image? _image_filter;
    COMTutorialFilter? _filter;

    /// <summary>Called when the button in the hole is clicked.</summary>
    public Action? ClickFilteringObjectCallback { get; set; }

    public bool IsBlocking => _image_filter?.Enabled == true;

    /// <summary>Swallows every touch.</summary>
    public bool FilteringScreen()
    {
        _filter?.Clear();
        return SetEnabled(true);
    }

    public bool DetachFilter()
    {
        _filter?.Clear();
        return SetEnabled(false);
    }

    /// <summary>Lets only one button be pressed. It is looked up at the first touch, so its screen may still be loading.</summary>
    /// <param name="filtering_objectname">The path of the button below the canvas.</param>
    public bool FilteringWithCanvas(string? filtering_canvasname, string? filtering_objectname) =>
        _filter != null && _filter.RequestFilterForObject(filtering_canvasname, filtering_objectname) && SetEnabled(true);

    /// <summary>False before the barrier has loaded.</summary>
    public bool SetEnabled(bool enabled)
    {
        _image_filter?.Enabled = enabled;
        return _image_filter != null;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, LoadPhase) && AddPhase(PhaseCategories.Initialize, InstancePhase);

    protected override void Finish()
    {
        _filter?.Clear();
        Api.DisposeInstance(_template);
        _template = null;
        _image_filter = null;
        _filter = null;
        ClickFilteringObjectCallback = null;
    }

    bool LoadPhase(float time_step, out bool completed)
    {
        _template ??= Api.LoadRequest<Canvas>(kPath, ResourceErrorAction.Title, null);
        completed = _template is { load_finish: true };
        return _template != null && !(completed && _template.load_failed);
    }

    bool InstancePhase(float time_step, out bool completed)
    {
        var canvas = _template!.GetInstance();
        canvas.Order = (int)hud.Orders.RectangleFilter;
        completed = canvas.Node.TryFindAny(kImageName, out _image_filter) && _image_filter.TryGet(out _filter);
        if (!completed) kx.Log.Error(dna.LogChannel.kCOM, $"not found {kImageName} transform");
        _filter?.ClickFilteringObjectCallback = () => ClickFilteringObjectCallback?.Invoke();
        return completed && DetachFilter();
    }
}
