using com.applicationtext;
using Zarvo.Engine;

namespace com.fade;

/// <summary>The widgets of the loading screen with tips.</summary>
public class COMFadeFadeWithTipsView : Behaviour
{
    public required Image BannerImage { get; set; }
    public required Button LeftButton { get; set; }
    public required Button RightButton { get; set; }
    public required ApplicationText Title { get; set; }
    public required ApplicationText Desc { get; set; }
}
