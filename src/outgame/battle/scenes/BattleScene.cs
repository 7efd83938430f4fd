using com.outgame.basic;
using kx.frontend.gui;
using static kx.gameplay.language.MessageDefine;
using Key = rna.GlobalCOM.Type;

namespace scene;

/// <summary>A screen around the battles. While it waits for the server or the relay, it takes no touches.</summary>
public abstract class BattleScene : outgame.Base
{
    bool is_input_blocked_, is_busy_, shows_busy_sign_;

    protected static Header? Header => Utility.InternalGetComponent(Key.OutGameHeader) as Header;

    protected static void Tell(TypeBattle message, Action? then = null) =>
        com.popup.PopupOpener.Tell(TypeBattle.e_Battle_Title, message, then);

    /// <summary>Ends what the pre-load scene has loaded for the battle top screen.</summary>
    protected static void TermTopComponents()
    {
        foreach (var key in (Key[])[Key.OutGameBattleBanner, Key.OutGameBattleStage, Key.OutGameTitle, Key.OutGameLegacyFooter])
            Utility.TermComponent(key);
    }

    /// <summary>An open popup still takes touches: a failed request asks the player what to do.</summary>
    protected void BlockInput(bool is_blocked)
    {
        is_input_blocked_ = is_blocked;
        UpdateInput();
    }

    /// <summary>Blocks the input and shows the busy sign, or ends both.</summary>
    protected void SetBusy(bool is_busy)
    {
        is_busy_ = is_busy;
        BlockInput(is_busy);
    }

    /// <summary>To be called in every frame, even while loading.</summary>
    protected void UpdateInput()
    {
        var has_popup = kernel.Popup.HasOpenPopup;
        EventSystemUtility.SetEnableExistingEventSystems(!is_input_blocked_ || has_popup);
        if (shows_busy_sign_ == (is_busy_ && !has_popup)) return;
        shows_busy_sign_ = !shows_busy_sign_;
        if (shows_busy_sign_) indicator.OSIndicator.Start();
        else indicator.OSIndicator.Stop();
    }

    /// <summary>Whether back key and back button work at the moment.</summary>
    protected virtual bool CanGoBack => !is_input_blocked_;

    /// <summary>What the back button and the back key do.</summary>
    protected virtual void GoBack() { }

    protected sealed override bool HandleBackKeyForScene(out bool handled)
    {
        if (CanGoBack) GoBack();
        return handled = true;
    }

    protected override void Term()
    {
        base.Term();
        SetBusy(false);
    }
}
