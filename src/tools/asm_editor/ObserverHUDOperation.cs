using com.asmeditor;
using com.asmeditor.hud;
using Zarvo.Engine;
using GimmickRender = com.gimmick.Render;
using ObstacleRow = rna.ingame.database.gimmick.Obstacle;

namespace act.asmeditor;

public enum Acts { ObserverHUDOperation }

/// <summary>Turns the buttons of the animation editor into calls on its components, none of which it owns.</summary>
public sealed class ObserverHUDOperation : Act
{
    state.ingame.Obstacle[] state_obstacle_ = [];
    rna.UniqueObjectList<ObstacleRow> gimmick_obstacle_ = null!;
    GimmickRender com_gimmick_target_ = null!, com_gimmick_obstacle_ = null!;
    ASMPlayer com_player_ = null!;
    com.asmeditor.Camera com_camera_ = null!;
    BaseBox com_base_box_ = null!;
    Operation? com_hud_operation_;
    asm.Manager? asmmanager_;
    bool is_base_box_active_;

    /// <summary>False on a second call, and without a sequence manager.</summary>
    /// <param name="state_obstacle">In the order of the obstacle renderer's models.</param>
    public bool Init(state.ingame.Obstacle[] state_obstacle, rna.UniqueObjectList<ObstacleRow> gimmick_obstacle, GimmickRender com_gimmick_target,
        GimmickRender com_gimmick_obstacle, ASMPlayer com_player, com.asmeditor.Camera com_camera, BaseBox com_base_box, Operation com_hud_operation)
    {
        if (asmmanager_ != null || !kernel.ASM.GetManager(out asmmanager_)) return false;
        state_obstacle_ = state_obstacle;
        gimmick_obstacle_ = gimmick_obstacle;
        com_gimmick_target_ = com_gimmick_target;
        com_gimmick_obstacle_ = com_gimmick_obstacle;
        com_player_ = com_player;
        com_camera_ = com_camera;
        com_base_box_ = com_base_box;
        com_hud_operation_ = com_hud_operation;
        com_hud_operation.PlayEvent += OnClickPlayButton;
        com_hud_operation.StopEvent += OnClickStopButton;
        com_hud_operation.BaseBoxEvent += OnClickBaseBoxButton;
        com_hud_operation.ChangeCameraEvent += OnClickChangeCameraEvent;
        return true;
    }

    protected override void Term()
    {
        if (com_hud_operation_ == null) return;
        com_hud_operation_.PlayEvent -= OnClickPlayButton;
        com_hud_operation_.StopEvent -= OnClickStopButton;
        com_hud_operation_.BaseBoxEvent -= OnClickBaseBoxButton;
        com_hud_operation_.ChangeCameraEvent -= OnClickChangeCameraEvent;
        com_hud_operation_ = null;
    }

    /// <summary>Shows a model and wraps it for a sequence; null when the renderer has no such model.</summary>
    static T? Show<T>(GimmickRender render, uint id) where T : asm.node.Model, new() =>
        render.SetVisible(id, true) && new T() is var node && node.Init(render.models![id]) ? node : null;

    /// <summary>Only what is selected now is seen: an earlier play ends.</summary>
    void OnClickPlayButton(int user_index, uint obstacle_id, uint target_id, string state_name)
    {
        OnClickStopButton();
        com_player_.Play(ResolveASMParameter(user_index, obstacle_id, target_id), state_name);
    }

    void OnClickStopButton()
    {
        com_player_.Stop(com_hud_operation_!.GetSelectedUserIndex());
        com_gimmick_target_.SetAllVisible(false);
        com_gimmick_obstacle_.SetAllVisible(false);
    }

    void OnClickBaseBoxButton(int _)
    {
        is_base_box_active_ = !is_base_box_active_;
        com_base_box_.SetBaseBoxActive(com_hud_operation_!.GetSelectedCharacterId(), is_base_box_active_);
    }

    void OnClickChangeCameraEvent() => com_camera_.ChangeCamera();

    /// <summary>Shows what is selected. The character takes the place of "character_00", whatever its user index.</summary>
    asm.Player.Parameter ResolveASMParameter(int user_index, uint obstacle_id, uint target_id)
    {
        var parameter = new asm.Player.Parameter
        {
            characters = [],
            target = Show<asm.node.Target>(com_gimmick_target_, target_id),
            obstacle = Show<asm.node.Obstacle>(com_gimmick_obstacle_, obstacle_id),
        };
        var obstacle = parameter.obstacle?.GetTransform();
        if (asmmanager_!.GetCharacter(user_index, out var character) && character.GetTransform() is { } model)
        {
            parameter.characters[0] = character;
            // An earlier play may have left it in the air, and the obstacle would stay there.
            model.Active = true;
            model.WorldPosition = Vec3.Zero;
            obstacle?.WorldPosition = model.WorldPosition - Vec3.Up * (character.character!.diameter / 2);
        }
        if (obstacle != null && GetObstacle(obstacle_id) is { } row) obstacle.Scale = Vec3.One * row.scale;
        return parameter;
    }

    ObstacleRow? GetObstacle(uint obstacle_index) =>
        obstacle_index < state_obstacle_.Length ? gimmick_obstacle_.table!.GetValueOrDefault(state_obstacle_[obstacle_index].rna_id) : null;
}
