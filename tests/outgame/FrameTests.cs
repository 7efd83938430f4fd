using apinetwork;
using com.outgame.basic;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.shell;
using Key = rna.GlobalCOM.Type;

namespace Zarvo.Tests.outgame;

public class FrameTests
{
    const int Hour = 3600;

    static Header Header => Utility.GetComponent<Header>(Key.OutGameHeader)!;
    static Footer Footer => Utility.GetComponent<Footer>(Key.OutGameFooter)!;

    static string TextOf(string name) => World.All<Text>().Single(text => text.Node.Name == name).Content;

    [Fact]
    public void The_header_counts_coins_down_and_reports_once()
    {
        using var player = PlainScene.Start(IDs.kHome);
        player.Reaches(IDs.kHome);
        Header.SetText(Header.Type.Coin, 1500);
        player.Sees("1500");
        var reports = 0;
        Assert.True(Header.SetCount(Header.Type.Coin, 100, 5, countUp: false, () => reports++));
        player.Wait(2.5f);
        Assert.InRange(int.Parse(TextOf("CoinNumber")), 1449, 1451);
        player.Wait(4);
        Assert.Equal(("1400", 1), (TextOf("CoinNumber"), reports));
    }

    [Fact]
    public void The_header_counts_down_to_each_life_until_they_are_full()
    {
        using var player = PlainScene.Start(IDs.kHome);
        player.Reaches(IDs.kHome);
        player.Sees("FULL");
        var max = ActiveSession.Config.GetUserMaxLife();
        var interval = ActiveSession.Config.GetIntervalSecondForLifeRecovery();
        ActiveSession.SoloPlayData.OfflinePlayStart(useLife: 2);
        foreach (var missing in (int[])[2, 1])
        {
            player.Until(() => TextOf("EnergyNumber") == $"{max - missing}" && TextOf("EnergyTimer").Contains(':'));
            kx.gameplay.unixtime.Manager.GetInstance().SetNowTimeServer(ActiveSession.Now + interval + 1);
        }
        player.Sees("FULL");
        Assert.Equal($"{max}", TextOf("EnergyNumber"));
    }

    [Fact]
    public void A_used_up_centre_button_releases_the_lock_and_earlier_screens_do_not_listen()
    {
        using var player = PlainScene.Start(IDs.kTourList);
        player.Tap("ButtonBack");
        player.Reaches(IDs.kTourTop);
        var taps = 0;
        Footer.SetPressCenterButtonAction(() => taps++);
        player.Tap("Join");
        player.Step(3);
        Assert.Equal("the tap lock is held", kernel.Global.scenemanager!.GetBusyReason());

        kernel.SceneManager.ResetButtonControl();
        player.Tap("Join");
        player.Tap("HomeButton");
        player.Reaches(IDs.kHome);
        Assert.Equal(1, taps);
        Assert.False(player.IsShown("ButtonBack"));
    }

    [Fact]
    public void A_tour_is_counted_down_in_its_last_two_days()
    {
        using var player = PlainScene.Start(IDs.kHome);
        player.Reaches(IDs.kHome);
        foreach (var (left, isShown) in (ReadOnlySpan<(int, bool)>)[(0, true), (-1, false), (48 * Hour, true), (48 * Hour + 1, false)])
        {
            // The clock is that of the machine, and may go on by a second between the two readings.
            long now;
            bool answer;
            do answer = Utility.IsShowTourCountdownTourTimer((now = ActiveSession.Now) + left);
            while (now != ActiveSession.Now);
            Assert.Equal(isShown, answer);
        }
    }

    [Fact]
    public void The_battle_frame_takes_requests_before_it_has_loaded_and_leaves_as_a_whole()
    {
        using var player = PlainScene.Start(IDs.kBattleTop);
        player.Reaches(IDs.kBattleTop);
        Assert.True(Utility.CheckComponentAll(kernel.Global.scenemanager!.active_scene!.camera));
        Assert.Null(Utility.GetComponent<Footer>(Key.OutGameHeader));
        var footer = Utility.GetComponent<LegacyFooter>(Key.OutGameLegacyFooter)!;
        var title = Utility.GetComponent<com.outgame.basic.Title>(Key.OutGameTitle)!;
        var backs = 0;
        Utility.SetClickEventFooterBack(() => backs++);
        footer.SetPlayButton(true, LegacyFooter.PlayType.BattleTop);
        footer.SetPlayButtonText(50);
        footer.SetAnimation(true);
        title.SetText("Battle!");
        title.SetAnimation(true);

        player.Sees("Battle!");
        player.Tap(LegacyFooter.CharaButton);
        player.Until(() => footer.canvas!.GetRawImage(LegacyFooter.CharaButtonIcon)!.Texture != null);
        player.Tap(LegacyFooter.BackButton);
        player.Tap(LegacyFooter.BackButton);
        Assert.Equal((2, true, false), (backs, player.IsShown(LegacyFooter.PlayButtonCoinIcon), player.IsShown(LegacyFooter.PlayButtonHeartIcon)));

        Assert.False(Utility.TermComponentAll());
        player.SeesNo("Battle!");
        Assert.Null(Utility.InternalGetComponent(Key.CharaIcon));
    }

    [Fact]
    public void Callers_share_one_drawing_of_an_icon()
    {
        using var player = PlainScene.Start(IDs.kTitle);
        player.Reaches(IDs.kTitle);
        var store = Utility.GetComponent<CharacterIconStore>(Key.OutGameMenu)!;
        List<Texture?> icons = [];
        store.ReadOrCreate(1002, icons.Add);
        store.ReadOrCreate(1002, icons.Add);
        player.Until(() => icons.Count == 2);
        store.ReadOrCreate(1002, icons.Add);
        Assert.Equal(3, icons.Count);
        Assert.NotNull(Assert.Single(icons.Distinct()));
    }
}
