using com.gui;
using com.ingame.hud.popup;
using kx.gameplay.language;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace scene;

/// <summary>
/// Tells the player that the battle waits for the other one, and lets them give up. The HUD cannot do that: it comes and goes with the
/// turns, and none run while the other player thinks, loads or is away.
/// </summary>
public sealed class BattleWaitSign : CanvasBase
{
    public const string PrefabName = "ui/tessarunvald/battle_wait_sign", Message = "message", GiveUpButton = "give_up";

    /// <summary>How many seconds a wait must last before the sign is shown.</summary>
    const float kDelay = 0.5f;

    readonly Dialog dialog_ = new();
    float waited_;

    public bool is_waiting { private get; set; }
    /// <summary>Before the first turn both players wait until the other's game has loaded too.</summary>
    public bool is_before_first_turn { private get; set; }
    /// <summary>Whether the other player's connection is lost. The battle goes on when they return, and is won when they don't.</summary>
    public bool is_opponent_lost { private get; set; }
    public Action? on_give_up { private get; set; }

    bool IsShown => waited_ >= kDelay;

    /// <summary>Asks whether to give up. False while the sign is not shown.</summary>
    public bool AskToGiveUp()
    {
        if (IsShown) dialog_.Open();
        return IsShown;
    }

    protected override bool BeforeLoad()
    {
        canvas_base_prefab_path_ = PrefabName;
        dialog_.UpdateCOM();
        return dialog_.IsCompletedLoad;
    }

    protected override bool CanvasWaitLoading()
    {
        dialog_.SetGiveUpTexts(rna.tessarunvald.GameplayParameter.Rules.ScoreBattle);
        dialog_.ClickPositiveButtonEvent += () => dialog_.Close(on_give_up);
        dialog_.ClickNegativeButtonEvent += () => dialog_.Close();
        canvas_base_canvas_!.SetVisible(true);
        return dialog_.AttachEvent() && canvas_base_canvas_.AddButtonClickEvent(GiveUpButton, () => AskToGiveUp());
    }

    protected override void CanvasProcess()
    {
        var was_shown = IsShown;
        waited_ = is_waiting ? waited_ + Time.Step : 0;
        var message = is_opponent_lost ? TypeBattle.e_Battle_OpponentLost
            : is_before_first_turn ? TypeBattle.e_Battle_GettingReady : TypeBattle.e_Battle_OpponentsTurn;
        canvas_base_canvas_!.SetText(Message, AppText.GetText(message));
        if (IsShown != was_shown) canvas_base_animator_!.Trigger(IsShown ? "ui_in" : "ui_out");
    }

    protected override void CanvasTerm() => dialog_.Shutdown();
}
