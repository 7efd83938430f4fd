using com.applicationtext;
using com.outgame.gui;
using com.outgame.share;
using Zarvo.Engine;
using TechnicalPointInfo = dna.ingame.Result.TechnicalPointInfo;

namespace com.outgame.result;

/// <summary>The panel after a cleared stage, in single play and in tours: shots, points and what earned them. It stays until it is closed.</summary>
public abstract class ClearPanel : ResultCutIn
{
    public const string PrefabName = "ui/popup/result/popup_result_clear", JingleName = "sound/jingle/jingle_cutin_clear_stage";
    public const string ButtonOK = "popup_mat", ButtonShare = "base", AnimatorPleaseTapScreen = "close_btn_root";
    public const string TextShotCount = "result_shot_number", TextTechnicalPoint = "result_point_number";
    public const string RectTransformTechnicalPointCellContainer = "scroll_base", RectTransformTechnicalPointCellRoot = "result_content_root";
    public const string TextTechnicalPointCellScore = "result_content_number_txt", TextTechnicalPointCellDescription = "result_content_title_txt";
    // The parts that only single play shows.
    public const string StarRoot = "star_position", RewardRoot = "common_main_reward_root";

    /// <summary>The steps from one award row to the next: a tenth of a second.</summary>
    const int StepsBetweenCells = 3;

    readonly UIAnimationPlayer _ui_animation_player_please_tap_screen = new();
    readonly Queue<UIAnimationPlayer> _waiting_cells = [];
    Button? _share_button;
    ShareManager? _share_manager;
    /// <summary>Null until the panel has come in.</summary>
    int? _steps_to_next_cell;

    /// <summary>Shares the play. Without it the button does nothing.</summary>
    protected Action? OnPressedShare { get; set; }

    protected bool IsSharing => _share_manager?.IsPopupShareOpen() ?? false;

    /// <summary>Call it before the panel has loaded. The manager stays the caller's.</summary>
    public void SetShareManager(ShareManager? share_manager) => _share_manager = share_manager;

    /// <summary>Lets the share button share this play, if there is a share manager.</summary>
    /// <param name="keepsCapture">Whether the capture is still needed after a post.</param>
    protected void OfferShare(dna.ingame.Result? result, int shotCount, int technicalPoint, bool keepsCapture = false)
    {
        if (_share_manager is not { } share) return;
        var character = apinetwork.ActiveSession.User.PlayCharacterId;
        if (shotCount == 1) share.Initialize(new ShareManager.HoleInOneShareParam(result, character, technicalPoint, keepsCapture));
        else share.Initialize(new ShareManager.StageClearShareParam(result, character, shotCount, technicalPoint, keepsCapture));
        share.OnPostShareExecuted = DisableShareButton;
        OnPressedShare = share.OnPressedShare;
    }

    /// <summary>Fills the panel and connects its buttons; call it from <c>CutInBaseAfterLoad</c>. False when the template lacks a part.</summary>
    protected bool ShowResult(int shotCount, int technicalPoint, IEnumerable<TechnicalPointInfo>? awards)
    {
        var canvas = canvas_base_canvas_!;
        if (!canvas.AddButtonClickEvent(ButtonOK, Close) || !canvas.AddButtonClickEvent(ButtonShare, () => (OnPressedShare ?? ResetButtonControl)())
            || !_ui_animation_player_please_tap_screen.Initialize(canvas.GetAnimator(AnimatorPleaseTapScreen))
            || canvas.GetRectTransform(RectTransformTechnicalPointCellContainer) is not { } container
            || canvas.GetRectTransform(RectTransformTechnicalPointCellRoot) is not { } template) return false;
        _share_button = canvas.GetButton(ButtonShare);
        canvas.SetText(TextShotCount, $"{shotCount}");
        canvas.SetText(TextTechnicalPoint, $"{technicalPoint}");
        foreach (var award in awards ?? []) FillCell(template.Copy(container), award);
        template.Destroy();
        _on_completed_in = OnPlayedIn + _on_completed_in;
        return true;
    }

    /// <summary>Starts the award rows, and the hint that a tap closes the panel.</summary>
    protected virtual void OnPlayedIn()
    {
        PlayCellsIn();
        PlayHintIn();
    }

    /// <summary>Closes the panel, for a tap and for the back key.</summary>
    protected virtual void Close() => Out();

    protected void PlayCellsIn() => _steps_to_next_cell = 0;
    protected void PlayHintIn() => _ui_animation_player_please_tap_screen.PlayIn();

    /// <summary>A play is shared only once.</summary>
    protected void DisableShareButton()
    {
        OnPressedShare = null;
        _share_button?.Interactable = false;
    }

    protected override string GetPrefabName() => PrefabName;
    protected override string GetJingleName() => JingleName;
    protected override int GetBackKeyPriorityForCutIn() => (int)rna.BackKey.Priority.Popup;

    protected override bool HandleBackKeyForCutIn(out bool handled)
    {
        DisableShareButton();
        Close();
        return handled = true;
    }

    protected override void CanvasProcess()
    {
        if (_steps_to_next_cell == null || --_steps_to_next_cell > 0 || !_waiting_cells.TryDequeue(out var cell)) return;
        cell.PlayIn();
        _steps_to_next_cell = StepsBetweenCells;
    }

    protected override void CanvasTerm()
    {
        _ui_animation_player_please_tap_screen.Shutdown();
        _waiting_cells.Clear();
    }

    void FillCell(Node cell, TechnicalPointInfo award)
    {
        if (cell.TryFindAny<ApplicationText>(TextTechnicalPointCellDescription, out var description))
            description.SetTextId(award.descriptionTextType, award.descriptionTextId);
        if (cell.TryFindAny<Text>(TextTechnicalPointCellScore, out var score)) score.Content = $"{award.score.GetComposite()}";
        UIAnimationPlayer player = new();
        if (cell.TryGet<Animator>(out var animator) && player.Initialize(animator)) _waiting_cells.Enqueue(player);
    }
}
