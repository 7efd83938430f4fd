/*
 * Stands between the replay's data and its controls. The calls must come in the order Initialize,
 * SetTurnManager, SetCommandList, PlayAppear, because each needs what the one before has stored.
 * After that, Process turns the current turn into seconds for the bar, and a pressed mark comes
 * back through OnShowShotInfo, which fills the balloon from the command. The next and back buttons
 * only choose a mark; Control then presses it, and so they take the same path.
 */
using com.ingame.command;
using com.ingame.replay.hud;
using Zarvo.Engine;
using Control = com.ingame.replay.hud.Control;
using Replay = multiplay.turnmanager.fix.turnbased.Replay;

namespace act.ingame.replay.hud;

/// <summary>Connects the controls of a replay with its commands: it places the marks, keeps the time, and fills the balloon.</summary>
public sealed class Controls : com.Component
{
    /// <summary>
    /// Only the marks that Control accepted, in the order of the commands. A place in this list is
    /// not a MarkIndex: if only commands 3 and 7 are marked, their places are 0 and 1.
    /// </summary>
    readonly List<CommandInfo> replay_command_info_list_ = [];
    Control? com_control_;
    ShotInfoBallon? com_shotinfo_;
    Replay? turnmanager_;
    List<Command>? command_list_;
    /// <summary>
    /// A place in replay_command_info_list_, not a MarkIndex.
    /// </summary>
    int current_mark_index_;

    public Action? PauseEvent { get; set; }
    public Action? ResumeEvent { get; set; }
    public Action? CloseEvent { get; set; }
    public Action<int>? ChangeSpeedEvent { get; set; }

    // Never raised: a mark explains its command, and does not move the replay.
    public Action? PlayEvent { get; set; }
    public Action? CloseShotInfoEvent { get; set; }
    public Action<int>? ChangeSeekStatusEvent { get; set; }

    public bool Initialize(Control? com_control, ShotInfoBallon? com_shotinfo)
    {
        if (IsCompletedInitialization() || com_control == null || com_shotinfo == null) return false;
        com_control_ = com_control;
        com_shotinfo_ = com_shotinfo;
        return true;
    }

    public bool SetTurnManager(Replay? turnmanager)
    {
        turnmanager_ = turnmanager;
        // Turns are divided by Time.Rate to get seconds: at a rate of 60, an end_turn of 1800
        // would be 30 seconds.
        return turnmanager_ != null && com_control_ != null && com_control_.SetEndTime(turnmanager!.end_turn / (float)Time.Rate);
    }

    /// <summary>Marks every shot, ability, item and continue.</summary>
    public bool SetCommandList(List<Command>? command_list)
    {
        if (command_list == null || turnmanager_ == null || com_control_ == null) return false;
        command_list_ = command_list;
        for (var i = 0; i < command_list.Count; i++)
        {
            var command = command_list[i];
            var type = (Commands)command_list[i].type;
            // The class of the command and its type number must agree. A UserShotCommand whose
            // type says PlayItem gets no mark, so OnShowShotInfo meets only the pairs listed here.
            var is_notable = (command, type) is (UserShotCommand, Commands.StartUserShot or Commands.PlayUserShot) or
                (PlayItemCommand, Commands.PlayItem) or (PlayContinueCommand, Commands.PlayContinue) or
                (PlayAdvertisementContinueCommand, Commands.PlayAdvertisementContinue);
            // Turn 450 of 1800 gives 0.25. Math.Max keeps an end_turn of 0 from dividing by zero,
            // and a turn beyond the end gives more than 1, which AddMark refuses. Only accepted
            // marks enter the list, so paging cannot reach one that the bar lacks.
            if (is_notable && com_control_.AddMark(i, type, command.turn / (float)Math.Max(turnmanager_.end_turn, 1)))
                replay_command_info_list_.Add(new(i, type));
        }
        return true;
    }

    /// <summary>Whether the parts are there. A replay without marks counts too: it needs the controls to be closed.</summary>
    [MemberNotNullWhen(true, nameof(com_control_), nameof(com_shotinfo_), nameof(turnmanager_), nameof(command_list_))]
    public bool IsCompletedInitialization() => com_control_ != null && com_shotinfo_ != null && turnmanager_ != null && command_list_ != null;

    /// <summary>
    /// Detaching first keeps a second call from connecting each listener twice; removing a listener
    /// that is not there does no harm.
    /// </summary>
    public bool PlayAppear() => IsCompletedInitialization() && com_control_.PlayAppear() && DetachEvent() && AttachEvent();

    /// <summary>Connects the controls to the listeners that this class has now; those added later hear nothing.</summary>
    public bool AttachEvent()
    {
        if (!IsCompletedInitialization()) return false;
        com_control_.ResumeEvent += ResumeEvent;
        com_control_.PauseEvent += PauseEvent;
        com_control_.ChangeSpeedEvent += ChangeSpeedEvent;
        com_control_.CloseEvent += CloseEvent;
        com_control_.CloseShotInfoEvent += OnCloseShotInfoEvent;
        com_control_.ClickMarkDownEvent += OnShowShotInfo;
        com_control_.ClickNextButtonEvent += OnClickNextButton;
        com_control_.ClickBackButtoneEvent += OnClickBackButton;
        return true;
    }

    /// <summary>
    /// The removal relies on the properties holding the same listeners as at AttachEvent, since a
    /// combined delegate is found only as the same sequence.
    /// </summary>
    public bool DetachEvent()
    {
        if (!IsCompletedInitialization()) return false;
        com_control_.ResumeEvent -= ResumeEvent;
        com_control_.PauseEvent -= PauseEvent;
        com_control_.ChangeSpeedEvent -= ChangeSpeedEvent;
        com_control_.CloseEvent -= CloseEvent;
        com_control_.CloseShotInfoEvent -= OnCloseShotInfoEvent;
        com_control_.ClickMarkDownEvent -= OnShowShotInfo;
        com_control_.ClickNextButtonEvent -= OnClickNextButton;
        com_control_.ClickBackButtoneEvent -= OnClickBackButton;
        return true;
    }

    public void LockPlaySpeed() => com_control_?.LockPlaySpeed();
    public void UnlockPlaySpeed() => com_control_?.UnlockPlaySpeed();

    /// <summary>The index of the last mark.</summary>
    public int GetCapacityCommandInfo() => replay_command_info_list_.Count - 1;

    protected override void Process()
    {
        if (IsCompletedInitialization()) com_control_.SetCurrentTime(turnmanager_.current_turn / (float)Time.Rate);
    }

    protected override void Term()
    {
        // Must come before the fields are cleared, because DetachEvent does nothing unless they
        // are all set.
        DetachEvent();
        com_control_ = null;
        com_shotinfo_ = null;
        turnmanager_ = null;
    }

    void OnShowShotInfo(CommandInfo command_info)
    {
        // Finds the entry by value, as CommandInfo is a record; -1 means that it has no mark here.
        var place = replay_command_info_list_.IndexOf(command_info);
        if (!IsCompletedInitialization() || place < 0) return;
        // The order of the arms matters: StartUserShot shows power and spin, and any other shot
        // command falls to the second arm, which shows just the ability. The last arm can stand
        // for the continues because SetCommandList lets nothing else through.
        var (filled, view) = (command_list_[command_info.MarkIndex], command_info.CommandType) switch
        {
            (UserShotCommand shot, Commands.StartUserShot) =>
                (com_shotinfo_.SetShotInfo(shot.ability_id, shot.power_ratio, shot.horizontal_spin, shot.vertical_spin), "shotinfo"),
            (UserShotCommand shot, _) => (com_shotinfo_.SetAbilityInfo(shot.ability_id), "abilityinfo"),
            (PlayItemCommand item, _) => (com_shotinfo_.SetItemInfo(item.item_id), "iteminfo"),
            _ => (com_shotinfo_.SetContinueInfo(), "continueinfo"),
        };
        if (!filled)
        {
            kx.Log.Error(dna.LogChannel.kAct, "failed to set " + view);
            return;
        }
        current_mark_index_ = place;
        // With three marks the last place is 2, so at place 2 the next button is hidden, and at
        // place 0 the back button.
        com_control_.SetActiveNextInfoButton(place < GetCapacityCommandInfo());
        com_control_.SetActiveBackInfoButton(place > 0);
        com_shotinfo_.PlayAppear();
    }

    /// <summary>
    /// Without marks the capacity is -1, and Page returns null for that place, which
    /// Control.PressMark ignores.
    /// </summary>
    CommandInfo? OnClickNextButton() => Page(Math.Min(current_mark_index_ + 1, GetCapacityCommandInfo()));
    CommandInfo? OnClickBackButton() => Page(Math.Max(current_mark_index_ - 1, 0));
    CommandInfo? Page(int place)
    {
        current_mark_index_ = place;
        return replay_command_info_list_.ElementAtOrDefault(place);
    }

    void OnCloseShotInfoEvent() => com_shotinfo_?.PlayLeave();
}
