/*
 * Drives the roulette contents through their animation triggers and keeps header, footer and prize
 * in step with them. WaitLoading updates the component set and the contents until all are ready,
 * and AfterLoad then gives the footer's centre button its action. A press that can be paid leads
 * to Spin, which buys, plays the start and horizontal animations and passes the response to
 * OnResultReward. The cut-in made there ends in UIIn, which frees the screen again.
 * _currentRouletteNum selects the content shown, and IsSpinning keeps ChangeRoulette from moving
 * it. The store delegates must be set before InitializeRouletteUI, which already uses one.
 */
using apinetwork;
using apinetwork.enums;
using com.gui;
using com.outgame.basic;
using com.outgame.popup.mission;
using com.outgame.share;
using com.popup;
using kx.gameplay.com;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using RewardCutIn = com.outgame.reward.cutin.Result;

namespace com.outgame.roulette;

/// <summary>Runs the roulette screen: shows one roulette at a time, buys a spin, plays it and presents the prize that the server drew.</summary>
public partial class UI : Component
{
    public const string kInAnimTriggerName = "ui_in", kOutAnimTriggerName = "ui_out", kStartAnimTriggerName = "ui_start";
    public const string kHorizontalAnimTriggerName = "ui_horizontal", kVerticalAnimTriggerName = "ui_vertical";
    public const string kStandbyAnimTriggerName = "ui_standby", kChangeAnimTriggerName = "ui_change";

    readonly Set<COM> _comSet = new();
    /// <summary>
    /// Kept in the order of the list given to InitializeRouletteUI, so that _currentRouletteNum is
    /// an index into it.
    /// </summary>
    readonly List<Content> _rouletteContentList = [];
    Camera? _camera;
    HeaderController _header = null!;
    FooterController _footer = null!;
    int _currentRouletteNum;
    /// <summary>
    /// Stays false until InitializeRouletteUI has succeeded, and WaitLoading reports not ready for
    /// as long.
    /// </summary>
    bool _isLoadRouletteComplete;

    /// <summary>
    /// Slots of _comSet. Max is only the size passed to Init, so a new slot goes before it.
    /// </summary>
    public enum COM { PopupThumbnail, PopupSelected, ResultReward, ShareManager, GiftThumbnailStore, Max }
    public enum LR { Left, Right }

    // The host binds these to the store. Each takes a roulette id first.
    public Func<int, UserRouletteInfo?> OnGetUserRouletteInfo { get; set; } = null!;
    public Func<int, List<RouletteContentInfo>?> OnGetRouletteContentInfoList { get; set; } = null!;
    public Func<int, bool> OnCanPlayRoulette { get; set; } = null!;
    public Action<int, Action<APIRouletteShopPurchaseResponse>, Action> OnRouletteShopPurchase { get; set; } = null!;
    public Action<int, int, Action<APIRouletteShopSupportCoinRewardReceiveResponse>, Action<int>> OnRouletteShopSupportCoinRewardReceive
    { get; set; } = null!;
    public Func<int, bool> OnCanReciveRewardSupport { get; set; } = null!;
    public Func<int, UserRouletteSupportCoinRewardStatus> OnGetUserRouletteSupportCoinRewardStatus { get; set; } = null!;
    public Func<int, int> OnGetUserSupportCoinReceivedCount { get; set; } = null!;

    /// <summary>True from the purchase until the player has closed the prize.</summary>
    public bool IsSpinning { get; private set; }

    /// <summary>
    /// Null when there is no roulette, and again after Term has cleared the list, so callers must
    /// handle the empty case.
    /// </summary>
    Content? Shown => _rouletteContentList.ElementAtOrDefault(_currentRouletteNum);

    /// <summary>Builds one content for each roulette. Call it once, before the first update.</summary>
    /// <param name="selectedRouletteId">The roulette to show first; the first of the list when there is none of that id.</param>
    public bool InitializeRouletteUI(
        List<UserRouletteInfo> infoList, Camera? camera, HeaderController header, FooterController footer, int selectedRouletteId)
    {
        _camera = camera;
        _header = header;
        _footer = footer;
        foreach (var info in infoList)
        {
            // IsScreenBusy is a function and not a copied value, so a content sees the present
            // state of IsSpinning whenever it asks.
            var content = new Content
            {
                OnTapLeftArrow = () => ChangeRoulette(LR.Left), OnTapRightArrow = () => ChangeRoulette(LR.Right), IsScreenBusy = () => IsSpinning,
            };
            // The last argument is true only when there is another roulette to change to. On
            // failure the contents added so far stay in the list for Term to shut down, and the
            // loading flag stays false.
            if (!content.InitializeContent(OnGetRouletteContentInfoList(info.rouletteId), info, camera, infoList.Count > 1)
                || !content.InitializeComponent()) return false;
            _rouletteContentList.Add(content);
        }
        // FindIndex gives -1 for an unknown id, which Max turns into 0. With ids 7, 9 and 12, a
        // selected 9 gives index 1 and a selected 5 gives 0.
        _currentRouletteNum = Math.Max(0, infoList.FindIndex(info => info.rouletteId == selectedRouletteId));
        _isLoadRouletteComplete = true;
        return true;
    }

    /// <summary>0 when there is none.</summary>
    public int GetCurrentRouletteId() => Shown?.RouletteId ?? 0;

    public void ResetButtonControl() => kernel.SceneManager.ResetButtonControl();

    public void PlayIn(Action? on_completed)
    {
        // Without a content Play completes at once, so the caller's transition goes on and the
        // message then tells the player that the roulette is closed.
        Play(kInAnimTriggerName, on_completed);
        if (Shown == null) OpenPopupMessage(TypeRoulette.e_RouletteClosed);
    }

    public void PlayOut(Action? on_completed) => Play(kOutAnimTriggerName, on_completed);

    protected override bool BeforeLoad()
    {
        _comSet.Init((int)COM.Max);
        _comSet.Add<GiftThumbnailStore>(COM.GiftThumbnailStore, true);
        _comSet.Add<ShareManager>(COM.ShareManager, true);
        return true;
    }

    protected override bool WaitLoading()
    {
        _comSet.Process();
        // Contents advance here only until they reach Process; after loading, Process updates them
        // instead.
        foreach (var content in _rouletteContentList)
            if (content.condition < Conditions.Process) content.UpdateCOM();
        // TrueForAll is true for an empty list, so the screen also loads when there are no
        // roulettes, and PlayIn can show its message.
        return _isLoadRouletteComplete && _comSet.IsAllComponentsInitialized()
            && _rouletteContentList.TrueForAll(content => content.condition >= Conditions.Process);
    }

    protected override bool AfterLoad()
    {
        // The button gets its action only after this check, so a press never meets one of the
        // listed delegates unset.
        if (!kx.frontend.Utility.IsNotNull(
            _header, _footer, OnCanPlayRoulette, OnGetUserRouletteInfo, OnRouletteShopPurchase, OnRouletteShopSupportCoinRewardReceive,
            OnGetRouletteContentInfoList, OnGetUserSupportCoinReceivedCount)) return UiLog.Fail("AfterLoad roulette content is invalid.");
        _footer.OnPressedButtonCenter(OnPressedButtonFooterCenter);
        return true;
    }

    protected override void Process()
    {
        _comSet.Process();
        // Updates the contents that are not shown as well, since ChangeRoulette also starts a
        // trigger on the one it leaves.
        foreach (var content in _rouletteContentList) content.Update();
    }

    protected override void Term()
    {
        _comSet.Term();
        _adsRewardMovie.Term();
        foreach (var content in _rouletteContentList) content.Shutdown();
        _rouletteContentList.Clear();
        _camera = null;
    }

    /// <summary>
    /// Plays on whichever content is shown at the moment of the call. With none, the callback still
    /// runs, so nobody waits for an animation that cannot start.
    /// </summary>
    void Play(string trigger, Action? on_completed = null)
    {
        if (Shown is { } content) content.PlayAfterEndASM(trigger, on_completed);
        else on_completed?.Invoke();
    }

    void ChangeRoulette(LR lr)
    {
        // The prize animations belong to the content that was bought, so another must not take its
        // place before the spin has ended.
        if (IsSpinning) return;
        var count = _rouletteContentList.Count;
        // Play acts on the shown content, so standby must come before the index moves, to reach
        // the old roulette, and change after it, to reach the new one.
        Play(kStandbyAnimTriggerName);
        // Going left adds count - 1 because the remainder of a negative number is negative in C#.
        // With three roulettes, left from 0 gives 2 % 3 = 2, and right from 2 gives 3 % 3 = 0. The
        // count must not be zero.
        _currentRouletteNum = (_currentRouletteNum + (lr == LR.Right ? 1 : count - 1)) % count;
        Play(kChangeAnimTriggerName);
        ResetButtonControl();
    }

    void ArmSpinButton() => _footer.ResetPressCenterButtonAction(OnPressedButtonFooterCenter);

    void OnPressedButtonFooterCenter()
    {
        if (Shown is not { } content)
        {
            // No spin follows that would arm the button through UIIn, so it is armed here.
            ArmSpinButton();
            OpenPopupMessage(TypeRoulette.e_RouletteClosed);
        }
        else if (OnCanPlayRoulette(content.RouletteId)) Spin(content);
        else OpenCoinShortagePopup(content.RouletteId);
    }

    void Spin(Content content)
    {
        // Set before the purchase is requested, so the arrows and the back key are already blocked
        // while the answer is awaited.
        IsSpinning = true;
        _header.PlayOut();
        _footer.PlayOut();
        // The response starts the animations, each begun by the end of the one before. The last
        // argument is the way out without a prize: UIIn alone restores the screen.
        OnRouletteShopPurchase(content.RouletteId, response =>
        {
            ActiveSession.User.ResetRouletteRecommendCheckCoins();
            content.PlayAfterEndASM(kStartAnimTriggerName, () => content.PlayAfterEndASM(kHorizontalAnimTriggerName, () =>
            {
                OnResultReward(content, response);
                // Read again from the store because the purchase may have changed it, and set
                // before DisplaySale. The store may return null here.
                content.SetUserRouletteInfo(OnGetUserRouletteInfo(content.RouletteId));
                content.DisplaySale();
            }));
        }, UIIn);
    }

    /// <summary>Brings header and footer back, ready for the next spin.</summary>
    void UIIn()
    {
        IsSpinning = false;
        _header.UpdateHeaderInfo();
        _header.PlayIn();
        _footer.PlayIn();
        ArmSpinButton();
        ResetButtonControl();
    }

    void OnResultReward(Content content, APIRouletteShopPurchaseResponse response)
    {
        var rewardId = response.rouletteRewardId;
        // The cut-in holds this slot until Close removes it.
        var cutIn = _comSet.Add<RewardCutIn>(COM.ResultReward, true)!;
        // True only when the prize was sent to the gift box and no substitute was given; with both
        // flags set it is false.
        cutIn.IsInGiftBox = response is { rewardGiftSendFlag: true, subRouletteRewardFlag: false };
        cutIn.SetRenderModeScreenSpaceCamera(_camera, rna.OutGame.Priority.StartContents, rna.OutGame.Particle3DPlaneDistance, "Default");
        cutIn.InitializeReward(rewardId);
        var share = _comSet.Get<ShareManager>(COM.ShareManager)!;
        // Leaves the share manager unprepared unless the first gift of the reward is a character.
        share.Initialize(new ShareManager.SkinGetByRewardShareParam(rewardId));
        cutIn.OnPressShareButton = share.OnPressedShare;
        cutIn.OnPlayAfterLoad = () =>
        {
            // Close and OnShown are handed over here, so the substitute popup and the return of
            // the screen both depend on the cut-in calling them.
            cutIn.In(Close, OnShown);
            content.PlayAfterEndASM(kStandbyAnimTriggerName, null);
        };
        // The spin is paid, so the prize is at least named.
        cutIn.OnFailed = () =>
        {
            content.PlayAfterEndASM(kStandbyAnimTriggerName, null);
            // Takes the name of the first gift. Null or empty rewards give no name, and the
            // general error text is shown instead. Close follows on this path too, so the screen
            // comes back.
            var name = data.Reward.GetRewards(rewardId) is [var gift, ..] ? NameOf(gift) : null;
            PopupMessage.Open(TypeCommon.e_CommonMessage, name ?? TypeError.e_ErrorText, Close);
        };

        void OnShown()
        {
            if (response.subRouletteRewardFlag) ShowSubReward(response.subRouletteRewardId);
            ResetButtonControl();
        }

        // The cut-in ends itself.
        void Close()
        {
            // Frees the slot before UIIn arms the button, so that the next spin can add a cut-in
            // of its own.
            _comSet.Rem(COM.ResultReward);
            content.PlayAfterEndASM(kInAnimTriggerName, null);
            UIIn();
        }
    }

    /// <summary>Shows what was given in place of a character that the player has already.</summary>
    void ShowSubReward(int subRewardId)
    {
        // Only the first gift is shown. Without one the error is logged and the popup is left out,
        // while the cut-in carries on.
        if (data.Reward.GetRewards(subRewardId) is not [var gift, ..])
        {
            UiLog.Error("failed rewards is null or count <= 0. : " + subRewardId);
            return;
        }
        // The popup waits for the texture; if that cannot be made, only the log tells of it.
        _comSet.Get<GiftThumbnailStore>(COM.GiftThumbnailStore)!.CreateOrGetTexture(
            gift.giftType, gift.giftId, texture => OpenThumnailPopup(gift, texture), () => UiLog.Error("failed!!!"));
    }

    static void OpenThumnailPopup(dna.database.MCommonRewardDetail gift, Texture texture) =>
        PopupOpener.Cute<ThumbnailPopupDialog>(TypeRoulette.e_RouletteAlreadyHaveSkinDialogTitle, PopupOpener.Ok, null, (_, dialog) =>
        {
            dialog.InitializeText(TypeRoulette.e_RouletteAlreadyHaveSkinDialogText);
            dialog.SetTextThumbnailCaption(NameOf(gift));
            dialog.SetTextureThumbnail(0, texture);
            dialog.SetTextCountInThumbnail(0, gift.count);
            dialog.OnPressedYes = () => kernel.Popup.RequestPlayOut();
        });

    static applicationtext.ApplicationText.TextMessage? NameOf(dna.database.MCommonRewardDetail gift) =>
        data.reward.Utility.GetRewardTextMessage((APIGiftListGet.GiftType)gift.giftType, gift.giftId);
}
