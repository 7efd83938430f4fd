/*
 * Builds one row for each tutorial type except eNone and ties its controls to the saved progress.
 * OnAwake fills each row from the stored flags. After that a toggle leads to ChangeValue, which
 * loads the progress, alters it and saves it again, and the button leads to PlayMovie. Rows found
 * in UnlockUIDict are also kept in uiUnlockViewList, whose order decides which HUD type is stored.
 */
using kx.gameplay.movie;
using Zarvo.Engine;
using static dna.localdata.TutorialDefine;

namespace sample;

/// <summary>Edits which tutorials this device counts as finished, and plays their movies.</summary>
public sealed class TutorialTestCreator : DebugBehaviourBase
{
    public const string kPrefabName = "work/sample/TutorialTest/tutorial_test", kCellPrefabName = "work/sample/TutorialTest/tutorial_cell";
    public const string kMenuName = "TutorialTest";

    const int kCancelOnInput = 2;

    readonly rna.localdata.Tutorial rTutorial_ = new();
    /// <summary>The cells of the tutorials that unlock a part of the HUD.</summary>
    readonly List<TutorialCellView> uiUnlockViewList = [];

    public override string GetPrefabName() => kPrefabName;

    public void ChangeValue(bool enable, TutorialCellView view)
    {
        var progress = rTutorial_.LoadData();
        // Each type is used as a bit mask: with 5 stored, switching on a type of value 2 gives 7,
        // and switching it off gives 5 again.
        progress.OutGameTypes = enable ? progress.OutGameTypes | (int)view.tutorialTypes : progress.OutGameTypes & ~(int)view.tutorialTypes;
        // Enum.GetValues sorts by value, so the last cell that is on has the highest type. With
        // none on, the first cell's type is stored; the list can't be empty here once OnAwake has
        // added this view.
        if (UnlockUIDict.ContainsKey(view.tutorialTypes))
            progress.OutGameTypesForUITypes = (int)(uiUnlockViewList.FindLast(cell => cell.Toggle.IsOn) ?? uiUnlockViewList[0]).tutorialTypes;
        rTutorial_.SaveData(progress);
    }

    public static void PlayMovie(TutorialCellView view)
    {
        if (!MovieUrlDict.TryGetValue(view.tutorialTypes, out var path)) return;
        ToolSupport.ShowBusySign();
        MoviePlay.SetMode(kCancelOnInput);
        MoviePlay.PlayMovie(path, download: true, endAction: null, indicator.OSIndicator.Stop);
    }

    protected override void OnAwake()
    {
        Log.Info(kMenuName);
        Create();
        foreach (var type in Enum.GetValues<OutGameTypes>().Where(type => type != OutGameTypes.eNone))
        {
            var cell = Instantiate(kCellPrefabName, Find<Node>("Menu")).Get<TutorialCellView>();
            if (UnlockUIDict.ContainsKey(type)) uiUnlockViewList.Add(cell);
            cell.tutorialTypes = type;
            cell.Node.Name = $"{type}";
            cell.Label.Content = $"{type}";
            cell.Text.Content = "Play";
            cell.Toggle.IsOn = (rTutorial_.LoadData().OutGameTypes & (int)type) != 0;
            // Attached after IsOn is set, so that filling the row doesn't save the progress back.
            cell.Toggle.Changed += enable => ChangeValue(enable, cell);
            cell.Playbutton.Clicked += () => PlayMovie(cell);
        }
    }

    protected override void OnTerm() => MoviePlay.Stop();
}

/// <summary>The row of one tutorial.</summary>
public sealed class TutorialCellView : Behaviour
{
    public OutGameTypes tutorialTypes = OutGameTypes.eBase;

    public Text Label { get; set; } = null!;
    public Text Text { get; set; } = null!;
    public Button Playbutton { get; set; } = null!;
    public Toggle Toggle { get; set; } = null!;
}
