using com.tessarunvald;
using com.tessarunvald.ui;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using Modes = rna.tessarunvald.GameplayParameter.Modes;

namespace scene;

/// <summary>The scene of the level editor, in which a course is built and tried. The back key pauses a play, but does not leave the editor.</summary>
public class TessarunvaldForEdit : kx.gameplay.scene.Scene, com.backkey.IHandler
{
    /// <summary>The open panels come before it.</summary>
    public const int kBackKeyPriority = 500;

    bool is_asking_;
    long asked_at_;

    public HostedGame game { get; } = new(Modes.Game | Modes.Edit, id => kernel.SceneManager.RequestReplaceScene(id));

    public int GetBackKeyHandlerPriority() => kBackKeyPriority;
    public bool HandleBackKey(out bool handled) => handled = game.PlayBackKey();

    protected override bool BeforeLoad()
    {
        com.outgame.basic.Utility.TermComponentAll();
        game.Start(camera);
        Platform.MayClose = MayClose;
        return true;
    }

    protected override bool AfterLoad()
    {
        game.Drive();
        return game.IsSettled;
    }

    protected override void Process() => game.Process();
    protected override void FixedProcess() => game.FixedProcess();
    protected override void LateProcess() => game.LateProcess();

    protected override void Term()
    {
        Platform.MayClose = null;
        game.Term();
        base.Term();
    }

    /// <summary>
    /// Whether the window may close. With unsaved work it asks first. Closing the window again meanwhile counts as yes, but not the second
    /// half of a double click.
    /// </summary>
    bool MayClose()
    {
        if (is_asking_) return Time.Steps - asked_at_ > Time.Rate;
        if (game.root?.Find<LevelFiler>(COMs.UILevelFiler)?.HasUnsavedWork() != true) return true;
        asked_at_ = Time.Steps;
        is_asking_ = kernel.Popup.RequestPlayInDialog(
            TypeCommon.e_CommonConfirm, new(TypeDefine.e_Etc, (int)EditorText.AskLeave),
            com.popup.Dialog.Options.None, () => App.Quit(), null, onCompletedPlayOut: () => is_asking_ = false);
        return !is_asking_;
    }
}
