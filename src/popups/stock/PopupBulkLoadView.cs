using com.applicationtext;
using Zarvo.Engine;

/// <summary>The widgets of the popup that downloads all bundles.</summary>
public class PopupBulkLoadView : Behaviour
{
    public ApplicationText PercentText = null!;
    public Animator Animator = null!;
    public Slider BarSlider = null!;
}
