/*
 * Waiting room of a free match, listed or private. The base scene asks for the canvas, which is
 * set up from the room's visibility and passcode. Confirming the popup only requests the opening;
 * the canvas changes once the room watch reports VISIBLE.
 */
using com.outgame.battle;
using com.outgame.battle.common;

namespace scene;

/// <summary>The waiting room of a free match. It shows the room's passcode, and a private room can be opened to anyone.</summary>
public class BattleMatchingFree() : BattleMatching(Multiplay.MatchType.FREE_MATCH)
{
    readonly com.outgame.battle.matching.Free free_ = new();
    readonly com.popup.roomopen.Content room_open_ = new();
    readonly SmallPopupHost popup_ = new();

    protected override Base CreateCanvas(int player_count)
    {
        // Read once, so that exactly one of the two init flags is set; with both, the canvas
        // refuses to load.
        var is_listed = Multiplay.GetRoomVisible();
        free_.SetBaseType(is_listed ? Base.Type.OpenFreeMatch : Base.Type.FreeMatch, player_count);
        free_.SetRoomNumber(Multiplay.GetRoomPass());
        free_.init_room_button = !is_listed;
        free_.init_on_room = is_listed;
        free_.on_open_button_ = () => popup_.Open(room_open_);
        room_open_.on_ok = () => popup_.Close(() => Multiplay.SetRoomVisible(true));
        return free_;
    }

    protected override void OnRoomOpened()
    {
        free_.SetOnRoom();
        // Starts the countdown from the leave time; a room listed from the start is locked at load
        // instead.
        free_.SetVisibleBackButtonLock(true);
    }

    protected override void Process()
    {
        room_open_.UpdateCOM();
        base.Process();
    }

    protected override void PlayOut(Action? onCompleted)
    {
        popup_.Close();
        base.PlayOut(onCompleted);
    }

    protected override void GoBack()
    {
        // A press that closes the popup does not also leave the room.
        if (!popup_.Close()) base.GoBack();
    }

    protected override void SceneBaseTerm()
    {
        popup_.Term();
        room_open_.Shutdown();
        base.SceneBaseTerm();
    }
}
