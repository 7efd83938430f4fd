using com.applicationtext;
using Zarvo.Engine;

namespace view;

/// <summary>The widgets of the cut-in that presents a reward.</summary>
public class OutGameRewardCutInResultView : Behaviour
{
    public ApplicationText TitleTxt = null!, ShareTxt = null!;
    /// <summary>Its parent is hidden for a character.</summary>
    public Text Count = null!;
    public Button ShareBtn = null!, OKBtn = null!;
    /// <summary>The model stands here.</summary>
    public Node ParentTF = null!;
    /// <summary>Says that the reward waits in the gift box.</summary>
    public Node GiftBoxNotice = null!;
    public Node? LineGoldParticleObj;
}
