using apinetwork;
using scene;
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

    /// <summary>Each begins at home, in the middle of which the program may end.</summary>
    static readonly Dictionary<string, Errand> errands = new()
    {
        ["a spin"] = new(BadNetworkTests.errands["a spin"], "OK"),
        ["a hole"] = new(PlaysAHole, CupIn),
        [Continue] = new(player =>
        {
            BadNetworkTests.errands[Continue](player);
            player.Sees(Journey.Ball);
        }, GoesOn: player =>
        {
            var ball = new Golfer(player).Ball;
            UsesUpTheHearts(player, () => ball.GetStrokeCount(0, out var strokes) && strokes >= 4);
            if (!player.IsShown("Play on?")) return;
            Taps(player, "recovery_all", "Yes");
            player.SeesNo("Play on?");
        }),
        ["a play given up"] = new(player =>
        {
            StartsTheFirstStage(player);
            kernel.SceneManager.RequestReplaceScene(IDs.kTitle);
            player.Reaches(IDs.kTitle);
            Taps(player, "Click to tee off!", "NegativeButton");
            player.SeesNo(Question);
        }, GoesOn: GivesUp),
        ["the present"] = new(BadNetworkTests.errands["the present"], "OKBtn"),
        ["a gift"] = new(player => Taps(player, "Gifts", "Open", "OK"), "OK"),
        ["a mission"] = new(player => Taps(player, "Missions", "Collect", "OK"), "OK"),
        ["a friend"] = new(player =>
        {
            Taps(player, "ButtonCharacter", "ButtonArrowLeft", "Unlock", "Get for gems");
            player.Sees("A new friend!");
        }, "A new friend!"),
        ["an item"] = new(BadNetworkTests.errands["an item"]),
        ["the name"] = new(BadNetworkTests.errands["the name"]),
        ["a hole of a tour"] = new(BadNetworkTests.errands["a hole of a tour"], CupIn),
        ["an account from another device"] = new(BadNetworkTests.errands["an account from another device"], "Your progress has arrived."),
        ["a move to another device"] = new(player =>
        {
            Taps(player, "CommonSubMenuOptionBtn", "Play on another device", "UserInputCode");
            player.Type("secret word");
            Taps(player, "Get a code", "Copy");
            var code = Zarvo.Engine.Platform.Clipboard.Split('\u3000', '\n')[2];
            var other = new Client(BadNetworkTests.Server).Register();
            other.Ask(new APIAccountlinkCodePut(), new() { accountLinkCode = code, userCode = "secret word" });
        }),
        ["the lesson 5"] = Lesson(5, 2), ["the lesson 6"] = Lesson(6, 5), ["the lesson 7"] = Lesson(7, 6),
        ["the lesson 8"] = Lesson(8, 9), ["the lesson 9"] = Lesson(9, 10), ["the lesson 10"] = Lesson(10, 21),
    };

    static Errand Lesson(int lesson, int stage)
    {
        return new(player =>
        {
            com.outgame.single.JumpToStage.RequestReplaceStageSelectScene(stage);
            player.Reaches(IDs.kSingleStageSelect);
            player.Tap(Regular.Play);
            player.Reaches(IDs.kTessarunvald);
            Learns(player);
        }, GoesOn: Learns, Lesson: lesson);

        void Learns(Journey player)
        {
            new Pupil(player).GoesOnUntil(() => Pupil.HasSeen(lesson));
            player.Pull(0, 0.3f);
            player.SeesNo(Journey.Ball);
            GivesUp(player);
        }
    }

    static void GivesUp(Journey player)
    {
        Taps(player, "pause_button/button_root/button", "retire_btn", "popup_common_btn_yes");
        player.Reaches(IDs.kSingleStageSelect);
    }
}
