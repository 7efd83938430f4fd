using scene;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;
using static Zarvo.Tests.trials.Regular;

namespace Zarvo.Tests.trials;

public sealed partial class BadNetworkTests
{
    const string FirstStart = "the first start", NextStart = "the next start";

    /// <summary>Paths whose failure costs the player nothing, so that the game does not speak of it.</summary>
    static readonly string[] unnoticed = [apinetwork.Define.kAPISoloReplayUploadUrlGet, "/uploads"];

    /// <summary>All but the two starts begin at home.</summary>
    static readonly Dictionary<string, Action<Journey>> errands = new()
    {
        ["a spin"] = player =>
        {
            player.Tap("RouletteBtn");
            player.Reaches(IDs.kRoulette);
            Taps(player, "Prizes", "CancelButton", Play, "OK");
        },
        // Only a first clear uploads its replay.
        [FirstStart] = player =>
        {
            GoesHome(player);
            PlaysAHole(player);
        },
        [NextStart] = GoesHome,
        ["a continue"] = player =>
        {
            StartsTheFirstStage(player);
            while (!player.IsShown("Play on?"))
            {
                player.Pull(degrees: 0, power: 0.05f);
                player.Wait(1);
                player.Until(() => player.IsShown(Journey.Ball) || player.IsShown("Play on?"));
            }
            Taps(player, "recovery_all", "Yes");
            player.SeesNo("Play on?");
        },
        ["a replay"] = player =>
        {
            GoesToTheFirstStage(player);
            Taps(player, "ButtonSuperPlayList", "Watch");
            player.Reaches(IDs.kTessarunvaldForReplay);
            player.Patience = 60;
            player.Reaches(IDs.kSuperPlayList);
        },
        ["an item"] = player =>
        {
            GoesToTheFirstStage(player);
            Taps(player, "ButtonItemSelectOnOff", Play, "item_1/ButtonCell", "Yes, please");
            player.SeesNo("Yes, please");
        },
        ["missions"] = player => Taps(player, "Missions", "Collect", "OK", "TabCenter", "ButtonBulkReceive", "OK"),
        ["a friend"] = player =>
        {
            Taps(player, "ButtonCharacter", "ButtonArrowRight", "Unlock", "Get for gems");
            player.Sees("A new friend!");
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
            player.Tap("HomeArrowR");
            player.Wait(0.5f);
            foreach (var scene in (IDs[])[IDs.kTourTop, IDs.kTourList, IDs.kTessarunvald])
            {
                player.Tap(Play);
                player.Reaches(scene);
            }
            Taps(player, "pause_button/button_root/button", "retire_btn", "popup_common_btn_yes");
            player.Reaches(IDs.kTourList);
        },
        ["the menus"] = player => Taps(player, "News", "CancelButton", "Profile", "CancelButton", "Gifts", "CancelButton"),
    };

    static void Taps(Journey player, params string[] widgets) => Array.ForEach(widgets, player.Tap);

    static void GoesToTheFirstStage(Journey player)
    {
        PlaysUntil(player, () => kernel.Global.scenemanager!.active_scene_id == IDs.kSingleStageSelect && Online.Single.SelectStageId == 1);
        player.Reaches(IDs.kSingleStageSelect);
    }

    static void StartsTheFirstStage(Journey player)
    {
        GoesToTheFirstStage(player);
        player.Tap(Play);
        player.Reaches(IDs.kTessarunvald);
    }

    static void PlaysAHole(Journey player)
    {
        StartsTheFirstStage(player);
        player.Pull(degrees: 0, power: 0.6f);
        player.SeesNo(Journey.Ball);
        player.Pull(degrees: 0, power: 0.6f);
        player.Sees("Click to go on");
    }
}
