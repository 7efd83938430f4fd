using Zarvo.Engine;

namespace sample;

// Holders of widgets for screens that have no behaviour.

/// <summary>The widgets of a start screen for developers.</summary>
public sealed class FirstDebugView : Behaviour
{
    public Button? DeleteButton { get; set; }
    public Text? BtnText { get; set; }
    public TextField? UserIdTextInput { get; set; }
    public Text? AppInfoText { get; set; }
    public Text? AssetServerUrlText { get; set; }
    public TextField? AssetServerInput { get; set; }
}

/// <summary>The switches of a start screen for developers.</summary>
public sealed class FirstDebugToggleView : Behaviour
{
    public Toggle? setOfflineTgl, tutorialDisableTgl, writeLogDisableTgl, errorPopupTgl;
}

/// <summary>The widgets around a list of servers.</summary>
public sealed class ServerSelectView : Behaviour
{
    public Button? SaveButton { get; set; }
    public Button? CloseButton { get; set; }
    public Text? Current { get; set; }
}

/// <summary>One server of that list.</summary>
public sealed class ServerSelectCellView : Behaviour
{
    public string ServerName = "", Domain = "";
    public bool Current;

    public Text? Label { get; set; }
    public Toggle? Toggle { get; set; }
}
