/*
 * Exercises the popups of kernel.Popup and the older ones made through kernel.COM: opening,
 * stacking, closing, failing and reporting back. Callbacks add words to one shared list, and the
 * tests compare that list to prove both what ran and in which order. Requests are only taken up in
 * later steps, so a test calls Settle or Until before it looks at the result. Stacking is read
 * from the canvas orders of the visible frames and of the filter that lies under the top one.
 */
using com.gui;
using com.hud.popup;
using com.popup;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Zarvo.Tests.shell;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using GiftType = apinetwork.APIGiftListGet.GiftType;

namespace Zarvo.Tests.popups;

public sealed class PopupTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so every test has its own game and
    /// its own empty list. The constructor waits for the title scene, and Dispose ends the game.
    /// </summary>
    readonly Journey player = PlainScene.Start(scene.IDs.kTitle, nameof(PopupTests));
    readonly List<string> happened = [];

    public PopupTests() => player.Reaches(scene.IDs.kTitle);

    public void Dispose() => player.Dispose();

    /// <summary>
    /// The null row presses Escape instead of a button, which must count as no. The answer has to
    /// be reported before the end.
    /// </summary>
    [Theory, InlineData("PositiveButton", "yes"), InlineData("NegativeButton", "no"), InlineData(null, "no")]
    public void A_dialog_runs_the_chosen_action_closes_and_reports_its_end(string? button, string answer)
    {
        Ask();
        player.Sees("Your last round is still waiting");
        player.Photograph("dialog");
        if (button == null) player.Key(KeyCode.Escape);
        else player.Tap(button);
        Settle();
        Assert.Equal([answer, "closed"], happened);
        Assert.Empty(FrameOrders);
        // The button of the scene below must take taps again once the dialog has gone.
        player.Tap("home");
        player.Reaches(scene.IDs.kHome);
    }

    [Fact]
    public void A_dialog_takes_no_tap_while_it_comes_in()
    {
        kernel.Popup.RequestPlayInDialog(Text(24), Text(55), Dialog.Options.None, () => happened.Add("yes"), null);
        // Waits only until the message hangs in its frame, not until the entrance is over. Settle
        // here would let the entrance finish, and the tap would then be a valid one.
        player.Until(() => World.Find("TextMessage")?.Path.StartsWith("Cute") == true);
        player.App.Tap("PositiveButton");
        Settle();
        Assert.Empty(happened);
    }

    [Fact]
    public void Nine_popups_stack_and_a_tenth_is_dropped()
    {
        // Open asserts that even the tenth request is accepted, so the refusal shows only in the
        // two expected messages.
        for (var i = 0; i < 10; i++) Open<PopupMessage>($"{i}");
        player.Expect("upper-limited over popup size");
        player.Expect("Failed to request");
        Settle();
        // Frames take every second order: 3001, 3003 and so on up to 3017. The filter sits one
        // below the top frame, at 3016, and drops to 3014 once the top popup has closed.
        Assert.Equal(Enumerable.Range(0, 9).Select(i => 3001 + 2 * i), FrameOrders);
        Assert.Equal(3016, FilterOrder);

        player.Tap("CancelButton");
        Settle();
        Assert.Equal(["8"], happened);
        Assert.Equal(3014, FilterOrder);
    }

    [Fact]
    public void Closing_all_goes_from_the_top_and_then_tells_everyone_who_asked()
    {
        foreach (var name in (string[])["lowest", "middle", "top"]) Open<PopupMessage>(name);
        Settle();
        kernel.Popup.RequestPlayOutAll(() => happened.Add("done"));
        // A scene change closes the popups too, so two requests to close everything run together
        // here. Each popup must still report only once.
        kernel.SceneManager.RequestReplaceScene(scene.IDs.kHome);
        player.Reaches(scene.IDs.kHome);
        Assert.Equal(["top", "middle", "lowest", "done"], happened);
    }

    [Fact]
    public void An_answer_closes_the_popup_that_has_asked_and_no_other()
    {
        kernel.Popup.AddContent<PopupMessage>(out var asking);
        kernel.Popup.RequestPlayIn(FrameType.Simple, HeaderType.Simple, asking, null, null, () => happened.Add("asking"), out _);
        Open<PopupMessage>("above");
        Settle();
        // The asking popup is covered, so its request has to wait. Nothing closes now, but one tap
        // on the upper popup later closes both.
        kernel.Popup.RequestPlayOut(asking!);
        Settle();
        Assert.Empty(happened);
        player.Tap("CancelButton");
        Settle();
        Assert.Equal(["above", "asking"], happened);

        Open<PopupMessage>("next");
        Settle();
        // The content has already closed, so this late request must not hit the popup that is now
        // on top.
        kernel.Popup.RequestPlayOut(asking!);
        Settle();
        Assert.Single(FrameOrders);
    }

    [Fact]
    public void Closing_all_does_not_wait_for_a_popup_whose_data_never_comes()
    {
        player.Expect("was dropped: all popups close");
        Open<PopupMessage>("shown");
        // The list gets no SetContent call and so never finishes loading. A fixed wait follows
        // instead of Settle, and the dropped popup must not report a close.
        Open<PopupRewardList>("never");
        player.Wait(1);
        kernel.SceneManager.RequestReplaceScene(scene.IDs.kHome);
        player.Reaches(scene.IDs.kHome);
        Assert.Equal(["shown"], happened);
    }

    [Fact]
    public void What_opens_over_a_raised_dialog_lies_above_it()
    {
        Ask();
        Open<PopupMessage>("plain");
        Ask();
        // A dialog starts at 10000, where a plain popup alone would get 3001. The plain one opened
        // over it continues from there with 10002, and the filter lies under the top frame at
        // 10003.
        Assert.Equal([10000, 10002, 10004], FrameOrders);
        Assert.Equal(10003, FilterOrder);
    }

    [Fact]
    public void The_back_key_is_for_the_top_popup_also_in_front_of_a_loading_cover()
    {
        // This popup is opened first, so it is the lower one.
        PopupMessage.Open(Text(24), Text(23), () => happened.Add("lower"));
        Ask();
        player.Key(KeyCode.Escape);
        Settle();
        Assert.Equal(["no", "closed"], happened);

        LoadingCover.Show(() => happened.Add("covered"));
        player.Until(() => happened.Contains("covered"));
        // The loading cover is up, but the key must still reach the popup that remains.
        player.Key(KeyCode.Escape);
        Settle();
        Assert.Equal("lower", happened[^1]);
        // No popup is left and the cover is still up, so this key must do nothing: the title has
        // to be the scene after the cover has gone.
        player.Key(KeyCode.Escape, waits: false);
        LoadingCover.Hide();
        player.Reaches(scene.IDs.kTitle);
    }

    [Fact]
    public void A_popup_that_is_higher_than_a_wide_window_gets_smaller()
    {
        Zarvo.Engine.Screen.FixedOrientation = Zarvo.Engine.ScreenOrientation.Landscape;
        PopupMessage.Open(Text(23), Text(79), () => happened.Add("closed"));
        // No size is measured. That the button can still be tapped in the wide window is the proof
        // that the popup fits.
        player.Tap("CancelButton");
        player.Until(() => happened.Contains("closed"));
    }

    [Fact]
    public void A_close_asked_for_at_the_end_of_the_entrance_is_carried_out()
    {
        // The request comes from the popup's own callback, and no tap follows, so only this
        // request can bring about the close.
        PopupMessage.Open(Text(24), Text(23), () => happened.Add("closed"), () => kernel.Popup.RequestPlayOut());
        Settle();
        Assert.Equal(["closed"], happened);
    }

    [Fact]
    public void A_content_that_fails_is_dropped_and_the_game_goes_on()
    {
        foreach (var line in (string[])["a component not found", "failed to Component", "that phase is", "Invalid InitializeContent", "was dropped"])
            player.Expect(line);
        // Ten failures are one more than the nine popups that can stack. The popups opened
        // afterwards still appear, so a dropped one must give its place back.
        for (var i = 0; i < 10; i++) Open<WithoutView>("never");
        kernel.Popup.AddContent<PopupSelected>(out var choices);
        // The second cell has neither text nor action and must get no view, which leaves one cell
        // to be found.
        choices!.SetupCell([new() { CellTextMessage = Text(1), OnTap = () => { } }, new()]);
        kernel.Popup.RequestPlayIn(FrameType.Cute, HeaderType.Cute, choices, null, null, null, out _);
        Settle();
        Assert.Single(World.All<view.PopupDialogSelectedCellBaseView>());

        Open<PopupMessage>("sound");
        Settle();
        player.Key(KeyCode.Escape);
        Settle();
        Assert.Equal(["sound"], happened);
    }

    [Fact]
    public void A_popup_whose_code_throws_is_dropped_or_can_still_be_closed()
    {
        foreach (var line in (string[])["broken code", "failed to Component", "was dropped"]) player.Expect(line);
        Open<ThrowingWhileLoading>("never");
        // An exception before the popup is shown drops it without a report. One at the end of the
        // entrance or while it is shown, as in the next two popups, leaves it open, and its button
        // must still close it.
        PopupMessage.Open(Text(24), Text(23), () => happened.Add("never"), onCompletedLoadContent: _ => Throw());
        PopupMessage.Open(Text(24), Text(23), () => happened.Add("closed"), onCompletedPlayIn: Throw);
        player.Tap("CancelButton");
        Settle();
        Open<ThrowingWhileShown>("closed as well");
        Settle();
        player.Tap("CancelButton");
        Settle();
        Assert.Equal(["closed", "closed as well"], happened);
        player.Tap("home");
        player.Reaches(scene.IDs.kHome);
    }

    [Fact]
    public void A_lent_frame_forgets_its_last_popup_and_yes_without_an_action_keeps_no_lock()
    {
        kernel.Popup.RequestPlayIn<Dialog>(FrameType.Cute, HeaderType.Cute, (popup, _) =>
        {
            popup.Header!.SetTitle(Text(26));
            popup.Frame!.SetPositiveButtonText(Text(71));
            popup.Frame.SetEnableNegativeButton(false);
        });
        // This dialog has no action for yes. The tap must not leave the input locked, or the
        // Escape after it would have no effect.
        player.Tap("Replace");
        player.Key(KeyCode.Escape);
        Settle();

        // Sets nothing up, so whatever the first dialog changed in the lent frame would show here:
        // its title, its button text or the missing negative button.
        kernel.Popup.RequestPlayIn<Dialog>(FrameType.Cute, HeaderType.Cute, (_, _) => { });
        Settle();
        Assert.Equal([false, false, true, true], new[] { "Sorry!", "Replace", "Yes", "NegativeButton" }.Select(player.IsShown));
    }

    [Fact]
    public void A_menu_and_a_page_come_in_with_what_they_hold()
    {
        var row = com.popup.help.List.GetText(com.popup.help.List.MenuType.BasicWayOfPlay);
        // Look runs as soon as the entrance ends, so the texts must be in place by then and not
        // some steps later.
        PopupOpener.Simple<com.popup.help.List>(Text(24), onPlayedIn: () => Look(row));
        PopupOpener.Simple<com.popup.other.Template>(Text(24), (_, page) => page.SetDesc(TypeDefine.e_Common, 23), () => Look(Text(23)));
        Settle();
        Assert.Equal(["there", "there"], happened);

        void Look(TextMessage text) =>
            happened.Add(World.All<Text>(activeOnly: true).Exists(label => label.Content == $"{text}") ? "there" : "missing");
    }

    [Fact]
    public void A_reward_list_groups_its_rows_by_kind()
    {
        kernel.Popup.AddContent<PopupRewardList>(out var list);
        // The two coin rows must come together although the avatar lies between them. A row
        // without count and probability shows just its name, and a kind without rows, such as
        // life, hides its heading.
        list!.SetContent(
        [
            new() { type = GiftType.kCoin, content = "Coins", count = 3, probability = 12.5f },
            new() { type = GiftType.kAvatar, content = "Zipper" }, new() { type = GiftType.kCoin, content = "More coins" },
        ], isProbability: true);
        kernel.Popup.RequestPlayIn(FrameType.Simple, HeaderType.Simple, list, null, null, null, out _);
        Settle();
        var rewards = Assert.Single(World.All<view.PopupRewardListView>());
        Assert.Equal("Coins   ×3   12.5%\nMore coins\n", rewards.CoinContentTxt.Content);
        Assert.Equal([true, false], new[] { "Zipper", "LifeTitleTxt" }.Select(player.IsShown));
    }

    [Fact]
    public void A_canvas_dialog_that_its_caller_controls_stays_open_after_yes()
    {
        var dialog = kernel.COM.Add<PopupDialog>(rna.GlobalCOM.Type.PopupBase, true)!;
        dialog.InitializeAllText(Text(71), null, Text(24), Text(23));
        // With this option yes does not close the dialog. Its handler has to call
        // ResetButtonControl, so that the second tap counts as well.
        dialog.InitializeOptions(PopupDialog.Options.ControlYesButton);
        dialog.OnPressedYes = () =>
        {
            happened.Add("yes");
            dialog.ResetButtonControl();
        };
        dialog.Open(() => happened.Add("open"));
        player.Until(() => happened.Count > 0);
        player.Tap("Replace");
        player.Tap("Replace");
        Assert.False(player.IsShown("BtnL"));
        player.Key(KeyCode.Escape);
        player.SeesNo("Replace");
        Assert.Equal(["open", "yes", "yes"], happened);
    }

    [Fact]
    public void The_small_popup_lengthens_its_background_and_closes_by_its_button()
    {
        var small = kernel.COM.Add<Small>(rna.GlobalCOM.Type.PopupSmall, true)!;
        small.on_finish_open_ = () => happened.Add("open");
        small.on_finish_close_ = () => happened.Add("closed");
        small.on_click_close_ = () => happened.Add("click");
        small.SetAnimation(true);
        player.Until(() => happened.Count > 0);
        player.Photograph("small");
        Assert.Equal(23.5f * 10 - 43, Assert.Single(World.All<COMPopupRepeatComponent>()).top_part!.Anchored.Y);
        player.Tap(Base.PopupClose);
        // The click is reported at once and the close only after the way out, so the test waits
        // for all three words.
        player.Until(() => happened.Count == 3);
        Assert.Equal(["open", "click", "closed"], happened);
    }

    [Fact]
    public void A_cut_in_plays_through_once_and_releases_itself()
    {
        // The template must be registered before the cut-in is added, since that loads it by this
        // path.
        Assets.Add(CutIn.Path, () => new Template(Zarvo.Content.Kit.CutInRoot(Zarvo.Content.Kit.Ribbon("ribbon", "Clear!"))));
        var cutIn = kernel.COM.Add<CutIn>(rna.GlobalCOM.Type.PopupBase, true)!;
        cutIn.PlayAfterCompletedLoad(() => happened.Add("out"));
        player.Until(() => happened.Count > 0);
        player.Wait(0.5f);
        // The cut-in has already released itself. Deleting it once more must not run its exit or
        // its end a second time.
        kernel.COM.Delete(rna.GlobalCOM.Type.PopupBase);
        Assert.Equal((1, 1), (cutIn.Exits, cutIn.Ends));
        Assert.Null(World.Find("ribbon"));
    }

    /// <summary>
    /// Only active frames count, so those of closed popups are left out. Sorting makes the result
    /// independent of the order in the tree.
    /// </summary>
    static IEnumerable<int> FrameOrders => World.All<PopupFrame>(activeOnly: true).Select(frame => frame.Canvas.Order!.Value).Order();
    static int? FilterOrder => World.Find("popup_filter(Clone)")!.Get<Canvas>().Order;

    static TextMessage Text(int number) => new(TypeDefine.e_Common, number);

    static void Throw() => throw new InvalidOperationException("broken code");

    /// <summary>
    /// Opens the standard dialog and waits until it has come in. A chosen button adds its answer,
    /// and the end of the dialog adds the word closed.
    /// </summary>
    void Ask()
    {
        Assert.True(kernel.Popup.RequestPlayInDialog(
            Text(54), Text(55), Dialog.Options.None, () => happened.Add("yes"), () => happened.Add("no"), null, () => happened.Add("closed")));
        Settle();
    }

    /// <summary>
    /// The name is added when the popup closes, not when it opens. The call does not wait, so
    /// several popups can be requested in a row before Settle.
    /// </summary>
    void Open<T>(string name) where T : com.hud.popup.Content, new() =>
        Assert.True(kernel.Popup.RequestPlayIn<T>(FrameType.Simple, HeaderType.Simple, null, null, () => happened.Add(name), out _));

    void Settle()
    {
        // These steps let a fresh request be taken up first. Without them the check could pass on
        // the idle state from before the request.
        player.Step(2);
        player.Until(() => kernel.Popup.IsWaiting(out var isWaiting) && isWaiting);
    }

    /// <summary>
    /// Names the prefab of the indicator, which lacks the component that a popup content needs, so
    /// loading fails.
    /// </summary>
    sealed class WithoutView : com.hud.popup.Content
    {
        protected override string GetPrefabName() => Indicator.PrefabName;
    }

    sealed class ThrowingWhileLoading : PopupMessage
    {
        /// <summary>
        /// Asked while the content loads, so the exception comes before anything is shown.
        /// </summary>
        protected override bool WaitLoadingContent() => throw new InvalidOperationException("broken code");
    }

    sealed class ThrowingWhileShown : PopupMessage
    {
        protected override void ProcessContent() => throw new InvalidOperationException("broken code");
    }

    sealed class CutIn : CutInBase
    {
        public const string Path = "ui/sample/cut_in";

        /// <summary>
        /// Exits counts the completed ways out and Ends the calls at the end of life. Both must be
        /// exactly 1, which shows a release that is missing as well as one that is doubled.
        /// </summary>
        public int Exits, Ends;

        protected override string GetPrefabName() => Path;
        protected override void CutInBaseTerm() => Ends++;

        protected override void CompletedOut()
        {
            Exits++;
            // The base call must stay, because the counter alone would not let the cut-in go on to
            // its release.
            base.CompletedOut();
        }
    }
}
