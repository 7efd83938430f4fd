/*
 * Plays the game's popups through simulated input and compares what the player sees with the
 * session and the server's database. A test starts a Journey, taps widgets by node name or by
 * displayed text, and waits for a marker that proves the expected popup or screen is there.
 * Helpers at the end prepare an account by writing straight into the database or by clearing a
 * stage, so this has to happen before the step that shows the result. The session, language,
 * server address and download list are static state, which is why the order of steps matters and
 * why some tests put values back.
 */
using apinetwork;
using com.popup;
using kx.gameplay.language;
using scene;
using Zarvo.Engine;
using Zarvo.Server;
using Zarvo.Tests.net;
using Zarvo.Tests.server;
using static apinetwork.APIGiftListGet;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace Zarvo.Tests.journeys;

public class PopupJourneys
{
    /// <summary>
    /// Node names of the buttons that close or answer popups. Close is the default closer of Visit,
    /// so a popup that ends with another button has to name it.
    /// </summary>
    const string Close = "CancelButton", Yes = "PositiveButton", No = "NegativeButton", Options = "CommonSubMenuOptionBtn";
    const string Gifts = "CommonSubMenuRemunerationBtn";

    /// <summary>
    /// Walks from screen to screen in one long session, because a popup can be opened only where
    /// its button stands. Steps that change the screen go through GoesTo or plain taps, and the
    /// walk must be back on the right screen before the next Visit.
    /// </summary>
    [Theory]
    [InlineData("English")]
    [InlineData("日本語")]
    public void Every_popup_opens_from_its_screen_and_closes_by_its_button_and_by_escape(string language)
    {
        // The length keeps the two names apart, 7 for English and 3 for 日本語. Another language with
        // 7 or 3 characters would get a name that is already taken.
        using var player = Journey.StartAtHome($"Popups_{language.Length}");
        // The hours put the deadlines at clearly different distances: 5 hours, then about 3, 5 and
        // 11 days. The gifts stay unopened in this test.
        SendGifts(player, (GiftType.kGem, 0, 10, 5), (GiftType.kAvatar, 1001, 1, 76), (GiftType.kCoin, 0, 500, 130), (GiftType.kItem, 1, 3, 280));
        if (language != "English")
        {
            // The change of language ends on the title screen, so the player has to go home again
            // before the first Visit. Text looks its string up when it is called and therefore
            // returns the new language from here on.
            ChangeLanguage(player, language);
            player.Tap(Text(TypeTitle.e_TapStartBtn));
            player.Reaches(IDs.kHome);
        }

        // The inner Visit runs during the first opening of the outer popup. So the history is
        // opened and closed twice, then the gem popup is closed by its button, opened again and
        // closed by Escape.
        Visit("GemButton", "HistoryBtn", () => Visit("HistoryBtn", "FreeGemNumberText"));
        Visit("CommonSubMenuProfileBtn", "user_id");
        Visit(Gifts, "ThumbIconImage", () => Visit("HistoryBtn", "UnderFrame"));
        Visit("CommonSubMenuInfoBtn", "cellTxt", () =>
        {
            player.Tap("cBtn");
            player.Sees("cellBannerImage");
            Visit(AppText.GetText(e_Info, 207), "bodyContentTxt", closer: "returnBtn");
        });
        Visit("CommonSubMenuMissionBtn", "TabCenter", () => Visit("ButtonDetail", Text(TypeMission.e_MissionDetailsTitle), closer: Yes));
        Visit("PresentBtn", "PlayAdVideoBtn", () => Visit("RewardListBtn", Text(TypeRoulette.e_OfferListBtn)));
        Visit(Options, Text(TypeOption.e_Option_Return_Title), () =>
        {
            Visit(Text(TypeOption.e_Option_System_Title), "BGMBase", () =>
            {
                Visit("BtnLanguage", "CellRoot", closer: Yes);
                // All data is there, and the system shows no reminders.
                Assert.False(player.IsShown("PopupCommonRbtn") || player.IsShown("PopupPushToggleBtn"));
                // This popup is opened by a plain tap, since choosing a flag and typing a name
                // should happen once. The Visit after its closing then tries both ways of leaving
                // it.
                player.Tap("PopupCommonLbtn");
                player.Tap("CountryBtn");
                player.Tap(AppText.GetText(e_Profile, 2002));
                player.Tap(Yes);
                player.SeesNo("choose_button");
                // The list remembers the flag that is chosen, but not yet saved.
                Visit("CountryBtn", "choose_button", closer: Yes);
                player.Tap("name");
                player.Type("Kenta");
                player.Key(KeyCode.Enter);
                player.Sees(Text(TypeProfile.e_NicknameDialogFinishing));
                player.Tap(Close);
                Visit("PopupCommonLbtn", "NameRoot");
            });
            Visit(Text(TypeOption.e_Option_Help_Title), Text(TypeOption.e_BasicPlayTitle),
                () => Visit(Text(TypeOption.e_BasicOperationsTitle), Text(TypeOption.e_BasicOperationsDetail)));
            // Without a network to link and a server to join, these two would lead nowhere.
            player.SeesNo(Text(TypeEtc.e_AccountLinkageDialogHTitle));
            player.SeesNo(Text(TypeOption.e_AccountCooperationCancellation));
            // The marker is the path of the data folder, so the popup counts as open only when it
            // names the folder of this very journey.
            Visit(Text(TypeEtc.e_InheritanceCodeIssueDialogTitle), player.DataFolder, closer: No);
            Visit(Text(TypeOption.e_OptionOtherTitle), Text(TypeOption.e_TermsOfServiceTitle),
                () => Visit(Text(TypeOption.e_PrivacyPolicyTitle), Text(TypeOption.e_PrivacyPolicyTextAndroid)));
            // Moves the list of options, so that the entries for credits and licences can be
            // tapped.
            player.Drag(Text(TypeOption.e_OptionOtherTitle), new(0, 300));
            // The credits get four seconds to run before Leave takes its photograph.
            Visit(Text(TypeOption.e_OptionCreditTitle), AppText.GetText(e_Option, 1202), () => player.Wait(4));
            Visit(Text(TypeCommon.e_CommonLicenseTitle), "scrollbar");
        });
        // Only the end is compared, so letters that stood in the name field before the typing do
        // not matter.
        Assert.EndsWith("Kenta", ActiveSession.User.GetUserName());
        // Country 2 is the entry tapped under profile text 2002. Checking it after the popups were
        // closed in both ways shows that neither way took the choice back.
        Assert.Equal(2, ActiveSession.User.GetSelectedCountryId());

        GoesTo("RouletteBtn", IDs.kRoulette);
        Visit("ContentListBtn", "SkinContentTxt");
        // A spin costs 200 coins, and the gift of 500 was never opened, so the button leads to the
        // shortage dialog and not to a spin.
        Visit("ButtonCenter", Text(TypeRoulette.e_CoinShortageErrorDialogBtn2), closer: No);
        GoesTo("ButtonBack", IDs.kHome);
        GoesTo("ButtonCharacter", IDs.kCharaSelect);
        Visit("ButtonCenter", "TextForSkinName", closer: No);
        Visit("ButtonShare", "ButtonSubmit");
        // The next character is not owned yet. The same ButtonCenter that showed the skins before
        // now opens the popup with the ways to unlock.
        player.Tap("ButtonArrowRight");
        player.Sees(AppText.GetText(e_Chara, 1000201));
        Visit("ButtonCenter", "UnlockMeansRoot");
        GoesTo("ButtonBack", IDs.kHome);

        // These two are opened by a direct call and not by a widget, hence VisitBy with its own
        // action.
        VisitBy(() => PopupOpener.Simple<ModelPlay>(TypeSingle.e_ModelPlayTitle), "PlayBtn");
        VisitBy(() => PopupOpener.Simple<RouletteRecommend>(TypeCommon.e_CommonCoinsAccumulated), "RouletteTransitionBtn");

        // Plain taps, because Yes leaves the home screen and the popup could not be opened a
        // second time. The two popups after it belong to the title screen.
        player.Tap(Options);
        player.Tap(Text(TypeOption.e_Option_Return_Title));
        player.Tap(Yes);
        player.Reaches(IDs.kTitle);
        Visit("RightBtn", "CellRoot", closer: Yes);
        Visit("AccountBtn", player.DataFolder, closer: No);

        void GoesTo(string button, IDs id)
        {
            player.Tap(button);
            player.Reaches(id);
        }

        void Visit(string opener, string marker, Action? inside = null, string closer = Close) =>
            VisitBy(() => player.Tap(opener), marker, inside, closer);

        // Opens the popup twice, once to leave by its button and once by Escape. The action must
        // therefore be repeatable, and inside, which runs the first time only, must end with this
        // popup in front again. The marker must not appear on the screen behind, or SeesNo would
        // wait for something that stays.
        void VisitBy(Action open, string marker, Action? inside = null, string closer = Close)
        {
            open();
            player.Until(() => player.IsShown(marker), marker);
            inside?.Invoke();
            Leave(marker, closer);
            open();
            player.Until(() => player.IsShown(marker), marker);
            player.Wait(1);
            player.Key(KeyCode.Escape);
            player.SeesNo(marker);
        }

        void Leave(string marker, string closer)
        {
            // The pause lets the popup come to rest, so that the photograph does not show it in
            // motion.
            player.Wait(1.5f);
            player.Photograph("popup " + marker);
            player.Tap(closer);
            player.SeesNo(marker);
        }
    }

    /// <summary>
    /// Follows the number of coins through the gift popup. Gifts without a deadline stand under "No
    /// limit" and the others under "Limited", so the tab has to fit the gift that was sent.
    /// </summary>
    [Fact]
    public void Gifts_are_opened_singly_and_ten_at_once_and_then_stand_in_the_history()
    {
        // The clock asks this variable through the lambda, so assigning to it later moves the time
        // without a new clock. Being declared before the player, the clock is also disposed after
        // it.
        var ahead = TimeSpan.Zero;
        using outgame.ServerClock clock = new(() => ahead);
        using var player = Journey.StartAtHome();
        var coins = ActiveSession.User.GetCoin();
        // Twelve gifts of one coin are more than one "Open all" takes, which is ten. One opened
        // singly and ten at once make 11 coins and leave 1 gift.
        SendGifts(player, [.. Enumerable.Repeat((GiftType.kCoin, 0, 1, 0), 12)]);
        player.Tap(Gifts);
        player.Tap("Open");
        player.Sees("・Coins × 1");
        player.Tap(Yes);
        player.Tap("Open all");
        player.Tap(Yes);
        Assert.Equal((coins + 11, 1), (ActiveSession.User.GetCoin(), ActiveSession.User.HavingNotReceivedGiftCount));

        player.Tap("History");
        player.Sees("HistoryNumber");
        player.Wait(1);
        player.Key(KeyCode.Escape);
        // The twelfth gift, left over by the first "Open all", is taken now, which brings the sum
        // to coins + 12.
        player.Tap("Open all");
        player.Tap(Yes);
        player.Sees("No gifts at the moment");
        Assert.Equal(coins + 12, ActiveSession.User.GetCoin());

        // A character that the player has already is replaced by coins.
        SendGifts(player, (GiftType.kAvatar, 1001, 1, 5));
        player.Tap("Limited");
        player.Tap("Open");
        player.Sees("ContentErrorTxt");
        Assert.False(player.IsShown("ContentListTxt") || player.IsShown("ContentMainTxt"));
        // The replacement is worth 200 coins: 12 from the first gifts and 200 make 212.
        Assert.Equal(coins + 212, ActiveSession.User.GetCoin());
        player.Tap(Yes);

        // The deadline passes while the box is open.
        SendGifts(player, (GiftType.kCoin, 0, 1, 5));
        // The popup is already open while the gift goes straight into the database. Leaving the
        // tab and coming back brings the new gift into view.
        player.Tap("No limit");
        player.Tap("Limited");
        player.Sees("Hours left");
        // The gift was sent with five hours left, so six hours ahead is one hour past its
        // deadline, while the open list still offers it.
        ahead = TimeSpan.FromHours(6);
        player.Tap("Open");
        player.Sees("Too late");
        player.Tap(Yes);
        player.Sees("No gifts at the moment");
    }

    /// <summary>
    /// Carries one balance through a mission, a gift, a spin, a purchase and a played hole. The
    /// stored amount and the header are compared after each step that changes it.
    /// </summary>
    [Fact]
    public void Server_and_header_agree_on_the_coins_from_a_mission_over_a_gift_and_a_spin_to_a_hole_with_a_bought_friend()
    {
        using var player = Journey.StartAtHome();
        // The mission asks for three stages, and they have to be cleared before the popup can
        // offer "Collect".
        for (var i = 0; i < 3; i++) ClearsFirstStage(player);
        SendGifts(player, (GiftType.kCoin, 0, 700, 0));
        // Read after the three stages, so that what they earned is part of the base. The mission
        // then adds 50 and the gift 700, together 750.
        var coins = ActiveSession.User.GetCoin();

        Taps("Missions", "TabCenter");
        player.Sees("Play 3 stages today");
        Taps("Collect", Yes, Close);
        AssertCoins(coins + 50);
        Taps(Gifts, "Open", Yes, Close);
        AssertCoins(coins + 750);

        player.Tap("RouletteBtn");
        player.Reaches(IDs.kRoulette);
        Taps("ButtonCenter", "OKBtn");
        // The prize may be 150 coins, so two results are possible.
        AssertCoins(coins + 550, coins + 700);
        // The spin has two possible results, so the base is read anew. Even without a prize at
        // least 550 coins are left, enough for the character at 400.
        coins = ActiveSession.User.GetCoin();
        player.Tap("ButtonBack");
        player.Reaches(IDs.kHome);

        player.Tap("ButtonCharacter");
        player.Reaches(IDs.kCharaSelect);
        player.Tap("ButtonArrowRight");
        player.Sees("Gorongbo");
        Taps("Unlock", "Get for coins");
        player.Sees("A new friend!");
        player.Key(KeyCode.Escape);
        AssertCoins(coins - 400);
        Taps("Choose", "Yes");
        player.Reaches(IDs.kHome);

        com.outgame.single.JumpToStage.RequestReplaceStageSelectScene(1);
        player.Reaches(IDs.kSingleStageSelect);
        player.Tap("ButtonCenter");
        player.Reaches(IDs.kTessarunvald);
        // 1002 is the character bought and chosen above; the result of the play must name it and
        // not the one the player began with.
        Assert.Equal(1002, new game.Golfer(player).PlayToTheCup().charaId);
        player.Tap("Click to go on");
        player.Reaches(IDs.kSingleStageSelect);
        // The earnings of the hole are not a fixed number. The session must show more than before,
        // and then its amount is what server and header have to match.
        Assert.True(ActiveSession.User.GetCoin() > coins - 400);
        AssertCoins(ActiveSession.User.GetCoin());

        void Taps(params string[] widgets) => Array.ForEach(widgets, player.Tap);

        // Takes the amounts that are allowed, reads the stored one and then waits for the header
        // to show exactly that. The database is read once without waiting, so the server must have
        // finished by the time of the call; only the header gets time. Thousands separators are
        // removed first, so "1,250" equals 1250.
        void AssertCoins(params int[] expected)
        {
            using var sql = OpenServer(player);
            var stored = Players.Find(sql, state.User.GetUserId())!.Money.coin;
            Assert.Contains(stored, expected);
            player.Until(() => World.All<Text>().Single(text => text.Node.Name == "CoinNumber").Content.Replace(",", "") == $"{stored}");
        }
    }

    /// <summary>
    /// The old player gets a code on the first journey, and a second journey on the same server
    /// uses it. With progress, the second folder already has an account of its own, so the question
    /// has to appear; without it, the move goes through unasked.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_account_moves_to_another_data_folder_by_its_transfer_code_and_replaces_progress_there_only_after_a_question(bool hasProgress)
    {
        using TestServer server = new(options => options with { Time = TimeProvider.System });
        // These two values are all that passes from the first journey to the second. The first is
        // disposed before the second starts, while the server outlives both.
        int userId;
        string copied;
        using (var old = Journey.Start(() => OpenTitleOn(server)))
        {
            old.GoesHomeFromTitle();
            userId = state.User.GetUserId();
            ClearsFirstStage(old);
            using (Sql sql = new(Path.Combine(server.Folder, "server.db")))
                Change(sql, stored =>
                {
                    stored.Money.coin = 4321;
                    // Leaves only the lambda, so the 4321 coins are still saved. The battle is
                    // added just for the case with progress, where its message is expected at the
                    // end.
                    if (!hasProgress) return;
                    // It ends while the player moves.
                    stored.LastBattle = new() { RewardType = (int)BattleRewardType.eVictory, RewardId = 20100, MatchingType = 1 };
                    stored.BattleTotals.Add(new() { matchingType = 1 });
                });
            // This play, which earns 20 coins, could not be sent so far.
            com.data.SoloResultStore.SavePlayData(new() { playData = new Client("").NewPlay(2, 9, after: ActiveSession.Now - 60) }, forceSave: false);
            old.Tap(Options);
            old.Tap("Play on another device");
            // The first attempt is made without a password and must be refused; the second, after
            // the typing, gives the code.
            old.Tap("Get a code");
            old.Sees("Please fill in every field.");
            old.Tap(Close);
            old.Tap("UserInputCode");
            old.Type("secret word");
            old.Tap("Get a code");
            old.Tap("Copy");
            old.Sees("Copied!");
            copied = Platform.Clipboard;
            // The text must end right after the password, as \z allows no final line break. The
            // ideographic spaces matter as well, since the code is cut out at them below.
            Assert.Matches("^Transfer code\u3000:\u3000\\S+\nPassword\u3000:\u3000secret word\\z", copied);
        }

        using var player = Journey.Start(() => OpenTitleOn(server));
        // Gives the second folder its own account and returns to the title, where the code is
        // entered. The tour result and the play that are stored next stand for data this account
        // has not sent yet.
        if (hasProgress)
        {
            player.GoesHomeFromTitle();
            player.Tap(Options);
            player.Tap(Text(TypeOption.e_Option_Return_Title));
            player.Tap(Yes);
            player.Reaches(IDs.kTitle);
            new rna.localdata.TourResult().SaveData(new() { tourId = 1 });
            ActiveSession.SoloPlayData.SetData(new() { playdataList = [new()] });
        }
        var newcomer = state.User.GetUserId();
        player.Tap("AccountBtn");
        player.SeesNo("BtnFacebook");
        // Splitting at ideographic spaces and line breaks gives "Transfer code", ":", the code and
        // so on, so the code has index 2.
        EntersCode(player, copied.Split('\u3000', '\n')[2], "secret word");
        if (hasProgress)
        {
            player.Sees("Replace your progress?");
            // Cancelling must change nothing: the newcomer is still logged in, and "Sign in" asks
            // again without the code being typed a second time.
            player.Tap("Cancel");
            player.SeesNo("Replace your progress?");
            player.Tap("Sign in");
            player.Sees("Replace your progress?");
            Assert.Equal(newcomer, state.User.GetUserId());
            player.Tap("Replace");
        }
        // What stands in the way of the new login, as a full disk would, may not cost the player the account.
        var obstacle = kx.core.Path.GetRootPath(kx.core.Path.PathType.ePersistentData) + "uha.bytes.new~";
        // A directory that bears the name of the file to be written makes the writing fail.
        if (!hasProgress) Directory.CreateDirectory(obstacle);
        player.Expect("uha.bytes could not be written");
        player.Sees("Your progress has arrived.");
        // The transfer stays in the table as long as the new login could not be stored, and is
        // gone once it was. That gives 1 row with the obstacle and 0 without.
        using (Sql sql = new(Path.Combine(server.Folder, "server.db")))
            Assert.Equal(hasProgress ? 0 : 1, sql.Number("SELECT count(*) FROM transfers"));
        if (!hasProgress) Directory.Delete(obstacle);
        // What the other player has not sent yet must not count for this one.
        Assert.False(new com.data.tour.Result().HasLocalData() || ActiveSession.SoloPlayData.GetData().playdataList.Count > 0);
        player.Tap(Close);
        player.SeesNo("AccountBtn");
        player.GoesHomeFromTitle();
        if (hasProgress) player.Sees("The battle ended while you were away. You win!");
        // The sum is 4341 only if the play that was still unsent on the old device reached the
        // account, with its 20 coins.
        Assert.Equal((userId, 4321 + 20), (state.User.GetUserId(), ActiveSession.User.GetCoin()));
        Assert.Equal(2 + 1, Online.Single.GetAreaInfo()[0].iUserSoloAreaResult?.totalStarCount);
        Assert.DoesNotContain(player.Lines, line => line.Contains("secret word"));
    }

    /// <summary>
    /// A client with the same login plays the part of the other device and redeems a code there.
    /// The game here then has to find its login outdated, yet keep the interrupted play for the
    /// same user.
    /// </summary>
    [Fact]
    public void Who_comes_back_from_another_device_gets_to_the_code_and_goes_on_with_the_play_that_was_interrupted_here()
    {
        using TestServer server = new(options => options with { Time = TimeProvider.System });
        using var player = Journey.Start(() => OpenTitleOn(server));
        player.GoesHomeFromTitle();
        RunningPlay.Prepare(1, []);
        var login = ActiveSession.Auth.GetData();
        Client other = new(server.Address) { Id = login.userId, Session = login.sessionId, Token = login.token };
        APIAccountlinkCodePutRequest move = new() { userCode = "secret word" };
        // The code is issued for the password in userCode, and the request that redeems it carries
        // both. The password is therefore set first and the code filled in afterwards.
        move.accountLinkCode = other.Ask(new APIAccountlinkCodeGet(), new() { userCode = move.userCode }).accountLinkCode;
        other.Ask(new APIAccountlinkCodePut(), move);

        player.StartAgain(() => OpenTitleOn(server));
        player.Tap("Click to tee off!");
        player.Sees("start anew");
        // Starting anew would give up the account. Refusing leaves the player on the title, where
        // the code can be entered.
        player.Tap(No);
        player.SeesNo("start anew");
        player.Tap("AccountBtn");
        EntersCode(player, move.accountLinkCode, move.userCode);
        player.Tap("Replace");
        player.Sees("Your progress has arrived.");
        player.Tap(Close);
        player.SeesNo("AccountBtn");
        player.Tap("Click to tee off!");
        player.Sees("Pick up where you left off?");
        Assert.Equal(login.userId, state.User.GetUserId());
    }

    /// <summary>
    /// Each volume is closed in another way: the music by Escape, the effects by restarting while
    /// the popup is still open. Both must be 0 in the stored settings and in the running sound
    /// manager.
    /// </summary>
    [Fact]
    public void The_volumes_are_kept_when_escape_or_the_end_of_the_program_closes_their_popup()
    {
        using var player = Journey.StartAtHome();
        Quieten("BGMBase");
        player.Key(KeyCode.Escape);
        player.SeesNo("BGMBase");
        Starts();
        player.GoesHomeFromTitle();
        Quieten("SeBase");
        Starts();
        var settings = ActiveSession.System.systemSettings.Load();
        Assert.Equal((0, 0), (settings.bgmVolume, settings.seVolume));
        var sounds = kernel.Global.soundmanager!;
        Assert.Equal((0, 0), (sounds.BGM.GetMasterVolume(), sounds.SE.GetMasterVolume()));

        void Quieten(string slider)
        {
            // The options button stands on the home screen, so callers have to be there. The drag
            // of 300 to the left pushes the slider to its lower end.
            player.Tap(Options);
            player.Tap("Sound and language");
            player.Drag(slider, new(-300, 0));
        }

        void Starts()
        {
            player.StartAgain(Journey.OpenTitle);
            player.Reaches(IDs.kTitle);
        }
    }

    /// <summary>
    /// Shows the small popups one after another and then works with the last one, the room number,
    /// which is why that one is not removed in the loop.
    /// </summary>
    [Fact]
    public void A_room_number_takes_five_digits_and_can_be_cleared_at_once()
    {
        using var player = Journey.StartAtHome();
        var room = -1;
        Small popup = new();
        com.popup.roominput.Content input = new() { on_join = number => room = number };
        ContentBase[] contents =
        [
            new com.popup.freematch.Content { pay_number = 120 }, new com.popup.roomopen.Content(), new com.popup.replaycomfirm.Content(),
            new com.popup.liferecovery.Content(), input,
        ];
        // Has to run before the first AddContent, since nothing else here updates the popup, and
        // the wait for add_popup would not end.
        Drive(popup, contents);
        foreach (var content in contents)
        {
            popup.AddContent(content);
            player.Until(() => content.add_popup);
            player.Wait(0.5f);
            player.Photograph("popup " + content.GetType().Namespace);
            if (content != input) popup.RemoveContent(content);
        }

        var join = input.instance!.FindAny<Button>("room_input_join");
        player.Tap("room_input_bg");
        player.Type("98765");
        // Emptying the field in one go, and not digit by digit, must also clear the fifth digit
        // and disable the join button.
        TextEntry.Current!.Content = "";
        player.Step(2);
        Assert.False(join.Interactable || player.IsShown("room_input_4_text"));
        // Six digits are typed and the field keeps five, "01234", which reaches the callback as
        // the number 1234.
        player.Type("012345");
        player.Tap("room_input_join");
        Assert.Equal(1234, room);
    }

    /// <summary>
    /// Buys once with the network and once without. The callback adds one answer per attempt, so
    /// the list shows both the number of attempts and their order.
    /// </summary>
    [Fact]
    public void Lives_are_bought_in_the_small_popup_and_a_failure_leaves_it_in_reach()
    {
        using var player = Journey.StartAtHome();
        ActiveSession.User.GetGem(out var gems, out _, out _);
        List<bool> answers = [];
        Small popup = new();
        com.popup.liferecovery.Content lives = new() { finished_buy_ = answers.Add };
        Drive(popup, lives);
        popup.AddContent(lives);
        player.Tap("heart_recovery_buy");
        player.Until(() => answers.Count == 1);
        ActiveSession.User.GetGem(out var left, out _, out _);
        Assert.Equal((true, gems - ActiveSession.Config.GetAmountOfGemForFullLifeRecovery()), (answers[0], left));

        kx.gameplay.apinetwork.Manager.GetInstance().OfflineMode = true;
        player.Tap("heart_recovery_buy");
        // Matches only when there are exactly two answers and the second is a failure. The close
        // button must then react, or the player would be stuck in the popup.
        player.Until(() => answers is [_, false]);
        player.Until(() => player.CanPress("heart_recovery_close"));
    }

    /// <summary>
    /// Lets the download fail first and then succeed, with a local file server in place of the
    /// usual source.
    /// </summary>
    [Fact]
    public void Missing_data_is_fetched_at_once_and_a_failure_is_told()
    {
        using FileServer server = new();
        using var player = Journey.StartAtHome();
        player.Expect("load error");
        kx.core.Path.ResourcePath = server.Address;
        // Puts a bundle on the download list that the device does not have, so there is something
        // to fetch. The server has no such file yet, and the first attempt must fail.
        downloader.DLList.AddDict("islands", new() { hash = $"{1:x32}" });
        try
        {
            player.Tap(Options);
            player.Tap("Sound and language");
            Fetch("Something went wrong");
            using (MemoryStream bundle = new())
            {
                // Disposing the archive writes the end of an empty but valid zip file. It closes
                // the stream too, but ToArray still works on a closed MemoryStream.
                new System.IO.Compression.ZipArchive(bundle, System.IO.Compression.ZipArchiveMode.Create).Dispose();
                server.Files["assetbundle/android/islands.asset"] = bundle.ToArray();
            }
            Fetch("Everything is on your device now.");
            player.Tap("Get everything now");
            player.Sees("You have everything already.");
        }
        finally
        {
            // List and path are static, so they are put back even when an assertion fails;
            // otherwise they would reach into other tests.
            downloader.DLList.SetDict([]);
            kx.core.Path.ResourcePath = null;
        }

        void Fetch(string outcome)
        {
            player.Tap("Get everything now");
            player.Sees("Fetch all courses");
            player.Tap(Yes);
            player.Sees("0.00%");
            player.Sees(outcome);
            player.Tap("OK");
            player.SeesNo(outcome);
        }
    }

    /// <summary>
    /// Stands in for a scene that would update the popup: a routine calls the popup first and then
    /// its contents, once per frame. The loop has no end of its own, so one call per popup is
    /// enough.
    /// </summary>
    static void Drive(Small popup, params ContentBase[] contents)
    {
        App.Current.Routines.Start(EngineContext.instance.GetBehaviour(), Drive());
        popup.SetAnimation(true);

        System.Collections.IEnumerator Drive()
        {
            while (true)
            {
                popup.UpdateCOM();
                foreach (var content in contents) content.UpdateCOM();
                yield return null;
            }
        }
    }

    static string Text<T>(T name) where T : unmanaged, Enum => AppText.GetText(name);

    /// <summary>
    /// Expects the home screen in English, because it taps an English text. The message and the
    /// title are checked in Japanese, so another language would need its own texts. Ends on the
    /// title screen.
    /// </summary>
    static void ChangeLanguage(Journey player, string language)
    {
        foreach (var widget in new[] { Options, "Sound and language", "BtnLanguage", language, Yes }) player.Tap(widget);
        player.Sees("これからは日本語で表示します。");
        player.Tap(Close);
        player.Reaches(IDs.kTitle);
        player.Sees("クリックしてティーオフ！");
    }

    /// <summary>
    /// Given to Start and StartAgain as the opening action, so that the address is in place before
    /// the title opens, also after a restart.
    /// </summary>
    static void OpenTitleOn(TestServer server)
    {
        Define.ServerAddress = server.Address;
        Define.JoinedServer = server.Address;
        Journey.OpenTitle();
    }

    /// <summary>
    /// Enter after the code moves on to the password, which is typed without another tap; Enter
    /// after the password sends both.
    /// </summary>
    static void EntersCode(Journey player, string code, string password)
    {
        player.Tap("BtnInputTakeOver");
        player.Tap("AdministerSentCode");
        player.Type(code);
        player.Key(KeyCode.Enter);
        player.Type(password);
        player.Key(KeyCode.Enter);
    }

    /// <summary>
    /// Clears stage 1 and waits for the server's answer, so that the database already holds the
    /// play when the caller goes on. A refusal fails the test at once instead of letting it run
    /// into a timeout.
    /// </summary>
    static void ClearsFirstStage(Journey player)
    {
        var isSent = false;
        Online.Clear(1);
        Online.Single.RequestSyncResultData(_ => isSent = true, () => Assert.Fail("The server refused the play."));
        player.Until(() => isSent);
        Online.Single.ResultEnd();
    }

    /// <summary>
    /// Single throws unless there is exactly one database below the data folder. Tests with their
    /// own TestServer open the file in its folder instead.
    /// </summary>
    static Sql OpenServer(Journey player) => new(Directory.GetFiles(player.DataFolder, "server.db", SearchOption.AllDirectories).Single());

    static void SendGifts(Journey player, params (GiftType Type, int Id, int Count, int HoursLeft)[] gifts)
    {
        using var sql = OpenServer(player);
        var now = ActiveSession.Now;
        Change(sql, stored =>
        {
            // Hours become a point in time in seconds, 5 hours being now + 18000. Zero hours are
            // stored as 0, which means no deadline.
            foreach (var (type, id, count, hours) in gifts) Server.Gifts.Send(stored, type, id, count, 202, now, hours > 0 ? now + hours * 3600 : 0);
        });
    }

    /// <summary>
    /// Works on the player who is logged in at the moment, so a login must exist. The whole record
    /// is read, changed and saved in one go, and the session's own copy does not change by this.
    /// </summary>
    static void Change(Sql sql, Action<Player> change)
    {
        var stored = Players.Find(sql, state.User.GetUserId())!;
        change(stored);
        Players.Save(sql, stored);
    }
}
