/*
 * Runs the steps that lead into a room, from the request to the server to the answer of the relay,
 * by calling their classes directly. Each step of the game also updates the Matching object, whose
 * notifications gather in replies. Hears waits for such a reply and makes sure that it is the only
 * one, while End does the waiting for a single LoginLobby step. Tests that need the battle modes
 * first call FetchModesAndRelay. Dispose ends the matching and Multiplay before the game in which
 * they run.
 */
using apinetwork;
using com.outgame.battle;
using kx.multiplay.gamemanagement.lobby;
using kx.multiplay.matchmake;
using kx.multiplay.relay;
using multiplay;
using multiplay.matchmake.replication.network.message;
using Zarvo.Server;
using Zarvo.Tests.net;
using static kx.multiplay.relay.RelayCodes;
using Mode = multiplay.Matching.MatchingMode;
using Reply = multiplay.Matching.NotificationType;
using Step = multiplay.LoginLobby.NotificationType;

namespace Zarvo.Tests.battle;

/// <summary>Getting into a room without the screens, with the built-in server and its relay.</summary>
public sealed class MatchingTests : IDisposable
{
    /// <summary>
    /// Initializers run from top to bottom, so the game exists before the Matching object is made.
    /// </summary>
    readonly Online game = new();
    readonly Matching matching = new();
    readonly List<Reply> replies = [];

    public MatchingTests()
    {
        game.Player.Patience = 600;
        // Set by assignment, while tests add further work with +=, which therefore runs after the
        // update of the matching.
        game.Player.AfterStep = matching.Update;
        matching.onnotification_ = (type, _) => replies.Add(type);
    }

    /// <summary>
    /// Host and port without the scheme, the form in which the login steps take an address. It is
    /// worked out on each access, so it follows a change of Define.ServerAddress.
    /// </summary>
    static string RelayAddress => new Uri(Define.ServerAddress!).Authority;
    static RealtimeMatchMaker? Room => kernel.Global.multiplayer!.GetLobby()?.GetMatchMaker() as RealtimeMatchMaker;

    public void Dispose()
    {
        matching.Term();
        Multiplay.Term();
        game.Dispose();
    }

    [Fact]
    public void A_step_that_fails_says_why_once_it_has_logged_out()
    {
        game.ConnectDirectly();
        (LoginLobby, int, Step)[] cases =
        [
            (new JoinRoom(), kRoomDoesNotExist, Step.ROOMCLOSE), (new JoinRoom(), kNoRandomMatch, Step.ROOMCLOSE),
            (new JoinRoom(), kRoomClosed, Step.ROOMFULL), (new JoinRoom(), kRoomFull, Step.ROOMFULL), (new JoinRoom(), kNotAllowed, Step.ERROR),
            (new AutoMatch(), kNoRandomMatch, Step.RANDOMMATCH_NOTFOUND), (new AutoMatch(), kRoomFull, Step.ERROR),
            (new CreateRoom(), kRoomFull, Step.ERROR),
        ];
        // The same refusal means different things to different steps: kRoomFull ends JoinRoom with
        // ROOMFULL, but AutoMatch and CreateRoom with ERROR.
        foreach (var (step, error, outcome) in cases)
        {
            Assert.True(step.Login(RelayAddress, tcp: true));
            game.Player.Until(() => Room != null);
            // The refusal is put in by hand as soon as there is a matchmaker, so the real relay
            // need not be brought to give it.
            Room!.client.on_answer!(kJoinRoom, null, error);
            // The answer alone reports nothing yet. The outcome appears only when the lobby is
            // gone, which End checks.
            Assert.Equal(Step.NONE, step.Notification);
            // The tuple is evaluated from left to right, so End has waited for the outcome before
            // Error is read.
            Assert.Equal((outcome, error), (End(step), step.Error));
        }

        // Nobody answers at the first address, and null stands for no address: there is no default.
        foreach (var address in new[] { "127.0.0.1:1", null })
        {
            JoinRoom step = new();
            step.Login(address, tcp: true);
            Assert.Equal(Step.ERROR, End(step));
        }
    }

    [Fact]
    public void A_search_for_friends_finds_those_who_are_connected()
    {
        game.ConnectDirectly();
        var own = state.User.GetUserId();
        RelayClient client = new() { address = RelayAddress, user_id = $"{own}" };
        RealtimeLobby lobby = new(client);
        var isIn = false;
        var isFound = false;
        lobby.logined_lobby_event = () => isIn = true;
        lobby.onfindfriendevent_ = ok => isFound = ok;
        // The two are joined into one delegate that runs the client before the lobby in every
        // step. Without it nothing here would move, as this lobby is not the one in kernel.Global.
        game.Player.AfterStep += client.Service + (Action)lobby.Process;
        // Before the login a search is refused at once.
        Assert.False(lobby.FindFriends([own]));
        lobby.RequestLogin();
        game.Player.Until(() => isIn);
        Assert.True(lobby.FindFriends([own + 1, own]));
        game.Player.Until(() => isFound);
        // Nobody with the number own + 1 is connected, so of the two only the player's own number
        // comes back.
        Assert.Equal([own], lobby.GetFrinedList());
        lobby.Term();
    }

    [Fact]
    public void Who_finds_no_ranked_room_makes_one_and_survives_one_lost_connection()
    {
        List<bool> paysWithGems = [];
        // Notes how each request to join is to be paid. The call itself goes on, since null is
        // returned in place of another answer.
        game.Disturb = call =>
        {
            if (call.Path == Define.kAPIMultiplayRoomJoin)
                paysWithGems.Add(Wire.Unpack<APIMultiplayRoomJoinRequest>(Define.GetEncript().Decrypt(call.Body)!).useGem);
            return null;
        };
        FetchModesAndRelay();
        Assert.True(matching.Join(MultiplayApiNetwork.BATTLEIDNONE, Mode.AUTOMATCH, usegem: true, 0));
        matching.Update();
        // The first request is still under way after one update, so a second one is turned down
        // instead of replacing it.
        Assert.False(matching.Join(MultiplayApiNetwork.BATTLEIDNONE, Mode.AUTOMATCH, usegem: true, 0));
        Hears(Reply.JOINROOM);
        // One request to join has been made, with gems, and one to create a room after the search
        // had found none.
        Assert.Equal((1, true), (game.CallsOf(Define.kAPIMultiplayRoomCreate), Assert.Single(paysWithGems)));

        var client = Room!.client;
        client.Abort();
        game.Player.Until(() => client.state != RelayClient.States.Joined);
        // Only once the client has joined again does an empty list of replies prove that the loss
        // was mended in silence.
        game.Player.Until(() => client.state == RelayClient.States.Joined);
        Assert.Empty(replies);
        client.Abort();
        Hears(Reply.ERROR_REALTIME);
        Assert.Null(kernel.Global.multiplayer!.GetLobby());
    }

    [Fact]
    public void A_profile_is_made_from_the_own_number_and_a_start_that_fails_stays_an_error()
    {
        FetchModesAndRelay();
        matching.Join(MultiplayApiNetwork.BATTLEIDNONE, Mode.FRIENDMATCH_CREATEROOM, usegem: false, 0);
        Hears(Reply.JOINROOM);
        game.Player.Until(() => matching.RoomInfo.Players is [{ name_: not null }]);

        var worker = kernel.Global.clientworker!;
        var sent = new kx.core.BinaryStream();
        // Diverts what the host sends into this stream, so the profile can be read here.
        worker.networkhost!.SendBinary = (bytes, _) => sent.SetBinary(bytes);
        // An actor number above 255 shows what becomes of it in the profile: the name keeps 300,
        // while the flag is 44, which is 300 - 256.
        Room!.actorid = 300;
        matching.RoomInfo.SendMyInfo();
        var profile = Assert.IsType<UserAssignment>(Message.CreateMessage(sent));
        Assert.Equal(("Name 300", 44), (profile.name, profile.nationalflag));

        // The offer that the player has joined is no longer known, so its cost cannot be sent.
        Room.actorid = matching.RoomInfo.Players[0].id_;
        matching.GetBattleInfo()!.info_ = null;
        // Handed to the worker as if it had been received, with the player's own number in the
        // order. The start needs the offer that has just been removed, and so it fails.
        worker.HandleMessage(new GameSetup { order = [Room.GetMyActorID()] });
        // Leaving is refused by now, and the failure is reported as ERROR_API all the same.
        Assert.False(matching.Leave());
        Hears(Reply.ERROR_API);
        Assert.Null(Room);
    }

    [Fact]
    public void The_screens_get_one_reply_and_the_older_kind_of_request_comes_first()
    {
        List<string> heard = [];
        game.ConnectDirectly();
        game.Player.AfterStep += Multiplay.Update;
        Multiplay.JoinMatch(Multiplay.JoinType.RANK_MATCH, usegem: false, Listener("early"));
        Multiplay.BattleModeStart(Listener("top"));
        // The request to join was made before the battle mode had started, so it is turned down,
        // and its reply comes before the one to the start.
        game.Player.Until(() => heard.Count == 2);
        Multiplay.JoinMatch((Multiplay.JoinType)4, usegem: false, Listener("odd"));
        Multiplay.JoinMatch(Multiplay.JoinType.FREE_MATCH_CREATE, usegem: false, Listener("room"));
        game.Player.Until(() => heard.Count == 4);
        // This listener must stay silent: the reply to the search goes to the search alone, so
        // "watch" is missing from the list below.
        Multiplay.InRoomNotification(Listener("watch"), null);
        Multiplay.RoomSeach(Multiplay.GetRoomPass(), Listener("search"));
        game.Player.Until(() => heard.Count == 5);
        Assert.Equal(["early NOT_ACCEPT", "top OK", "odd NOT_ACCEPT", "room JOINROOM", "search SEACH_OK"], heard);

        // Name and reply go into one list, so a single comparison covers their order and number as
        // well.
        Multiplay.Notification Listener(string name) => (type, _) => heard.Add($"{name} {type}");
    }

    /// <summary>
    /// Fetches the battle modes directly from the server. The relay is then reached at the same address, while the test's line carries no sockets.
    /// </summary>
    void FetchModesAndRelay()
    {
        // The address of the test's line is put back at the end, so later calls pass through it
        // again and can be watched with Disturb and CallsOf.
        var line = Define.ServerAddress;
        game.ConnectDirectly();
        Assert.True(matching.StartCheck());
        Hears(Reply.OK);
        Define.ServerAddress = line;
    }

    void Hears(Reply reply)
    {
        game.Player.Until(() => replies.Count > 0, $"{reply}");
        // Three more steps give a second reply the time to appear, which the comparison below
        // would then reveal.
        game.Player.Step(3);
        Assert.Equal([reply], replies);
        replies.Clear();
    }

    Step End(LoginLobby step)
    {
        var outcome = Step.NONE;
        // The notification is kept as it is read, so the value that ended the wait is the one
        // returned.
        game.Player.Until(() => (outcome = step.Notification) != Step.NONE);
        // A step may report its outcome only after it has taken down the lobby.
        Assert.Null(kernel.Global.multiplayer!.GetLobby());
        step.Term();
        return outcome;
    }
}
