/*
 * Scripts what a simulated player does in the game, so that the fault test can play each errand
 * once in peace and then again for each request it makes and each way that can fail. A script taps
 * widgets by name and waits for scenes, and ends normally when it has got what it came for. When a
 * fault has struck, the step hook throws out of the middle of a script, so cleanup belongs in
 * using or finally. The helpers build on each other, from the stage list to the stage to the last
 * heart. The test picks errands by their position and skips paths that earlier ones have met, so
 * their order decides where a path is tested.
 */
using apinetwork;
using scene;
using Zarvo.Server;
using Zarvo.Tests.battle;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;
using Zarvo.Tests.outgame;
using Zarvo.Tests.server;
using static Zarvo.Tests.trials.Regular;

namespace Zarvo.Tests.trials;

public sealed partial class BadNetworkTests
{
    /// <summary>
    /// The test compares the errand with the two starts to choose the saved data and the first
    /// scene. The other two names are keys in both tables and must match there.
    /// </summary>
    internal const string FirstStart = "the first start", NextStart = "the next start", Battle = "a battle", Continue = "a continue";
    const string Options = "CommonSubMenuOptionBtn", Password = "secret word";

    /// <summary>The paths whose failure does not matter to the player, so the game says nothing about it.</summary>
    static readonly string[] unnoticed = [apinetwork.Define.kAPISoloReplayUploadUrlGet, "/uploads"];

    /// <summary>What a player may want to do, by name. Except for the two starts, each errand begins at home.</summary>
    internal static readonly Dictionary<string, Action<Journey>> errands = new()
    {
        ["a spin"] = player =>
        {
            player.Tap("RouletteBtn");
            player.Reaches(IDs.kRoulette);
            Taps(player, "Prizes", "CancelButton", Play, "OK");
        },
        // A replay is only uploaded when a stage is cleared for the first time.
        [FirstStart] = player =>
        {
            // Nothing has been prepared for this errand, so it finds its own way home before the
            // hole.
            GoesHome(player);
            PlaysAHole(player);
        },
        [NextStart] = GoesHome,
        [Continue] = player =>
        {
            // The offer to play on only comes when the hearts are gone. The errand ends when the
            // question has disappeared, not at the tap.
            UsesUpTheHearts(player);
            Taps(player, "recovery_all", "Yes");
            player.SeesNo("Play on?");
        },
        ["a replay"] = player =>
        {
            GoesToTheFirstStage(player);
            Taps(player, "ButtonSuperPlayList", "Watch");
            player.Reaches(IDs.kTessarunvaldForReplay);
            // The list only comes back after the replay has run its course, which takes longer
            // than a change of scene.
            player.Patience = 60;
            player.Reaches(IDs.kSuperPlayList);
        },
        ["an item"] = player =>
        {
            GoesToTheFirstStage(player);
            Taps(player, "ButtonItemSelectOnOff", Play, "item_2/ButtonCell", "Yes, please");
            player.SeesNo("Yes, please");
        },
        ["missions"] = player => Taps(player, "Missions", "Collect", "OK", "TabCenter", "ButtonBulkReceive", "OK", "TabRight"),
        ["a friend"] = player =>
        {
            Taps(player, "ButtonCharacter", "ButtonArrowLeft", "Unlock", "Get for gems");
            player.Sees("A new friend!");
            // Closes the notice about the friend, so that the favorite button can be tapped.
            player.Key(Zarvo.Engine.KeyCode.Escape);
            Taps(player, "ButtonFavorite", "Yes");
        },
        ["the present"] = player => Taps(player, "PresentBtn", "PlayAdVideoBtn", "Open it!", "OKBtn"),
        ["the ranks"] = player =>
        {
            GoesToTheFirstStage(player);
            Taps(player, "ButtonScoreboard", "CancelButton");
        },
        ["a tour"] = player =>
        {
            StartsATourStage(player);
            Taps(player, "pause_button/button_root/button", "retire_btn", "popup_common_btn_yes");
            player.Reaches(IDs.kTourList);
        },
        ["the places of a tour"] = player =>
        {
            GoesToTheTour(player);
            Taps(player, "ScoreboardBtn", "CancelButton", "Rewards", "CancelButton", "Missions", "CancelButton", "Ranking");
            player.Reaches(IDs.kTourRanking);
        },
        ["the name"] = player =>
        {
            Taps(player, Options, "Sound and language", "PopupCommonLbtn", "name");
            player.Type("Kenta");
            Taps(player, "PopupCommonBtn", "CancelButton");
        },
        ["a code for another device"] = player =>
        {
            Taps(player, Options, "Play on another device", "UserInputCode");
            player.Type(Password);
            Taps(player, "Get a code", "Copy", "CancelButton");
        },
        ["an account from another device"] = player =>
        {
            // Plays the other device: a new client registers an account of its own and gets a code
            // for it under the password that is typed below.
            var code = new Client(Server).Register().Ask(new APIAccountlinkCodeGet(), new() { userCode = Password }).accountLinkCode;
            kernel.SceneManager.RequestReplaceScene(IDs.kTitle);
            Taps(player, "AccountBtn", "BtnInputTakeOver", "AdministerSentCode");
            player.Type(code);
            player.Tap("GuestSettingsCode");
            player.Type(Password);
            player.Tap("PositiveButton");
            player.Tap("Replace");
            player.Sees("Your progress has arrived.");
        },
        ["gifts"] = player => Taps(player, "Gifts", "Open", "OK", "No limit", "Open", "OK"),
        ["rooms"] = player =>
        {
            player.GoesToBattlesFromHome();
            Taps(player, "Free match", "Enter a number");
            player.Type("00001");
            // The answer to the typed number is cancelled. Only the room that the player makes is
            // expected to open.
            Taps(player, "Join", "CancelButton", "Free match", "Make a room");
            player.Reaches(IDs.kBattleMatchingFree);
            player.Tap("back_button");
            player.Reaches(IDs.kBattleTop);
        },
        [Battle] = player => MeetsARival(player, "play back_door solve"),
        ["the way back into a battle"] = player =>
        {
            // The mark is set before the new login, so that the game starts with it. The change
            // passed on is empty because only the login is needed.
            ActiveSession.User.SetMayBeInBattle(true);
            ComesBackWith(player, _ => { });
        },
        ["a video for a heart"] = player =>
        {
            UsesUpTheHearts(player);
            player.Tap("recovery_one");
            player.SeesNo("Play on?");
        },
        ["a video for a spin"] = player =>
        {
            // Prepared players have 5000 coins. Without this the wait for more than zero coins
            // would be over before the video.
            ComesBackWith(player, stored => stored.Money.coin = 0);
            WatchesAVideoForASpin(player);
        },
        ["a hole of a tour"] = player =>
        {
            StartsATourStage(player);
            Tourist.Wins(player);
            player.Reaches(IDs.kTourList);
        },
        ["the menus"] = player => Taps(player, "News", "CancelButton", "Profile", "CancelButton", "Gifts", "CancelButton"),
    };

    /// <summary>Other ways in which an errand may end without a fault: the player goes home in the middle of it.</summary>
    static readonly Dictionary<string, Action<Journey>> otherEnds = new()
    {
        [Battle] = player => MeetsARival(player, "play back_door leave"),
        // A player who comes back to the interrupted game plays the last shot again.
        [Continue] = player =>
        {
            // Leaves at the question without paying. What the player owns then also counts as a
            // sound end when a fault breaks the continue.
            UsesUpTheHearts(player);
            kernel.SceneManager.RequestReplaceScene(IDs.kTitle);
            player.Reaches(IDs.kTitle);
        },
    };

    /// <summary>
    /// Taps strictly in the given order. An exception from one tap leaves the rest undone.
    /// </summary>
    internal static void Taps(Journey player, params string[] widgets) => Array.ForEach(widgets, player.Tap);

    /// <summary>Plays a ranked battle against another program, which takes its time.</summary>
    static void MeetsARival(Journey player, string order)
    {
        player.GoesToBattlesFromHome();
        player.Patience = 300;
        // Declared before the rival, so it is disposed of after it: the folder must outlive the
        // process that uses it.
        using var data = new TemporaryFolder();
        using var rival = Child.Start("rival", "rival", Server, "", Path.Combine(data.Path, "rival"));
        try
        {
            // Both orders are written at once and wait in the pipe until the rival reads them.
            foreach (var line in new[] { "rank", "play back_door dawdle" }) rival.StandardInput.WriteLine(line);
            // Keeps emptying the rival's output, since a full pipe would block it in the middle of
            // the battle.
            _ = rival.StandardOutput.ReadToEndAsync();
            Rival self = new(player, TextWriter.Null);
            self.Obey("rank");
            // "play back_door solve" becomes the three words "play", "back_door" and "solve".
            self.Obey(order.Split(' '));
        }
        finally
        {
            // Also reached when a fault interrupts the battle. The wait makes sure that the
            // process has gone before its folder is removed.
            rival.Kill();
            rival.WaitForExit();
        }
    }

    /// <summary>Changes the player's data on the server, and logs in again, so that the game learns of it.</summary>
    static void ComesBackWith(Journey player, Action<Player> change)
    {
        OnServer(player.DataFolder, change);
        kernel.SceneManager.RequestReplaceScene(IDs.kTitle);
        // The scene change is only requested above, so the title is awaited before the way home
        // begins.
        player.Reaches(IDs.kTitle);
        GoesHome(player);
    }

    internal static void WatchesAVideoForASpin(Journey player)
    {
        player.Tap("RouletteBtn");
        player.Reaches(IDs.kRoulette);
        Taps(player, Play, "Watch a video");
        // Needs a player without coins, or it returns before the video has paid anything.
        player.Until(() => ActiveSession.User.GetCoin() > 0);
    }

    static void StartsATourStage(Journey player)
    {
        GoesToTheTour(player);
        // Play is tapped twice: at the top of the tour it leads to the list, and in the list to
        // the stage.
        foreach (var scene in (IDs[])[IDs.kTourList, IDs.kTessarunvald])
        {
            player.Tap(Play);
            player.Reaches(scene);
        }
    }

    static void GoesToTheTour(Journey player)
    {
        player.Tap("HomeArrowR");
        player.Wait(0.5f);
        player.Tap(Play);
        player.Reaches(IDs.kTourTop);
    }

    internal static void GoesToTheFirstStage(Journey player)
    {
        // Both parts are needed, since the same scene also shows other stages.
        PlaysUntil(player, () => kernel.Global.scenemanager!.active_scene_id == IDs.kSingleStageSelect && Online.Single.SelectStageId == 1);
        player.Reaches(IDs.kSingleStageSelect);
    }

    internal static void StartsTheFirstStage(Journey player)
    {
        GoesToTheFirstStage(player);
        player.Tap(Play);
        player.Reaches(IDs.kTessarunvald);
    }

    static void UsesUpTheHearts(Journey player)
    {
        StartsTheFirstStage(player);
        // The condition never holds, so only the question whether to play on ends the shooting.
        UsesUpTheHearts(player, () => false);
    }

    /// <summary>Shoots until there is no heart left, or until the condition holds.</summary>
    internal static void UsesUpTheHearts(Journey player, Func<bool> isEnough)
    {
        while (true)
        {
            player.Until(() => player.IsShown(Journey.Ball) || player.IsShown("Play on?"));
            // The condition is only asked between shots, while the ball is waiting, and the
            // question has precedence over it.
            if (player.IsShown("Play on?") || isEnough()) return;
            // So weak a shot is meant to stay short of the cup and use up a heart.
            player.Pull(degrees: 0, power: 0.05f);
            // Lets the shot get under way. Otherwise the ball could still be shown from the last
            // aim and count as the next turn.
            player.Wait(1);
        }
    }

    internal static void PlaysAHole(Journey player)
    {
        StartsTheFirstStage(player);
        player.Pull(degrees: 0, power: 0.6f);
        // Shows that the first shot has left, so the second pull cannot belong to the same aim.
        player.SeesNo(Journey.Ball);
        player.Pull(degrees: 0, power: 0.6f);
        player.Sees("Click to go on");
    }
}
