using com.applicationtext;
using Zarvo.Engine;

namespace view;

/// <summary>The two ways to take over an account.</summary>
public sealed class PopupAccountLinkageMethodSelectView : Behaviour
{
    public Button BtnFacebook = null!, BtnInputTakeOver = null!;
}

/// <summary>The buttons of a choice between Google and Facebook.</summary>
public sealed class PopupAccountView : Behaviour
{
    public Button BtnGoogle = null!, BtnFacebook = null!;
}

/// <summary>The two services from which the player can sign out.</summary>
public sealed class PopupAccountDisconnectView : Behaviour
{
    public Button BtnTwitter = null!, BtnFacebook = null!;
}

/// <summary>The fields for a transfer code and its password.</summary>
public sealed class PopupAccountLinkageCodeView : Behaviour
{
    public TextField AdministerSentCode = null!, GuestSettingsCode = null!;
    public Button HelpButton = null!;
}

/// <summary>The field for the password of a new transfer code.</summary>
public sealed class PopupAccountLinkageCodeIssueView : Behaviour
{
    public TextField UserInputCode = null!;
}

/// <summary>A new transfer code and its password, with their captions.</summary>
public sealed class PopupAccountLinkageCodeIssueResultView : Behaviour
{
    public Text AdministerSentCode = null!, GuestSettingsCode = null!;
    public ApplicationText AdministerSentCodeTitle = null!, GuestSettingsCodeTitle = null!;
}

/// <summary>The path of the folder with the player's progress.</summary>
public sealed class PopupProgressFolderView : Behaviour
{
    public Text ProgressFolder = null!;
}
