using apinetwork;
using com.outgame.gui;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.basic;

/// <summary>The centre button of character select, which chooses a character or unlocks it.</summary>
public class CharaSelectFooterCenterButtonContent : FooterCenterButtonContent
{
    public void SwitchCenterTextByCharaState(data.CharaState state) =>
        SetText(state == data.CharaState.Locked ? TypeCharacterSelect.e_CharaUnlockBtn : TypeCharacterSelect.e_CharaChooseBtn);
}

/// <summary>The centre button of course and stage select, which shows unlimited lives and counts down their last hours.</summary>
public class SingleFooterCenterButtonContent : FooterCenterButtonContent
{
    CountdownTimer? _timer;

    public void SetTimer(CountdownTimer? timer)
    {
        ShowInfiniteIcon(ActiveSession.User.IsLifeInfiniteMode(out var endTime));
        if (timer != null && Utility.IsShowLifeInfiniteCountdownTimer())
        {
            _timer = timer;
            StartCountdown(timer, endTime, EndLifeInfinite);
        }
    }

    public override void Term()
    {
        _timer?.Stop();
        _timer = null;
        base.Term();
    }
}

/// <summary>The centre button of the tour screens, which counts down the last hours of a tour.</summary>
public class TourFooterCenterButtonContent : FooterCenterButtonContent
{
    CountdownTimer? _timer;

    /// <summary>Says on the tour top whether the button joins the shown tour, or leads to the latest because that one is over.</summary>
    public void SetTextByTour(bool isOver) => SetText(isOver ? TypeTour.e_TourTopLatestBtn : TypeTour.e_TourTopJoinBtn);

    public void SetTimer(CountdownTimer? timer, long endDatetime)
    {
        if (timer != null && Utility.IsShowTourCountdownTourTimer(endDatetime))
        {
            _timer = timer;
            StartCountdown(timer, endDatetime, PlayOutCountdownAnimation);
        }
    }

    /// <summary>Shows the running countdown only on the page of a tour that is about to end.</summary>
    public void SwitchShowCountdownTimerByTourInfo(TourInfo? tourInfo)
    {
        if (tourInfo != null && _timer != null && Utility.IsShowTourCountdownTourTimer(tourInfo.tourEndDateTime)) PlayInCountdownAnimation();
        else PlayOutCountdownAnimation();
    }

    public override void Term()
    {
        _timer?.Stop();
        _timer = null;
        base.Term();
    }
}

/// <summary>The centre button of home, which shows the countdown of the current page: that of unlimited lives, or that of the tour.</summary>
public class HomeFooterCenterButtonContent : FooterCenterButtonContent
{
    CountdownTimer? _lifeInfiniteTimer, _tourEndTimer;
    long _tourEndTime;
    scene.Home.MainMenuNo _currentMenu = scene.Home.MainMenuNo.eSingle;

    public void SetLifeInfiniteTimer(CountdownTimer? timer)
    {
        _lifeInfiniteTimer = timer;
        ShowCurrentMenu();
    }

    public void SetTourEndTimer(CountdownTimer? timer, long endDatetime)
    {
        _tourEndTimer = timer;
        _tourEndTime = endDatetime;
        ShowCurrentMenu();
    }

    public void SwitchMenu(scene.Home.MainMenuNo menu)
    {
        if (menu == _currentMenu) return;
        _currentMenu = menu;
        StopTimers();
        PlayOutCountdownAnimation();
        ShowCurrentMenu();
    }

    public override void Term()
    {
        StopTimers();
        _lifeInfiniteTimer = _tourEndTimer = null;
        base.Term();
    }

    void StopTimers()
    {
        _lifeInfiniteTimer?.Stop();
        _tourEndTimer?.Stop();
    }

    void ShowCurrentMenu()
    {
        var isInfinite = ActiveSession.User.IsLifeInfiniteMode(out var endTime) && _currentMenu == scene.Home.MainMenuNo.eSingle;
        ShowInfiniteIcon(isInfinite);
        if (isInfinite && _lifeInfiniteTimer is { IsRunning: false } && Utility.IsShowLifeInfiniteCountdownTimer())
            StartCountdown(_lifeInfiniteTimer, endTime, EndLifeInfinite);
        if (_currentMenu == scene.Home.MainMenuNo.eTour && _tourEndTimer is { IsRunning: false }
            && Utility.IsShowTourCountdownTourTimer(_tourEndTime))
            StartCountdown(_tourEndTimer, _tourEndTime, PlayOutCountdownAnimation);
    }
}
