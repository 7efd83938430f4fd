/*
 * Holds the widgets FadeWithTips finds once its canvas has loaded, and refills for each tip.
 */
using com.applicationtext;
using Zarvo.Engine;

namespace com.fade;

/// <summary>The widgets of the loading screen with tips.</summary>
public class COMFadeFadeWithTipsView : Behaviour
{
    /// <summary>
    /// Its sprite stays null until the tip's picture loads.
    /// </summary>
    public Image BannerImage { get; set; } = null!;
    public Button LeftButton { get; set; } = null!;
    public Button RightButton { get; set; } = null!;
    public ApplicationText Title { get; set; } = null!;
    public ApplicationText Desc { get; set; } = null!;
}
