using apinetwork;
using multiplay;
using MatchingMode = multiplay.Matching.MatchingMode;

namespace com.outgame.battle;

/// <summary>
/// What the battle screens ask of the matching. Each request gets exactly one reply: at once when it is refused, else from a later
/// <see cref="Update"/>.
/// </summary>
public static class Multiplay
{
    const int battleid_ = MultiplayApiNetwork.BATTLEIDNONE;

    // The mode of matching for each join type.
    static readonly MatchingMode[] kModes =
        [MatchingMode.AUTOMATCH, MatchingMode.FRIENDMATCH_CREATEROOM, MatchingMode.FRIENDMATCH_JOINROOM, MatchingMode.FRIENDMATCH_AUTOMATCH];

    static Matching? matching_;
    static Notification? top_notification_, room_notification_;

    public enum MatchType { NONE, RANK_MATCH, FREE_MATCH }
    public enum JoinType { RANK_MATCH, FREE_MATCH_CREATE, FREE_MATCH_JOIN, FREE_MATCH_AUTO_JOIN }
    public enum NotificationType { NONE, OK, SEACH_OK, ERROR_RELAY, ERROR_API, JOINROOM, GAMESTART, REJOIN_INGAME, LOGOUT, NOT_ACCEPT }

    public delegate void Notification(NotificationType type, int errorcode);

    /// <summary>Null outside a room.</summary>
    static RoomInfo? Room => matching_?.RoomInfo is { } room && room.IsInRoom() ? room : null;
    static BattleRuleInfo? Rule => Room != null ? matching_!.GetBattleRule() : matching_?.GetBattleRule(battleid_);

    public static void BattleModeStart(Notification? notification) =>
        Forward(notification, ref top_notification_, () => CreateMatching().StartCheck());

    public static void RoomSeach(int roompass, Notification? notification) =>
        Forward(notification, ref top_notification_, () => CreateMatching().RoomSeach(roompass));

    public static void JoinMatch(JoinType type, bool usegem, Notification? notification) =>
        Forward(notification, ref room_notification_, () => Enum.IsDefined(type) && matching_?.Join(battleid_, kModes[(int)type], usegem, 0) == true);

    public static void RoomSeachAndJoin(bool usegem, int roompass, Notification? notification) =>
        Forward(notification, ref room_notification_, () => matching_?.Join(battleid_, MatchingMode.FRIENDMATCH_JOINROOM, usegem, roompass) == true);

    public static void RoomLeave(Notification? notification) =>
        Forward(notification, ref room_notification_, () => Room != null && matching_!.Leave());

    /// <summary>Waits for the next thing that happens to the room, and from now on tells who comes and goes.</summary>
    public static void InRoomNotification(Notification? notification, RoomInfo.UserEvent? user_event) =>
        Forward(notification, ref room_notification_, () =>
        {
            Room?.onuserevent_ = user_event;
            return Room != null;
        });

    public static void Update() => matching_?.Update();

    /// <summary>Ends the matching. A room that it has joined stays, for the game.</summary>
    public static void Term()
    {
        matching_?.Term();
        matching_ = null;
        top_notification_ = null;
        room_notification_ = null;
    }

    public static MatchType GetMatchingType() => Room == null ? MatchType.NONE : ToMatchType(matching_!.GetMatchingType());
    public static bool GetRoomVisible() => Room?.GetRoomVisible() == true;

    public static bool SetRoomVisible(bool visible)
    {
        Room?.SetRoomVisible(visible);
        return Room != null;
    }

    public static BattleInfo? GetBattleInfo() => (Room != null ? matching_!.GetBattleInfo() : null) ?? matching_?.GetBattleInfo(battleid_);
    public static BattleRuleInfo.BattleRule GetBattleRuleInfo() => Rule?.rule_ ?? default;
    public static BattleRuleInfo.BattleRuleUI GetBattleRuleUIInfo() => Rule?.ui_ ?? default;
    public static List<BattleInfo.Stage>? GetBattleStageInfo() => GetBattleInfo()?.stage_;
    public static BattleInfo.MatchingInfo? GetMatchingInfo(MatchType type) => GetBattleInfo()?.info_?.Find(way => ToMatchType(way.id_) == type);
    public static BattleInfo.Cost? GetRankBattleCost() => GetMatchingInfo(MatchType.RANK_MATCH)?.cost_;
    public static BattleInfo.Cost? GetFreeBattleCost() => GetMatchingInfo(MatchType.FREE_MATCH)?.cost_;
    /// <summary>Seconds for which the player must stay in the room.</summary>
    public static int GetLeaveTime() => GetBattleInfo()?.GetMatchingInfo(matching_!.GetMatchingType())?.leavetime_ ?? 0;
    public static List<RoomInfo.PlayerData>? GetPlayerData() => matching_?.RoomInfo.Players;
    public static int GetRoomPass() => matching_?.RoomPass ?? 0;

    static Matching CreateMatching() => matching_ ??= new() { onnotification_ = NotificationEvent };

    static MatchType ToMatchType(MathcingType type) =>
        type switch { MathcingType.eRank => MatchType.RANK_MATCH, MathcingType.eFriend => MatchType.FREE_MATCH, _ => MatchType.NONE };

    static void Forward(Notification? notification, ref Notification? target, Func<bool> request)
    {
        if (notification == null) return;
        if (request()) target = notification;
        else notification(NotificationType.NOT_ACCEPT, 0);
    }

    static void NotificationEvent(Matching.NotificationType type, int errorcode)
    {
        // Cleared first: the reply may make the next request.
        var target = top_notification_ ?? room_notification_;
        top_notification_ = null;
        room_notification_ = null;
        target?.Invoke(Enum.IsDefined(type) ? (NotificationType)type : NotificationType.NOT_ACCEPT, errorcode);
    }
}
