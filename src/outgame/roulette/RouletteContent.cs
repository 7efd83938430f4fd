/*
 * Runs one roulette's canvas from a server record. InitializeContent checks the record, sets the
 * prefab path and adds a timer and an animation player; CanvasWaitLoading waits for those two, and
 * AfterLoad binds the view, fills it in and hooks up the buttons. From then on CanvasProcess
 * drives both components. When the timer runs out it raises _hasSaleEnded, which CanvasProcess
 * turns into a popup that reloads the scene. PlayAfterEndASM plays the wheel's animations and
 * keeps at most one action waiting for their end.
 */
using System.Globalization;
using apinetwork;
using apinetwork.enums;
using com.gui;
using com.outgame.gui;
using com.popup;
using kx.frontend.asm;
using kx.gameplay.com;
using view;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.outgame.roulette;

/// <summary>One roulette on the screen: its wheel, period, price, sale and list of prizes.</summary>
public class Content : CanvasBase
{
    public const string kDayFormat = "M/d H:mm", kTimeFormat = "HH:mm:ss";

    readonly Set<COM> _comSet = new();
    List<PopupRewardList.ListData> _listData = [];
    UserRouletteInfo? _userRouletteInfo;
    OutGameRouletteView? _rouletteView;
    Action? _currentASMEndAction;
    /// <summary>
    /// The default value lies before 1970, so the first ShowRemaining call differs from it and
    /// writes the text.
    /// </summary>
    DateTime _shownRemaining;
    bool _isActiveArrowBtn, _hasSaleEnded;

    public enum COM { SaleAnimationPlayer, CountdownTimerWatchCM, Max }

    public int RouletteId => _userRouletteInfo?.rouletteId ?? 0;
    public bool IsLoadComplete { get; private set; }
    public Action? OnTapLeftArrow { get; set; }
    public Action? OnTapRightArrow { get; set; }
    /// <summary>While it is true the end of a sale, which reloads the screen, waits.</summary>
    public Func<bool>? IsScreenBusy { get; set; }

    /// <summary>The time that a sale has left, given as a time since 1970: whole days, or else hours, minutes and seconds.</summary>
    public static string FormatRemaining(DateTime remaining) => (remaining - DateTime.UnixEpoch).Days is > 0 and var days
        ? new TextMessage(TypeRoulette.e_SaleDetail, days).ToString()
        : remaining.ToString(kTimeFormat, CultureInfo.InvariantCulture);

    /// <summary>Call it once, before the first update. The record's path comes from the server and must stay within the assets.</summary>
    public bool InitializeContent(
        List<RouletteContentInfo>? rouletteContentInfoList, UserRouletteInfo? userRouletteInfo, Camera? camera, bool isActiveArrowBtn)
    {
        if (rouletteContentInfoList == null || userRouletteInfo == null) return false;
        // Has to pass before the path becomes the prefab path below: ui/roulette_01 is accepted,
        // while ../x fails on its dots.
        if (!userRouletteInfo.resourcePath.Split('/').All(IsPlainName)) return UiLog.Fail($"Roulette {userRouletteInfo.rouletteId} has a bad path");
        _userRouletteInfo = userRouletteInfo;
        _isActiveArrowBtn = isActiveArrowBtn;
        canvas_base_prefab_path_ = userRouletteInfo.resourcePath;
        SetRenderModeScreenSpaceCamera(camera, rna.OutGame.Priority.StartContents, rna.OutGame.Particle3DPlaneDistance, "Default");
        _comSet.Init((int)COM.Max);
        _comSet.Add<CountdownTimer>(COM.CountdownTimerWatchCM, true);
        _comSet.Add<AnimationPlayer>(COM.SaleAnimationPlayer, true);
        _listData = [.. rouletteContentInfoList.SelectMany(prize =>
            data.reward.Utility.GetPopupRewardListData(prize.commonRewardId, (float)prize.probability))];
        return true;

        static bool IsPlainName(string name) => name != "" && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-');
    }

    /// <summary>A roulette that the server no longer lists keeps its last record.</summary>
    public void SetUserRouletteInfo(UserRouletteInfo? record) => _userRouletteInfo = record ?? _userRouletteInfo;

    /// <param name="endASMAction">Runs at once for "ui_in"; otherwise at the end event, which "ui_standby" and "ui_change" do not have.</param>
    public void PlayAfterEndASM(string animTrigger, Action? endASMAction)
    {
        // Without a view, before loading or after CanvasTerm, the action is dropped and not run.
        if (_rouletteView == null) return;
        var runsAtOnce = animTrigger == UI.kInAnimTriggerName;
        // A new call replaces an action that still waits, and the replaced one does not run. For
        // "ui_in" the slot is emptied, so that a late end event cannot set off an action from an
        // earlier animation.
        _currentASMEndAction = runsAtOnce ? null : endASMAction;
        if (runsAtOnce) endASMAction?.Invoke();
        _rouletteView.RouletteASM.Play(animTrigger);
    }

    /// <summary>Shows or hides the sale, as the record has it now.</summary>
    public void DisplaySale()
    {
        if (_rouletteView is not { } view)
        {
            UiLog.Error("_rouletteView invalid.");
            return;
        }
        // A missing record counts as no sale: the widgets are hidden, the price text is left empty
        // and the out trigger plays.
        var isSale = Store.CanDisplaySale(_userRouletteInfo);
        view.SetActiveSale(isSale);
        view.SalePriceTxt.Content = $"{_userRouletteInfo?.userRouletteDiscountInfo?.discountPrice}";
        _comSet.Get<AnimationPlayer>(COM.SaleAnimationPlayer)!.Play(isSale ? UI.kInAnimTriggerName : UI.kOutAnimTriggerName);
    }

    protected override bool CanvasWaitLoading()
    {
        // ShowRecord uses the timer and the animation player as soon as AfterLoad runs, so loading
        // drives the set here until both are initialized.
        _comSet.Process();
        return _comSet.IsAllComponentsInitialized();
    }

    protected override bool AfterLoad()
    {
        if (!canvas_base_instance_!.TryGet<OutGameRouletteView>(out var view) || !view.IsValid()) return UiLog.Fail("_rouletteView is invalid.");
        _rouletteView = view;
        ShowRecord(view, _userRouletteInfo!);
        view.ContentListBtn.Clicked += () => PopupRewardList.OpenPrizes(_listData);
        // The delegates are read at the press, so the owner may set or change them after loading.
        view.ArrowLeftBtn.Clicked += () => OnTapLeftArrow?.Invoke();
        view.ArrowRightBtn.Clicked += () => OnTapRightArrow?.Invoke();
        view.ArrowLeftBtn.Node.Active = view.ArrowRightBtn.Node.Active = _isActiveArrowBtn;
        kernel.Global.asmmanager?.AddASM(view.RouletteASM, true);
        view.RouletteASM.OnEndAnimation += OnEndAnimation;
        canvas_base_canvas_!.SetVisible(true);
        IsLoadComplete = true;
        return true;
    }

    protected override void CanvasProcess()
    {
        _comSet.Process();
        // While the screen is busy the flag stays up and is looked at again on the next update. It
        // is lowered before the popup opens, or each later update would open another one.
        if (!_hasSaleEnded || IsScreenBusy?.Invoke() == true) return;
        _hasSaleEnded = false;
        PopupMessage.Open(TypeCommon.e_CommonMessage, TypeError.e_ExpiredEErrorText,
            () => kernel.SceneManager.RequestReplaceScene(scene.IDs.kRoulette));
    }

    protected override void CanvasTerm()
    {
        // The set ends before the view is let go, because the timer's callback writes to
        // _rouletteView without a null check.
        _comSet.Term();
        kernel.Global.asmmanager?.DestroyASM(_rouletteView?.RouletteASM);
        _rouletteView = null;
        _userRouletteInfo = null;
        _currentASMEndAction = null;
        OnTapLeftArrow = null;
        OnTapRightArrow = null;
    }

    void ShowRecord(OutGameRouletteView view, UserRouletteInfo info)
    {
        view.TitleTxt.SetTextId(e_Roulette, info.titleTextId);
        view.SetActivePeriod(info.rouletteType == (int)RouletteType.eLimitedTime);
        view.StartDayTxt.Content = PopupTimes.Format(info.startDateTime, kDayFormat);
        view.EndDayTxt.Content = PopupTimes.Format(info.endDateTime, kDayFormat);
        view.PriceTxt.Content = $"{info.price}";
        view.ChangeMoneyIcon((RoulettePurchaseType)info.purchaseType);
        _comSet.Get<AnimationPlayer>(COM.SaleAnimationPlayer)!.SetAnimator(view.SaleAnimator);
        // Without a sale the method ends here: the timer is not started and the sale widgets stay
        // as the prefab has them. Past this line the discount is known to be there, which the
        // timer's end time relies on.
        if (!Store.CanDisplaySale(info)) return;

        DisplaySale();
        var timer = _comSet.Get<CountdownTimer>(COM.CountdownTimerWatchCM)!;
        timer.Initialize(info.userRouletteDiscountInfo!.endDateTime);
        timer.OnUpdate = ShowRemaining;
        // Raises a flag instead of opening the popup, because the screen may be busy when the time
        // runs out. The epoch means that nothing is left and shows as 00:00:00.
        timer.OnFinished = () =>
        {
            ShowRemaining(DateTime.UnixEpoch);
            _hasSaleEnded = true;
        };
        timer.Start();
    }

    void ShowRemaining(DateTime remaining)
    {
        if (remaining != _shownRemaining)
        {
            _shownRemaining = remaining;
            // With 2 days and 4 hours left this is the days text with 2; with 4 hours, 5 minutes
            // and 6 seconds it is 04:05:06.
            _rouletteView!.LeftTxt.Content = FormatRemaining(remaining);
        }
    }

    void OnEndAnimation(ASM sequence)
    {
        var action = _currentASMEndAction;
        // Cleared before the call, because the action may itself call PlayAfterEndASM; clearing
        // afterwards would wipe the action that it had just stored.
        _currentASMEndAction = null;
        action?.Invoke();
    }
}
