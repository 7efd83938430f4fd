/*
 * Feeds a RoomInfo repeated and reordered member lists, and checks which user events it raises and
 * which players remain.
 */
using multiplay;
using multiplay.matchmake.replication.network.message;

namespace Zarvo.Tests.battle;

public class RoomInfoTests
{
    [Fact]
    public void Members_are_reported_once_when_they_come_go_or_lose_their_connection()
    {
        List<string> events = [];
        RoomInfo room = new() { onuserevent_ = (state, id) => events.Add($"{state} {id}") };
        room.RoomInformationReceived(Members([1, 2, 3], [0, 0, 0]));
        for (var i = 0; i < 2; i++) room.UserAssignmentReceived(new() { clientid = 3, userid = 30 });
        // This list drops 2, puts 3 before 1 and sets 0x80 in the state of 3. The repeat must add
        // no event.
        for (var i = 0; i < 2; i++) room.RoomInformationReceived(Members([3, 1], [0x80, 0]));

        Assert.Equal(["JOIN 3", "LEAVE 2", "DISCONNECT 3"], events);
        Assert.Equal([30, 0], room.Players.Select(player => player.userid_));

        static RoomInformation Members(long[] ids, byte[] states) =>
            new() { playermax = 4, playercnt = ids.Length, clientidlist = ids, userstate = states };
    }
}
