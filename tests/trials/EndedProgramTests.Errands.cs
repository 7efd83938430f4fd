/*
 * Supplies the errands that the test picks by position: a seed selects entry (seed - 1) % Count,
 * and the seeds above Count repeat the table with the slow server. An errand's Run is carried out
 * once while the states of the data folder are recorded, and again up to a recorded step when the
 * window is closed. Said marks the step from which the result has to last, and GoesOn finishes a
 * play that is resumed after a restart. A resumed play with a GoesOn has to end with the same
 * belongings as the undisturbed errand, so both ways must lead to the same result.
 */
using apinetwork;
using scene;
using Zarvo.Content;
using Zarvo.Fixtures;
using Zarvo.Server;
using Zarvo.Tests.editor;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;
using Zarvo.Tests.server;
using Zarvo.Tests.tutorial;
using static Zarvo.Tests.trials.BadNetworkTests;

namespace Zarvo.Tests.trials;

public sealed partial class EndedProgramTests
{
    /// <summary>The rays behind the words "Cup in!" and "Hole in one!".</summary>
    const string CupIn = "words/rays";
    /// <summary>
    /// The menu button from which the errands about settings and devices start, and the text that
    /// both ends the errands about a new character and serves as their Said.
    /// </summary>
    const string Options = "CommonSubMenuOptionBtn", NewFriend = "A new friend!";
    /// <summary>A character that a new player lacks, beside the one they have.</summary>
    const int Neighbour = 1002;
    /// <summary>
    /// The errand for this stage clears 11 stages beforehand, so that it is the twelfth that
    /// changes what is stored.
    /// </summary>
    const int LastOfTheIsland = 12;

    /// <summary>Each begins at home, in the middle of which the program may end.</summary>
    static readonly Dictionary<string, Errand> errands = new()
    {
        ["a spin"] = new(BadNetworkTests.errands["a spin"], "OK"),
        ["a hole"] = new(PlaysAHole, CupIn),
        [Continue] = new(player =>
        {
            BadNetworkTests.errands[Continue](player);
            // Without a Said, the errand counts as done only when Run returns, so it waits here
            // until the play is on again.
            player.Sees(Journey.Ball);
        }, GoesOn: player =>
        {
            var ball = new Golfer(player).Ball;
            UsesUpTheHearts(player, () => ball.GetStrokeCount(0, out var strokes) && strokes >= 4);
            // A play that was saved after it had been continued may go on without the question.
            // Then nothing is answered, and nothing is paid a second time.
            if (!player.IsShown("Play on?")) return;
            Taps(player, "recovery_all", "Yes");
            player.SeesNo("Play on?");
        }),
        ["a play given up"] = new(player =>
        {
            StartsTheFirstStage(player);
            // Leaves in the middle of the play, so that the title asks about it and the errand can
            // answer "No".
            kernel.SceneManager.RequestReplaceScene(IDs.kTitle);
            player.Reaches(IDs.kTitle);
            Taps(player, "Click to tee off!", "NegativeButton");
            player.SeesNo(Question);
        }, GoesOn: GivesUp),
        ["the present"] = new(BadNetworkTests.errands["the present"], "OKBtn"),
        ["a gift"] = new(player => Taps(player, "Gifts", "Open", "OK"), "OK"),
        ["a mission"] = new(player => Taps(player, "Missions", "Collect", "OK"), "OK"),
        ["all missions"] = new(player => Taps(player, "Missions", "TabCenter", "ButtonBulkReceive", "OK"), "OK"),
        ["a friend"] = new(player =>
        {
            Taps(player, "ButtonCharacter", "ButtonArrowLeft", "Unlock", "Get for gems");
            player.Sees(NewFriend);
        }, NewFriend),
        ["a friend in a gift"] = new(player =>
        {
            // The gift put in by Has holds this very character, so it is received here and not
            // bought for gems.
            Taps(player, "ButtonCharacter", "ButtonArrowRight", "Unlock", "Receive");
            player.Sees(NewFriend);
        }, NewFriend, Has: stored => Gifts.Send(stored, APIGiftListGet.GiftType.kAvatar, Neighbour, 1, 202, 0)),
        ["another friend to play with"] = new(player =>
        {
            Taps(player, "ButtonCharacter", "ButtonArrowRight", "Choose", "Yes");
            // No text is awaited for this choice, so the errand watches the session itself. The
            // same value is among the belongings that are compared.
            player.Until(() => ActiveSession.User.PlayCharacterId == Neighbour);
        }, Has: OwnsTheNeighbour),
        ["another favourite"] = new(player =>
        {
            Taps(player, "ButtonCharacter", "ButtonArrowRight", "ButtonFavorite", "Yes");
            player.Until(() => ActiveSession.User.GetFavoriteCharaId() == Neighbour);
        }, Has: OwnsTheNeighbour),
        ["an item"] = new(BadNetworkTests.errands["an item"]),
        ["a hole with an item"] = new(player =>
        {
            GoesToTheFirstStage(player);
            // Has stores two of this item, so one that is spent again after a restart leaves a
            // different count in the belongings.
            Taps(player, "ButtonItemSelectOnOff", Regular.Play, "item_2/ButtonCell", "GO!");
            HolesOutWithAnItem(player);
        }, CupIn, HolesOutWithAnItem, Has: stored => stored.Item(2).count = 2),
        ["all lives for gems"] = new(player =>
        {
            GoesToTheFirstStage(player);
            // Without a life, the play button brings an offer to refill them where the stage would
            // otherwise start.
            Taps(player, Regular.Play, "Refill all");
            player.Until(() => Lives > 0);
        }, Has: HasNoLife),
        ["a life for a video"] = new(player =>
        {
            GoesToTheFirstStage(player);
            Taps(player, Regular.Play, "ButtonWatchCM", "Yes");
            player.Until(() => Lives > 0);
        }, Has: HasNoLife),
        ["coins for a video"] = new(WatchesAVideoForASpin, Has: stored => stored.Money.coin = 0),
        ["the name"] = new(BadNetworkTests.errands["the name"]),
        ["the volume"] = new(player =>
        {
            Taps(player, Options, "Sound and language");
            player.Drag("BGMBase", new(-300, 0));
            player.Tap("CancelButton");
            // The entry can be pressed again once the dialog above it has gone, and only then is
            // the errand over.
            player.Until(() => player.CanPress("Sound and language"));
        }),
        ["another language"] = new(player =>
        {
            Taps(player, Options, "Sound and language", "BtnLanguage", "日本語", "PositiveButton", "CancelButton");
            player.Reaches(IDs.kTitle);
        }),
        ["a course of one's own"] = new(player =>
        {
            EditorLauncher.Open("first");
            player.Reaches(IDs.kTessarunvaldForEdit);
            player.Sees(Journey.Ball);
            Designer designer = new(player);
            designer.Choose("edit");
            designer.Choose("file");
            player.Tap("InputField");
            player.Type("-my-own");
            Taps(player, "save_local", "yes");
            player.Sees("Saved.");
            // Goes from the editor to the title, because Run takes the player home from wherever
            // the errand ends.
            kernel.SceneManager.RequestReplaceScene(IDs.kTitle);
            player.Reaches(IDs.kTitle);
        }, "Saved."),
        ["the last hole of an island"] = new(player =>
        {
            com.outgame.single.JumpToStage.RequestReplaceStageSelectScene(LastOfTheIsland);
            player.Reaches(IDs.kSingleStageSelect);
            player.Tap(Regular.Play);
            player.Reaches(IDs.kTessarunvald);
            HolesOutTheLast(player);
            player.Sees("Click to go on");
        }, CupIn, HolesOutTheLast, Cleared: LastOfTheIsland - 1),
        ["a hole of a tour"] = new(BadNetworkTests.errands["a hole of a tour"], CupIn),
        ["an account from another device"] = new(BadNetworkTests.errands["an account from another device"], "Your progress has arrived."),
        ["a move to another device"] = new(player =>
        {
            Taps(player, Options, "Play on another device", "UserInputCode");
            player.Type("secret word");
            Taps(player, "Get a code", "Copy");
            // The code is the third piece of the copied text: "x", an ideographic space, "y", a
            // line break and "z" are split into x, y and z, and index 2 gives z.
            var code = Zarvo.Engine.Platform.Clipboard.Split('\u3000', '\n')[2];
            // A second, newly registered player redeems the code with the same secret word. Run
            // has put its own server into this field before the errand begins.
            var other = new Client(BadNetworkTests.Server).Register();
            other.Ask(new APIAccountlinkCodePut(), new() { accountLinkCode = code, userCode = "secret word" });
        }),
        ["the lesson 5"] = Lesson(5, 2), ["the lesson 6"] = Lesson(6, 5), ["the lesson 7"] = Lesson(7, 6),
        ["the lesson 8"] = Lesson(8, 9), ["the lesson 9"] = Lesson(9, 10), ["the lesson 10"] = Lesson(10, 21),
    };

    static int Lives
    {
        get
        {
            ActiveSession.User.GetLifeInfo(out var lives, out _);
            return lives;
        }
    }

    /// <summary>
    /// Lets the player see one lesson in the given stage. Run marks the earlier lessons as seen:
    /// for lesson 5 the status becomes (1 &lt;&lt; 4) - 1 = 15, one bit for each of the four before
    /// it. All stages are cleared beforehand, so the stage can be opened whatever its number.
    /// </summary>
    static Errand Lesson(int lesson, int stage)
    {
        return new(player =>
        {
            com.outgame.single.JumpToStage.RequestReplaceStageSelectScene(stage);
            player.Reaches(IDs.kSingleStageSelect);
            player.Tap(Regular.Play);
            player.Reaches(IDs.kTessarunvald);
            Learns(player);
        }, GoesOn: Learns, Lesson: lesson, Cleared: int.MaxValue);

        // Serves as the end of Run and as GoesOn. After the lesson it makes a stroke and gives the
        // play up, so that the lesson, and no new result of the stage, is what remains.
        void Learns(Journey player)
        {
            new Pupil(player).GoesOnUntil(() => Pupil.HasSeen(lesson));
            player.Pull(0, 0.3f);
            player.SeesNo(Journey.Ball);
            GivesUp(player);
        }
    }

    /// <summary>
    /// Adds the character without looking for an earlier entry, which suits a new player, who lacks
    /// it.
    /// </summary>
    static void OwnsTheNeighbour(Player stored) => stored.Characters.Add(new() { userId = stored.Id, charaId = Neighbour });

    static void HasNoLife(Player stored)
    {
        stored.Status.infiniteExpirationDatetime = 0;
        // Puts the recovery as far ahead as an int reaches, so no life comes back during the hour
        // by which the test then moves the clock.
        stored.Status.maxLifeRecoveryTime = int.MaxValue;
    }

    /// <summary>Plays the first stage with a larger cup.</summary>
    static void HolesOutWithAnItem(Journey player)
    {
        Golfer golfer = new(player);
        // In a resumed play the item may have been used before the program ended. It is used only
        // if the player can aim and it has not been.
        if (golfer.Aims() && !golfer.Get<com.tessarunvald.game.Item>(com.tessarunvald.COMs.GameItem).IsUsed(0, 0)) golfer.UseItems(0);
        golfer.PlayToTheCup();
    }

    /// <summary>Plays the last stage of the first island, from the beginning or from where it was interrupted.</summary>
    static void HolesOutTheLast(Journey player)
    {
        Golfer golfer = new(player);
        // Single throws unless exactly one solution at par fits the stage. The loop picks each
        // stroke by the number already played: after two strokes it goes on with strokes[2], the
        // third. This needs a ball that lies where the solution left it.
        var strokes = Solution.Shipped.Single(line => line.Case == Solution.Par && new CourseDemands(line.Course).StageId == LastOfTheIsland).Strokes;
        while (golfer.Aims() && golfer.Ball.GetStrokeCount(0, out var played)) golfer.Shoot(strokes[played]);
    }

    /// <summary>
    /// Needs a running play, since it starts at the pause button, and ends at the stage selection,
    /// from where the callers go home.
    /// </summary>
    static void GivesUp(Journey player)
    {
        Taps(player, "pause_button/button_root/button", "retire_btn", "popup_common_btn_yes");
        player.Reaches(IDs.kSingleStageSelect);
    }
}
