using apinetwork;
using com.tessarunvald;
using com.tessarunvald.game;
using kx.gameplay.com;
using static kx.gameplay.language.MessageDefine;
using Modes = rna.tessarunvald.GameplayParameter.Modes;
using Scenes = com.tessarunvald.renderer.scene.Player.Scenes;

namespace scene;

/// <summary>What every host scene does with its game: create the root, drive it, and get the player out when it cannot start.</summary>
/// <param name="leave">Requests the result scene.</param>
public sealed class HostedGame(Modes mode, Func<IDs, bool> leave)
{
    const float kProvisionalFps = Component.kFPS;

    Action? after_error_;
    TypeError error_message_;
    bool has_failed_, was_battle_;
    /// <summary>The game has failed in the middle of a turn, so its root is ended after that.</summary>
    bool is_broken_;
    bool wants_to_leave_;
    /// <summary>The player has returned to a battle, and sees nothing of it before their own turn comes.</summary>
    bool is_behind_;
    multiplay.BattleReport? report_;
    BattleWaitSign? wait_sign_;

    public cinematic.Tessarunvald? root { get; private set; }

    /// <summary>The game runs, or it never will: either way the scene has nothing more to load.</summary>
    public bool IsSettled => has_failed_ || root?.IsInitialized() == true;

    static state.ingame.GamePlay? Session => kernel.Global.statesystem?.ingame_gameplay;

    /// <summary>A battle that is not decided has left its opening, and the next move is the other player's.</summary>
    bool WaitsForOpponent => Session is { matchmake_multiplay: true, clear_user_id: < 0 }
        && root?.Find<FSM>(COMs.GameFSM)?.state is not (null or FSM.States.StartGame)
        && root.Find<Turnbase>(COMs.GameTurnbase)?.manager is { is_playing: false };

    /// <summary>Creates the root from the session.</summary>
    public void Start(Zarvo.Engine.Camera? camera)
    {
        root = new();
        if (Session?.matchmake_multiplay == true) wait_sign_ = new() { on_give_up = Leave };
        root.QuitGameEvent += () => wants_to_leave_ = true;
        root.FatalErrorEvent += () => is_broken_ = true;
        is_behind_ = Session?.matchmake_lobby?.GetMatchMaker()?.IsRejoin() == true;
        if (!root.SetupWithGamePlay(Session) || !root.SetCamera(camera) || !root.SetMode(mode) || !root.Initialize()) Fail();
    }

    /// <summary>Gives the game up. The player is told once the scene is shown.</summary>
    /// <param name="after_error">What follows the message; by default, the result scene.</param>
    public void Fail(Action? after_error = null, TypeError message = TypeError.e_ErrorText)
    {
        error_message_ = message;
        was_battle_ = Session?.matchmake_multiplay == true;
        if (was_battle_) Session!.InitResultSceneId(IDs.kBattlePreLoad);
        Term();
        Session?.Term();
        has_failed_ = true;
        after_error_ = after_error ?? Leave;
    }

    /// <summary>Goes on with the start, or runs one frame of the game.</summary>
    public void Drive()
    {
        root?.Process(kProvisionalFps);
        if (is_broken_ && report_ is { is_done: true })
        {
            // The server has the result, so a connection that is lost now only shortens the celebration.
            is_broken_ = false;
            wants_to_leave_ = true;
        }
        if (root != null && (is_broken_ || root.IsFailed())) Fail();
        root?.RealtimeUpdate(kProvisionalFps);
        if (root != null && Session is { matchmake_multiplay: true, clear_user_id: >= 0 } battle) (report_ ??= new(battle)).Update();
        // The large words of the opening need its place.
        wait_sign_?.is_waiting = WaitsForOpponent
            && root?.Find<com.tessarunvald.renderer.scene.Player>(COMs.RenderScenePlayer) is not { active_scene: Scenes.FirstAppearCharacter };
        var has_begun = root?.Find<com.tessarunvald.simulation.Ball>(COMs.SimulationBall)?.IsValidActiveBall() == true;
        is_behind_ &= !has_begun;
        wait_sign_?.is_before_first_turn = !has_begun && !is_behind_;
        // Before they left, they may have holed out.
        wait_sign_?.is_opponent_lost = kernel.Global.clientworker is { has_lost_player: true, client_turnmanager.has_more_to_watch: false };
        wait_sign_?.UpdateCOM();
        // Leaving a battle without a result counts as giving up. So when the opponent has run out of lives, this player waits for them to go.
        if (!wants_to_leave_ || root != null && (report_ is { is_done: false } || WaitsForOpponent)) return;
        wants_to_leave_ = false;
        Leave();
    }

    public void Process()
    {
        Drive();
        if (after_error_ is not { } next) return;
        after_error_ = null;
        if (was_battle_) multiplay.BattleReport.FetchOutcome(outcome => TellEndOfBattle(outcome, next));
        else com.gui.PopupMessage.Open(TypeError.e_ErrorTitle, error_message_, next, null, null);
    }

    public bool PlayBackKey() => wait_sign_?.AskToGiveUp() == true || root?.PlayBackKey() == true;

    public void FixedProcess() => root?.FixedUpdate(kProvisionalFps);
    public void LateProcess() => root?.LateUpdate(kProvisionalFps);

    public void Term()
    {
        root?.Terminate();
        wait_sign_?.Shutdown();
        root = null;
        wait_sign_ = null;
    }

    void Leave()
    {
        // The next start asks only about a battle that this program has not left by itself.
        if (Session!.matchmake_multiplay) multiplay.BattleReport.NoteKnownEnd();
        leave(Session.result_scene_id);
    }

    void TellEndOfBattle(BattleRewardType outcome, Action next)
    {
        // Not earlier: the next start tells it to whoever ends the program before the message is read.
        if (outcome == BattleRewardType.eDefeat) next += multiplay.BattleReport.NoteKnownEnd;
        // A win because the opponent has gone is celebrated too.
        if (outcome == BattleRewardType.eVictory) kernel.SceneManager.RequestReplaceScene(IDs.kBattleResult, state.User.GetUserId());
        else if (outcome == BattleRewardType.eDefeat) Tell(is_behind_ ? TypeBattle.e_Battle_LostWhileAway : TypeBattle.e_Battle_EndedLost);
        // Only this player's game may have failed. The next scene then leads back into the battle.
        else new APIMultiplayRoomRejoin().Send(new(),
            answer => Tell(answer.rejoinInfo is { battleStarted: true } ? TypeBattle.e_Battle_StillRuns : TypeBattle.e_Battle_EndedUndecided),
            _ => Tell(TypeBattle.e_Battle_EndedUndecided));

        void Tell(TypeBattle text) => com.gui.PopupMessage.Open(TypeBattle.e_Battle_Title, text, next);
    }
}
