/*
 * Offers the captured picture and frames of a replay for sharing. Open notes whether the replay is
 * running, fetches the capture, raises the pause event and starts the ShareManager; a missing
 * capture shows an error dialog instead. When the sharing closes, OnShareClose uses that note to
 * decide whether the replay should go on. The ShareManager is owned here and gets its updates from
 * this class.
 */
using com.hud.popup;
using com.outgame.share;
using static kx.gameplay.language.MessageDefine;

namespace com.tessarunvald.ui.replay;

/// <summary>Pauses a replay and offers its capture for sharing. Only the player's tap on the share button leads here.</summary>
public sealed class ReplayShare : HudCOM
{
    readonly ShareManager _shareManager = new();
    bool _isPlayed;

    public Action? PauseGameEvent { get; set; }
    public Action? ShareCloseEvent { get; set; }
    /// <summary>Raised after the sharing, if the replay was running when it began.</summary>
    public Action? PlayAfterShareEvent { get; set; }

    bool IsShareManagerReady => _shareManager.condition == kx.gameplay.com.Component.Conditions.Process;

    public void Open()
    {
        if (!IsShareManagerReady)
        {
            kx.Log.Error(dna.LogChannel.kCOM, "ReplayShare Open Error : Not Initialized !");
            return;
        }
        // Has to be read before PauseGameEvent, which is meant to change the answer. Without a
        // GamePlayer the comparison gives null == false, which is false, so nothing is resumed
        // afterwards.
        _isPlayed = Ready<tessarunvald.game.Player>(COMs.GamePlayer)?.IsPause() == false;
        if (Ready<tessarunvald.game.Capture>(COMs.GameCapture) is not { } capture)
        {
            ShowError(TypeEtc.e_ShareNoPicture);
            kx.Log.Error(dna.LogChannel.kCOM, "gameCapture is not get !");
        }
        else if (!capture.GetCapture(out var support, out var screenshot, out var frames)) ShowError(TypeEtc.e_ShareNoAnimation);
        else if (screenshot != null)
        {
            PauseGameEvent?.Invoke();
            var user = gameplay_parameter.user;
            _shareManager.Initialize(new ShareManager.ReplayShareParam(
                user.names![user.mine_user_index], (int)user.character_ids![user.mine_user_index], screenshot, frames, support));
            _shareManager.OnPostShareClose = OnShareClose;
            _shareManager.OnPressedShare();
        }
    }

    protected override bool SetupPhase() =>
        _shareManager.InitializeComponent() && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => UpdateShareManager());

    protected override void Shutdown()
    {
        _shareManager.Shutdown();
        PauseGameEvent = null;
        ShareCloseEvent = null;
        PlayAfterShareEvent = null;
    }

    void UpdateShareManager()
    {
        // UpdateCOM carries the manager through its start until its condition is Process; only
        // then does Update take over, and only then does Open accept a call.
        if (IsShareManagerReady) _shareManager.Update();
        else _shareManager.UpdateCOM();
    }

    void OnShareClose()
    {
        // The replay is told to go on before the listeners of the closing are called.
        if (_isPlayed) PlayAfterShareEvent?.Invoke();
        ShareCloseEvent?.Invoke();
    }

    /// <summary>
    /// Shows a dialog with an OK button as its only choice, which closes it again.
    /// </summary>
    static void ShowError(TypeEtc message) => kernel.Popup.RequestPlayIn<com.popup.Dialog>(FrameType.Cute, HeaderType.Cute, (popup, dialog) =>
    {
        popup.Header!.SetTitle(TypeEtc.e_ShareUnsupportedTitle);
        popup.Frame!.SetEnableNegativeButton(false);
        popup.Frame.SetEnablePositiveButton(true);
        popup.Frame.SetPositiveButtonText(TypeCommon.e_Common_Screen_Ok);
        dialog.InitializeText(message);
        dialog.OnPressedYes = () => kernel.Popup.RequestPlayOut();
    });
}
