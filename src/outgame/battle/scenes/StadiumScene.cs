using act.outgame.battle;
using com.outgame.battle.common;

namespace scene;

/// <summary>A battle screen that shows the players of a room in the split stadium, with a canvas over it.</summary>
public abstract class StadiumScene : BattleScene
{
    protected readonly Common3D common_3d_ = new();
    protected readonly UserModel model_ = new();

    /// <summary>Null when there is nothing to show; the screen then leads to the pre-load scene.</summary>
    protected Base? base_ui_ { get; private set; }

    /// <summary>Makes the canvas and tells it what to show; null when that is not known.</summary>
    protected abstract Base? CreateCanvas();

    protected sealed override bool SceneBaseBeforeLoad()
    {
        // The stadium's cameras draw over whatever the scene's own camera shows.
        _header.SetCamera(null, rna.OutGame.Priority.Header);
        base_ui_ = CreateCanvas();
        return true;
    }

    protected sealed override bool SceneBaseWaitLoading()
    {
        if (base_ui_ == null) return true;
        UpdateParts();
        return common_3d_.is_loaded && base_ui_.condition == Conditions.Process;
    }

    protected override void Process()
    {
        if (base_ui_ == null) RequestReplaceScene(IDs.kBattlePreLoad);
        else UpdateParts();
    }

    protected override void SceneBaseTerm()
    {
        base_ui_?.Shutdown();
        common_3d_.Shutdown();
        model_.Shutdown();
    }

    void UpdateParts()
    {
        UpdateInput();
        model_.UpdateCOM();
        common_3d_.UpdateCOM();
        base_ui_!.UpdateCOM();
    }
}
