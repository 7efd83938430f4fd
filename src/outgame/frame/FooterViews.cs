using com.applicationtext;
using Zarvo.Engine;

namespace com.outgame.basic;

/// <summary>The widgets of the footer.</summary>
public class COMOutGameBasicFooterView : Behaviour
{
    public COMOutGameBasicFooterCenterButtonView FooterCenterButton { get; set; } = null!;
    public Animator AnimatorbuttonCharacter { get; set; } = null!;
    public Animator AnimatorbuttonBackRoot { get; set; } = null!;
    public TextureImage RawImageCharaIcon { get; set; } = null!;
    /// <summary>Shown in place of a character whose picture could not be made.</summary>
    public Node CharaIconStandIn { get; set; } = null!;
    public Button ButtonBack { get; set; } = null!;
    public Button ButtonCharacter { get; set; } = null!;
}

/// <summary>The widgets of the footer's centre button.</summary>
public class COMOutGameBasicFooterCenterButtonView : Behaviour
{
    public ApplicationText ApplicationTextButtonCenter { get; set; } = null!;
    public Text TextTimeNumber { get; set; } = null!;
    public Button ButtonCenter { get; set; } = null!;
    public Node EnergyInfiniteIcon { get; set; } = null!;
    public Animator AnimatorButtonCenter { get; set; } = null!;
    public Animator AnimatorCountDown { get; set; } = null!;
}
