using com.applicationtext;
using Zarvo.Engine;

namespace view;

/// <summary>The widgets of the title screen.</summary>
public class TitleView : Behaviour
{
    /// <summary>Covers the screen and starts the game.</summary>
    public Button BgMat { get; set; } = null!;
    // Clear the cache, write to the support, change the language, link the account.
    public Button LeftBtn { get; set; } = null!;
    public Button CenterBtn { get; set; } = null!;
    public Button RightBtn { get; set; } = null!;
    public Button AccountBtn { get; set; } = null!;
    public Animator Title { get; set; } = null!;
    public Text VersionText { get; set; } = null!;
    public TextField UserId { get; set; } = null!;
    public Node UserIdContainer { get; set; } = null!;
    public ApplicationText Language { get; set; } = null!;

    public bool IsValid() =>
        !new object?[] { BgMat, LeftBtn, CenterBtn, RightBtn, AccountBtn, Title, VersionText, UserId, UserIdContainer, Language }.Contains(null);
}
