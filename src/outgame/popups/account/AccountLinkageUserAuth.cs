using apinetwork;
using com.gui;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.accountlinkage;

/// <summary>What every takeover of an account does on this device.</summary>
public static class AccountLinkageUserAuth
{
    /// <summary>Saves new credentials and forgets what belonged to the previous account.</summary>
    public static void RefreshUserAuth(dna.UserAuth data, int tutorialStatus)
    {
        var session = ActiveSession.System;
        // An interrupted play and results that were not sent yet belong to the player until now, who may be the same one, back from another
        // device. The record in memory may be the one that the caller has changed.
        if (data.userId != new rna.UserAuth().LoadData().userId) RunningPlay.ForgetPlayer();
        session.userAuth.SetData(data);
        session.single.ClearData();
        session.single.ClearSelectData();
        session.user.CharacterId = (uint)session.config.GetOptionDefaultFavoriteCharacterId();
        session.user.SavePlayCharacterId(session.config.GetOptionDefaultPlayCharacterId());
        session.user.SetItemSelectSkip(true);
        // The player may have moved during a battle, of which only the server knows. Home asks it.
        session.user.SetMayBeInBattle(true);
        kernel.SceneManager.RebuildTutorialStatus(tutorialStatus);
    }

    /// <summary>Tells the player that the account has arrived, and restarts when that message has closed.</summary>
    internal static void FinishTakeover(TypeEtc title)
    {
        PopupMessage.Open(title, TypeEtc.e_AccountLinkageTakenOverText, () => kernel.Global.entrypoint?.RequestRestart());
        state.User.Identify();
        kernel.DataMining.Mark(datamining.MarkType.AccountLinkage);
    }
}
