/*
 * Shows lives, coins and gems with a timer to the next life, and fades the strip in and out. Most
 * setters only leave a request, which CanvasProcess applies in the next update: visibility first,
 * then the animation, the numbers and a running count. CanvasWaitLoading binds the labels, and
 * AfterLoad fills them and subscribes to the user's changes, which lead back to UpdateHeaderInfo.
 * Lives are also compared with the user's in each update, and a change restarts the timer.
 */
using System.Globalization;
using apinetwork;
using com.gui;
using com.outgame.gui;
using view.outgame.basic;
using Zarvo.Engine;

namespace com.outgame.basic;

/// <summary>The strip at the top of the screens: home button, lives with the time to the next one, coins and gems.</summary>
public class Header : CanvasBase
{
    public const string PrefabName = "ui/out_game_header/out_game_header";
    const string _fullLifeStr = "FULL";

    static readonly Colour _overLifeColor = "#FDEF43", _defaultLifeColor = "#E8BD10";

    readonly CountdownTimer _timer = new();
    readonly UIAnimationPlayer _uiAnimationPlayer = new();
    readonly Figure _life = new(), _coin = new(), _gem = new();
    OutGameHeaderView? _view;
    state.User? _user;
    /// <summary>
    /// There is one count for all three figures, so starting one for gems ends one that runs for
    /// coins.
    /// </summary>
    Counting? _counting;
    Action? _onPressedButtonHome;
    /// <summary>
    /// The time last written to the timer label, or null when the label has to be written whatever
    /// the time is.
    /// </summary>
    DateTime? _shownTime;

    // Requests that wait for the next update.
    bool _setAnim;
    /// <summary>
    /// Null means that no change was requested.
    /// </summary>
    bool? _setVisible;

    public enum Type { Life, Coin, Gem, Max }

    /// <summary>What the next tap on the home button does. The tap clears it.</summary>
    public Action? OnPressedButtonHome { get => _onPressedButtonHome; set => _onPressedButtonHome = value; }

    /// <summary>The direction that was requested last.</summary>
    public bool IsAnimationIn { get; private set; }

    /// <summary>Reads lives, coins and gems from the user again.</summary>
    public void UpdateHeaderInfo()
    {
        // There is no user before BeforeLoad or after CanvasTerm.
        if (_user == null) return;
        _user.RequestLifeUpdate();
        _user.GetGem(out var gems, out _, out _);
        SetText(Type.Life, Lives);
        SetText(Type.Coin, _user.GetCoin());
        SetText(Type.Gem, gems);
        ResetLifeTimer();
    }

    /// <summary>Shows a number from the next update on. False for a negative one.</summary>
    public bool SetText(Type type, int number)
    {
        // A number still waiting is overwritten, so the last call before an update wins.
        if (number < 0 || FigureOf(type) is not { } figure) return false;
        figure.Queued = number;
        return true;
    }

    /// <summary>Counts from the number shown, by so much in so many seconds. It replaces a running count, whose callback is dropped.</summary>
    public bool SetCount(Type type, int count, float time, bool countUp, Action? callback)
    {
        // Fails before the labels are bound, and when the text is not a whole number.
        if (FigureOf(type) is not { Label: { } label } figure || !int.TryParse(label.Content, CultureInfo.InvariantCulture, out var start))
            return false;
        _counting = new(figure, start, countUp ? count : -count, time, callback) { Written = start };
        return true;
    }

    public void SetAnimation(bool setIn)
    {
        // Repeating the current direction does nothing, and as the first direction is out, so does
        // an initial request to go out. In and then out within one update plays only the out
        // animation.
        if (setIn != IsAnimationIn)
        {
            _setAnim = true;
            IsAnimationIn = setIn;
        }
    }

    public void SetVisible(bool visible) => _setVisible = visible;

    public void SetButtonRaycastTarget(bool isActive)
    {
        _view?.HomeButtonImage?.TakesTouches = isActive;
        _view?.GemButtonImage?.TakesTouches = isActive;
    }

    /// <summary>Puts the header just behind the camera's near plane, where no model covers it.</summary>
    public void SetCamera(Camera? camera, rna.OutGame.Priority sortingOrder = rna.OutGame.Priority.Header) =>
        SetRenderModeScreenSpaceCamera(camera, sortingOrder, (camera?.Near ?? 0) + rna.OutGame.PlaneDistanceOffset, "Default");

    public void RemoveAllDelegates() => OnPressedButtonHome = null;

    static int MaxLives => ActiveSession.Config.GetUserMaxLife();

    int Lives
    {
        get
        {
            _user!.GetLifeInfo(out var lives, out _);
            return lives;
        }
    }

    protected override bool BeforeLoad()
    {
        _user = ActiveSession.User;
        canvas_base_prefab_path_ = PrefabName;
        return true;
    }

    protected override bool CanvasWaitLoading()
    {
        if (!canvas_base_canvas_!.TryGet<OutGameHeaderView>(out var view) || !view.IsValid()) return false;
        _view = view;
        canvas_base_canvas_.SetVisible(true);
        canvas_base_canvas_.SetCanvasSortOrder((int)rna.OutGame.Priority.Header);
        _life.Label = view.EnergyNumber;
        _coin.Label = view.CoinNumber;
        _gem.Label = view.GemNumber;
        // Matches the initial Shown of 0; a first value of 0 counts as unchanged and would not be
        // written later.
        foreach (var figure in (ReadOnlySpan<Figure>)[_life, _coin, _gem]) Write(figure, 0);
        SetButtonRaycastTarget(false);
        return true;
    }

    protected override bool AfterLoad()
    {
        if (!_uiAnimationPlayer.Initialize(canvas_base_animator_)) return UiLog.Fail("Invalid animator.");
        _view!.HomeButton.Clicked += () => Utility.UseUp(ref _onPressedButtonHome);
        _view.GemButton.Clicked += () => com.popup.gem.Gem.Open();
        _timer.UpdateCOM();
        UpdateHeaderInfo();
        // The user now refers to this header, so CanvasTerm has to unsubscribe while it still has
        // the user.
        _user!.UpdateMoneyData += UpdateHeaderInfo;
        _user.UpdateLifeData += UpdateHeaderInfo;
        return true;
    }

    protected override void CanvasProcess()
    {
        _timer.Update();
        if (_setVisible is { } visible) canvas_base_canvas_!.SetVisible(visible);
        if (_setAnim)
        {
            // Comes after the requested visibility, so an animation wins over a hide asked for in
            // the same update.
            canvas_base_canvas_!.SetVisible(true);
            _uiAnimationPlayer.Play(IsAnimationIn);
        }
        _setVisible = null;
        _setAnim = false;

        var isInfinite = _view!.InfinityBase.Active = _user!.IsLifeInfiniteMode();
        // They would shine through while the header fades.
        _view.EnergyNumber.Enabled = _view.EnergyTimer.Enabled = !isInfinite;
        // While lives are unlimited, a queued number stays queued.
        if (!isInfinite && _life.TakeQueued() is { } lives) ShowLives(lives);
        // The user's own count has the last word in every update, even while the label is hidden,
        // so the number is right when it reappears.
        ShowLives(Lives);
        ShowQueued(_coin);
        ShowQueued(_gem);
        if (_counting != null) Count(_counting);
    }

    protected override void CanvasTerm()
    {
        RemoveAllDelegates();
        _user?.UpdateMoneyData -= UpdateHeaderInfo;
        _user?.UpdateLifeData -= UpdateHeaderInfo;
        _user = null;
        _view = null;
        _counting = null;
        // From here on SetCount returns false, since it needs a label.
        _life.Label = _coin.Label = _gem.Label = null;
        _timer.Shutdown();
        _uiAnimationPlayer.Shutdown();
    }

    Figure? FigureOf(Type type) => type switch { Type.Life => _life, Type.Coin => _coin, Type.Gem => _gem, _ => null };

    void ShowLives(int lives)
    {
        if (lives == _life.Shown) return;
        _life.Shown = lives;
        Write(_life, lives);
        ResetLifeTimer();
    }

    void ShowQueued(Figure figure)
    {
        // The request is consumed even when the number is unchanged.
        if (figure.TakeQueued() is { } number && number != figure.Shown)
        {
            figure.Shown = number;
            Write(figure, number);
        }
    }

    // Plain digits: a count starts from the text.
    void Write(Figure figure, int number)
    {
        figure.Label!.Content = number.ToString(CultureInfo.InvariantCulture);
        // Only lives above the maximum get the brighter colour: with a maximum of 5, 6 lives do
        // and 5 do not.
        if (figure == _life) figure.Label.Colour = number > MaxLives ? _overLifeColor : _defaultLifeColor;
    }

    void Count(Counting counting)
    {
        counting.Elapsed += Time.Step;
        var isDone = counting.Elapsed >= counting.Seconds;
        // The cast cuts towards zero. From 100 by -30 in 2 seconds, 0.5 seconds give -7.5, cut to
        // -7, so 93 is shown; the end uses the full change and lands on 70. A duration of zero is
        // done in the first step and never reaches the division.
        var number = counting.Start + (isDone ? counting.Change : (int)(counting.Change * (counting.Elapsed / counting.Seconds)));
        if (number != counting.Written)
        {
            counting.Written = number;
            Write(counting.Figure, number);
        }
        // Lives are compared with the user's in every update, which would undo the count.
        if (counting.Figure != _life) counting.Figure.Shown = number;
        if (!isDone) return;
        // Cleared before the callback, so that the callback can start a new count without losing
        // it.
        _counting = null;
        counting.OnFinished?.Invoke();
    }

    void ResetLifeTimer()
    {
        // Stopped before the test, so that no old countdown writes over the full text.
        _timer.Stop();
        if (Lives >= MaxLives)
        {
            _view?.EnergyTimer.Content = _fullLifeStr;
            // Makes the next countdown write its first time even if it equals the last one shown.
            _shownTime = null;
            return;
        }
        _timer.Initialize(ActiveSession.Now + _user!.GetGainSeconds());
        _timer.OnUpdate = ShowTime;
        // When the time is up, UpdateHeaderInfo asks for the lives again and comes back here,
        // which starts the next countdown until lives are full.
        _timer.OnFinished = UpdateHeaderInfo;
        _timer.Restart();
    }

    void ShowTime(DateTime remaining)
    {
        // Skips the formatting and the label when the time has not changed since the last call.
        if (remaining != _shownTime) _view?.EnergyTimer.Content = remaining.ToString("mm:ss", CultureInfo.InvariantCulture);
        _shownTime = remaining;
    }

    /// <summary>One of the three numbers.</summary>
    sealed class Figure
    {
        /// <summary>
        /// Null until CanvasWaitLoading has bound the view, and again after CanvasTerm.
        /// </summary>
        public Text? Label;
        public int Shown;
        public int? Queued;

        public int? TakeQueued()
        {
            var number = Queued;
            Queued = null;
            return number;
        }
    }

    /// <summary>
    /// Change carries the sign, negative for counting down. Written is the number last put in the
    /// label, which spares writing the same text in each update.
    /// </summary>
    sealed record Counting(Figure Figure, int Start, int Change, float Seconds, Action? OnFinished)
    {
        public float Elapsed;
        public int Written;
    }
}
