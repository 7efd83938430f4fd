/*
 * Loads a board model and its animator controller, then keeps the model hidden until its owner
 * asks for it. The owner drives everything through the component's updates: a position offset and
 * the request to appear are only stored, and Process applies them in the next step. When the
 * appearance animation ends, the state machine reports it through the callback.
 */
using act.outgame.battle;
using kx.frontend.gui;
using kx.resource;
using Zarvo.Engine;

namespace com.outgame.battle.result;

/// <summary>The board that rises in the winner's stadium.</summary>
public class SponsorBoard : Component
{
    public const string ModelName = "outgame/battle/sponsor_board/battle_out_sponsor_board";
    public const string ControllerName = "outgame/battle/sponsor_board_motion/battle_out_sponsor_board";
    /// <summary>
    /// The exit handler compares full hashes, so the state's name needs its layer prefix, while the
    /// trigger uses the bare name.
    /// </summary>
    public const string Appearance = "appearance", AppearanceHashKey = RootCanvasBase.BaseLayer + Appearance;

    Instance<Node>? model_prefab_;
    Instance<AnimatorController>? controller_prefab_;
    Node? model_instance_;
    Vec3 offset_;

    /// <summary>Set it before it loads.</summary>
    public int layer { private get; set; } = -1;
    /// <summary>Lets it appear in the next update.</summary>
    public bool set_active { private get; set; }
    public Action? on_exit_appearance_ { private get; set; }

    public bool loaded => model_instance_ != null;

    /// <summary>Moves it by so much in the next update.</summary>
    public void SetOffset(float offset_x, float offset_y, float offset_z) => offset_ = new(offset_x, offset_y, offset_z);

    protected override bool LoadRequest()
    {
        if (layer < 0) return false;
        // If the controller request gives null and this runs again, the model request already made
        // is kept.
        model_prefab_ ??= Api.LoadRequest<Node>(ModelName, ResourceErrorAction.Title, null);
        if (model_prefab_ == null) return false;
        controller_prefab_ = Api.LoadRequest<AnimatorController>(ControllerName, ResourceErrorAction.Title, null);
        return controller_prefab_ != null;
    }

    protected override bool WaitLoading()
    {
        if (model_prefab_ is not { load_finish: true, load_failed: false } || controller_prefab_ is not { load_finish: true, load_failed: false })
            return false;
        model_instance_ = model_prefab_.GetInstance();
        // Hidden until Process sees set_active, so a loaded board does not show before its cue.
        model_instance_.Active = false;
        model_instance_.Get<Animator>().Controller = controller_prefab_.GetInstance();
        model_instance_.Get<StateMachineBase>().on_state_exit_ += (_, state, _) =>
        {
            // Leaving any other state must not report the end of the appearance.
            if (state.FullHash == Animator.Hash(AppearanceHashKey)) on_exit_appearance_?.Invoke();
        };
        return Common3D.SetLayer(model_instance_, layer);
    }

    protected override void Process()
    {
        if (offset_ != Vec3.Zero)
        {
            model_instance_!.Position = model_instance_.Position + offset_;
            // Cleared so that the offset is added once; otherwise the board would drift further in
            // each update.
            offset_ = Vec3.Zero;
        }
        if (!set_active) return;
        // Cleared first, so one request fires the trigger once.
        set_active = false;
        model_instance_!.Active = true;
        model_instance_.Get<Animator>().Trigger(Appearance);
    }

    protected override void Term()
    {
        Api.DisposeInstance(model_prefab_);
        Api.DisposeInstance(controller_prefab_);
        on_exit_appearance_ = null;
        model_instance_ = null;
        model_prefab_ = null;
        controller_prefab_ = null;
    }
}
