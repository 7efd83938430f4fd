/*
 * Builds the screens for trying out server requests, login backups, asset bundles, stage
 * downloads, matching, tutorials and play options. Most are a Page, whose rows scroll between the
 * menu's bar and the console, while the message and stage list screens lay their own canvas over a
 * dimmer. Some lists start empty and have a separate template for one entry. The builders only lay
 * out and name the nodes; the work is left to the attached components and views and to the tool
 * classes whose constants name the templates.
 */
using sample;
using sample.apitest;
using sample.debugstagedownload;
using sampleAB;
using Zarvo.Engine;
using static Zarvo.Content.DeveloperKit;
using static Zarvo.Content.Kit;
using AbilityPanel = SampleDebugSelectNewInGameAbilityAndItem;

namespace Zarvo.Content;

/// <summary>The screens of the developer tools that talk to the server, the storage and the saves.</summary>
static class ToolScreens
{
    /// <summary>
    /// The stack has no children yet. EndpointButton is the template for one entry, and with one
    /// column it fills the whole width of 592 units.
    /// </summary>
    [Template(OneApiTestCreator.kPrefabName)]
    public static Node Endpoints() => Page(Stack("OneApi", Width, Gap));

    [Template(OneApiTestCreator.kButtonPrefabName)]
    public static Node EndpointButton() => Action("", "", columns: 1);

    /// <summary>
    /// The two buttons with an ApiTest carry their own component, whose Row repeats the button's
    /// name. The last buttons come from IdleButtons and cannot be pressed. Their captions are made
    /// from their names: "StageClearButton" would lose "Button" and become "Stage Clear".
    /// </summary>
    [Template(ApiTestCreator.kPrefabName)]
    public static Node Flows() => Page(Grid(2,
    [
        Action(ApiTestCreator.kOnlineButton, ApiTestCreator.kOnlineLabel, Tone.Green), Action("RegistAndAuthButton", "Register and log in"),
        Action("UserRegister", "Register anew").With(new ApiTest { Row = "UserRegister" }),
        Action("UserAuth", "Authenticate").With(new ApiTest { Row = "UserAuth" }),
        .. Actions(
            ("CsvFromDatabaseButton", "Tables to CSV"), ("CsvToDatabaseButton", "CSV to tables"),
            ("MasterUpdateButton", "Update the master tables"), ("UserDataUpdateButton", "Update the user's tables"),
            ("LanguageUpdateButton", "Update the texts"), ("LanguageChangeButton", "Change the language"),
            ("UserLifeFullRecoverButton", "Refill the lives"), ("UserLifeCheckButton", "Report the lives"),
            ("APINetworkManagerTestButton", "Test the order of requests"), ("ResetOfflineDataButton", "Forget unsent plays"),
            ("LanguageUpdateAndCopy", "Fetch and copy all texts"), ("SetTourIdButton", "Set the latest tour")),
        Field("unlockStageNum", "Stages", HalfWidth), Field("tourIdField", "Tour id", HalfWidth),
        .. ApiTestCreator.IdleButtons.Select(name => Idle(Action(name, Spaced(name.Replace("Button", ""))))),
    ]));

    [Template(BackupUserCreator.PREFAB_NAME)]
    public static Node Backup() => Page(
        [Field("nameField", "Name of the backup", Width), .. Grid(2, Actions(("StartUpload", "Keep this login"), ("StartDownload", "Restore it")))])
        .WithView<BackupUser>();

    /// <summary>
    /// An Action calls its caption node "Text". The last button passes kProgressTextName to
    /// TextNamed, so that its caption can be told apart from the others.
    /// </summary>
    [Template(AssetBundleTestCreator.PREFAB_NAME)]
    public static Node Bundles() => Page(Grid(2,
    [
        .. Actions(
            ("CacheClear", "Clear the cache"), ("VersionClear", "Fetch the lists anew"), ("Prefab1Test", "Test object 1"),
            ("Prefab2Test", "Test object 2"), ("Prefab2Unload", "Unload object 2"), ("CheckGroupList", "Check the storage"),
            (AssetBundleTest.kUploadAssetBundleButtonName, "Upload"), (AssetBundleTest.kUploadAllAssetBundleButtonName, "Upload all"),
            (AssetBundleTest.kUploadHistoryAssetBundleButtonName, "Upload from the history")),
        Action("LoadAllAssetBundle", AssetBundleTest.kLoadAllLabel).TextNamed(AssetBundleTest.kProgressTextName),
    ])).With(new AssetBundleTest());

    /// <summary>
    /// One builder serves both objects, with the treasure and the sideways shift taken from the
    /// attributes. The shifts of -100 and 100 put them side by side, and the height of 220 + 48 =
    /// 268 keeps them clear of the console.
    /// </summary>
    [Template(AssetBundleTest.kPrefab1, "coin", -100), Template(AssetBundleTest.kPrefab2, "gem", 100)]
    public static Node BundleObject(string treasure, int right) => Treasure("", treasure, 128).AtBottom(ConsoleHeight + 48).Shifted(right);

    [Template(DebugStageDownloadCreator.kPrefabName)]
    public static Node StageDownload() => Page(Grid(2, Actions(("AllDownLoad", "Fetch all stages"), ("OneFileDownLoad", "Pick one stage"))));

    /// <summary>
    /// The order of 2 puts the messages over the stage list, which has 1, but still under the
    /// menu's bar and console at 10.
    /// </summary>
    [Template(DebugMessageDialog.kPrefabName)]
    public static Node Messages()
    {
        // The with expression makes a changed copy of the style. Aligned to the top left, a short
        // text starts right below the bar instead of in the middle of the 26 lines.
        var style = Regular(22).White with { Align = TextAlign.TopLeft };
        return CanvasRoot(Dimmer(""), Label("DebugMessageText", "", style, Width, lines: 26).AtTop(BarHeight)).Above(2);
    }

    [Template(DebugStageList.kPrefabName)]
    public static Node StageList()
    {
        var window = ScrollWindow("", 640, 0, Area("StageListContens", 640, 0)).Between(BarHeight, ConsoleHeight);
        // Content must be set here, as the exclamation mark only quiets the compiler and checks
        // nothing at run time. With the pivot in the middle, a change of height grows the content
        // equally up and down.
        window.Get<ScrollView>().Content!.Pivot = new(0.5f, 0.5f);
        return CanvasRoot(Dimmer("", 1), window, CloseButton("CloseButton").WithoutLock().AtTopRight(40, BarHeight + 16)).Above(1);
    }

    [Template(sample.matchingtest.MatchingTest.kPrefabName)]
    public static Node Matching() => Page(
    [
        Card("", Width, 120).WithChildren(Label("StateText", "", Regular(28), Width - 32, lines: 2)),
        .. Grid(2, [Action("ConnectButton", ""), Action("LobbyButton", ""), Action("RoomButton", ""), Idle(Action("GameStartButton", ""))]),
        DropdownList("ServerList", Width, "The server's own relay", "Relay for tests", "Relay of a developer"),
    ]);

    [Template(TutorialTestCreator.kPrefabName)]
    public static Node Tutorials() => Page(Stack("Menu", Width, Gap));

    /// <summary>
    /// The parts just fit into 592 units. The label runs from 136 to 426, and the button, 604 / 4 -
    /// 12 = 139 wide, starts at 592 - 12 - 139 = 441. A longer label or fewer columns would make
    /// them overlap.
    /// </summary>
    [Template(TutorialTestCreator.kCellPrefabName)]
    public static Node TutorialCell() => Card("", Width, 108).WithChildren(
        Switch("Toggle").AtLeft(16), Label("Label", "", Heavy(28).Left, 290).AtLeft(136), Action("Playbutton", "", Tone.Blue, columns: 4).AtRight(12))
        .WithView<TutorialCellView>();

    [Template(AbilityPanel.PrefabName)]
    public static Node AbilityAndItem() => Page(Grid(2,
    [
        Action(AbilityPanel.AbilityButton, "No ability").TextNamed(AbilityPanel.AbilityText),
        Action(AbilityPanel.Item0Button, "No item").TextNamed(AbilityPanel.Item0Text), Action(AbilityPanel.CloseButton, "Hide the panel"),
    ]));

    /// <summary>
    /// Each caption serves as the node name too, so changing the words in SmallTools.Buttons also
    /// changes the name by which the button can be found.
    /// </summary>
    [Template(SmallTools.kPrefabName)]
    public static Node Small() => Page(
    [
        .. Grid(2, SmallTools.Buttons.Select(button => Action(button.Caption, button.Caption))),
        Row("", Gap, Label("", "Requests are packed as", Regular(24).Right, 300), Label("", "", Heavy(24).Left, 140).With(new MsgPackorJson())),
    ]);

    /// <summary>
    /// Switches off the button of an existing node and returns the same node, so the call can wrap
    /// an Action inside a list. The node must have a Button component.
    /// </summary>
    static RectNode Idle(RectNode button)
    {
        button.Get<Button>().Interactable = false;
        return button;
    }
}
