/*
 * Shows the price and yield of three ways to regain lives, together with a countdown that follows
 * the session's life data. Setup fills the texts and wires the buttons, and Process compares the
 * session with the last shown time in each frame. Requests to disable a button are gathered as
 * flags and applied at the end of that step, so they can be made before the buttons exist.
 */
using apinetwork;
using kx.core;
using languagestring;
using Zarvo.Engine;

namespace com.popup.liferecovery;

/// <summary>Offers three ways to get lives back, and counts down to the next life.</summary>
public sealed class Content() : NamedContent(PrefabName)
{
    public const string PrefabName = "ui/bundle/popup_contents/heart_recovery/heart_recovery_root";
    const int kMovieLives = 1, kRequestLives = 3;

    public Action? on_movie, on_request, on_buy, on_close;
    /// <summary>Gets whether the server has refilled the lives.</summary>
    public Action<bool>? finished_buy_;

    /// <summary>
    /// One pending request for each button, indexed by ButtonType; Process clears it once it is
    /// applied.
    /// </summary>
    readonly bool[] disables_ = new bool[(int)ButtonType.All];
    Button[] ways_ = [];
    Text time_ = null!;
    int recovery_sec_;

    public enum ButtonType { Movie, Request, Buy, All }

    /// <summary>Takes effect in the next frame.</summary>
    public void SetDisableButton(ButtonType type)
    {
        // Buy marks index 2 alone, while All marks indices 0 to 2. Marks already set are kept.
        for (var i = 0; i < disables_.Length; i++) disables_[i] |= type == ButtonType.All || (int)type == i;
    }

    protected override void Setup()
    {
        SetLabels(Category.PopupLifeRecovery,
            "heart_recovery_title", "heart_recovery_sub_title_text", "heart_recovery_movie_text",
                "heart_recovery_request_text", "heart_recovery_close_text");
        var subTitle = Find<Text>("heart_recovery_sub_title_text");
        // The time has a text of its own, so its place in the sentence is filled with nothing.
        subTitle.Content = languagestring.Manager.ReplaceTime(subTitle.Content, "");
        time_ = Find<Text>("heart_recovery_sub_title_time");
        ActiveSession.User.GetLifeInfo(out _, out var seconds);
        ShowTime(seconds);

        var price = ActiveSession.Config.GetAmountOfGemForFullLifeRecovery();
        foreach (var (name, number) in new[]
            { ("movie", kMovieLives), ("request", kRequestLives), ("buy", ActiveSession.Config.GetUserMaxLife()), ("buy_price", price) })
            Find<Text>($"heart_recovery_{name}_number").Content = $"{number}";
        ActiveSession.User.GetGem(out var gems, out _, out _);
        // The buttons are not wired yet at this point; the flag waits for the first Process.
        if (gems < price) SetDisableButton(ButtonType.Buy);

        ways_ =
        [
            Wire("heart_recovery_movie", () => on_movie?.Invoke()), Wire("heart_recovery_request", () => on_request?.Invoke()),
            Wire("heart_recovery_buy", Buy),
        ];
        Wire("heart_recovery_close", () => on_close?.Invoke());
    }

    protected override void Process()
    {
        ActiveSession.User.GetLifeInfo(out var life, out var seconds);
        // Once 0 has been shown the countdown is over, and later changes are ignored.
        if (add_popup && recovery_sec_ > 0 && seconds != recovery_sec_)
        {
            // A single life is enough to end the offer: all three ways are disabled and the time
            // goes to 0, even if the session is already counting towards a further life.
            if (life > 0) SetDisableButton(ButtonType.All);
            ShowTime(life > 0 ? 0 : seconds);
        }
        for (var i = 0; i < ways_.Length; i++)
            if (disables_[i]) ways_[i].Interactable = disables_[i] = false;
        base.Process();
    }

    void ShowTime(int seconds)
    {
        recovery_sec_ = seconds;
        time_.Content = StringOperation.CreateTime(seconds);
    }

    /// <summary>
    /// on_buy does not wait for the server's answer. finished_buy_ brings the result, and only
    /// after the cover has gone.
    /// </summary>
    void Buy()
    {
        // The cover leaves the dialogs of a failed request within reach.
        LoadingCover.Show(() => ActiveSession.User.FullrecoverLife(success => LoadingCover.Hide(() => finished_buy_?.Invoke(success))));
        on_buy?.Invoke();
    }
}
