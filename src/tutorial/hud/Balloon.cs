/*
 * Runs a talk whose pace depends on both the animator and the user's taps. Play stores the pages
 * and raises the two wait flags; without ForceMessage, the first page is typed only when the
 * animator enters ui_wait. From then on OnNextMessage handles the taps: it skips the typing, turns
 * the page or ends the talk. FindParts connects these handlers, so nothing plays before the widget
 * is initialized.
 */
using kx.frontend.gui;
using kx.gameplay.language;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com;

/// <summary>The tutorial's talk box. It types its pages one by one, goes on at a tap anywhere, and stays until it is closed.</summary>
public class Balloon() : GuideWidget("ui/balloon/balloon")
{
    const string kComment = "balloon_root/comment", kWaitState = "ui_wait";

    /// <summary>
    /// Indexed by Locales, so the order here must follow Top, Center, Bottom.
    /// </summary>
    static readonly string[] kAnchors = ["locale/locale2", "locale/locale5", "locale/locale8"];

    readonly Node[] locales_ = new Node[(int)Locales.Max];
    COMGuiTextMessage message_ = null!;
    Image filter_image_ = null!;
    Animator animator_ = null!;
    Node balloon_root_ = null!;
    string[] request_messages_ = [];
    int request_message_index_;
    Options option_;
    bool is_in_;
    /// <summary>Pages remain to be tapped through.</summary>
    bool wait_next_message_;
    /// <summary>The page waits for the balloon to come to rest.</summary>
    bool request_play_message_;

    public enum Locales { Top, Center, Bottom, Max }

    [Flags]
    public enum Options
    {
        Unknown = 0,
        /// <summary>The tap after the last page calls <see cref="CompletedCallback"/>.</summary>
        AutoComplete = 1,
        /// <summary>The balloon takes every touch until its last page has been read.</summary>
        SelectFilter = 2,
        Default = AutoComplete | SelectFilter,
        /// <summary>The first page types at once.</summary>
        ForceMessage = 4,
    }

    public Action? CompletedCallback { get; set; }

    /// <summary>Whether it takes every touch.</summary>
    public bool IsBlocking => is_in_ && filter_image_.Enabled;

    /// <summary>
    /// Null arrays or unequal lengths are refused here, because Zip would silently drop the
    /// surplus. Two empty arrays get past this test, but the overload for several messages then
    /// returns false.
    /// </summary>
    public bool Play(TypeDefine[]? text_types, int[]? text_ids, Locales locale, Options option) =>
        IsInitialized() && text_types != null && text_types.Length == text_ids?.Length
        && Play([.. text_types.Zip(text_ids, AppText.GetText)], locale, option);

    public bool Play(string message, Locales locale, Options option) => Play([message], locale, option);

    public bool Play(string[] messages, Locales locale, Options option)
    {
        // Max is only the count of the anchors, so it is refused like any other value outside the
        // array.
        if (!IsInitialized() || messages is [] || locale is < Locales.Top or >= Locales.Max) return false;
        request_messages_ = messages;
        request_message_index_ = 0;
        option_ = option;
        wait_next_message_ = request_play_message_ = root.Active = filter_image_.Node.Active = true;
        filter_image_.Enabled = option.HasFlag(Options.SelectFilter);
        // The local transform is reset after the move to the new parent, so the balloon sits
        // exactly on the chosen anchor.
        balloon_root_.SetParent(locales_[(int)locale], keepWorld: false);
        balloon_root_.Position = Vec3.Zero;
        balloon_root_.Rotation = Quaternion.Identity;
        balloon_root_.Scale = Vec3.One;

        // A balloon that is already in only changes its pages and its place, without coming in
        // again.
        if (!is_in_) animator_.Trigger("balloon_in");
        is_in_ = true;
        animator_.Trigger("next_wait");
        if (option.HasFlag(Options.ForceMessage)) TypePage();
        // A balloon that rests already must enter that state anew, or the page would never start.
        else if (animator_.State().Is(kWaitState)) animator_.Trigger("balloon_wait");
        return true;
    }

    /// <summary>False when it has never been shown.</summary>
    public bool Close()
    {
        if (!IsInitialized() || !root.Active) return false;
        // A second call still returns true, but does not trigger the way out again.
        if (is_in_) animator_.Trigger("balloon_out");
        is_in_ = filter_image_.Node.Active = false;
        return true;
    }

    protected override bool FindParts()
    {
        if (!Find(kComment + "/frame/txt_root/txt", out message_) || !Find("balloon_root", out balloon_root_) || !Find(kComment, out animator_)
            || !Find(kComment, out StateMachineBase states) || !Find("filter", out filter_image_) || !Find("filter", out Button button)) return false;
        for (var i = 0; i < kAnchors.Length; i++)
            if (!Find(kAnchors[i], out locales_[i])) return false;
        message_.CompletedMessageEvent = OnTypedPage;
        button.Clicked += OnNextMessage;
        states.on_state_enter_ += OnStateEnter;
        states.on_state_exit_ += OnStateExit;
        return true;
    }

    protected override void Finish()
    {
        // With wait_next_message_ down, a late tap returns at the top of OnNextMessage.
        CompletedCallback = null;
        request_messages_ = [];
        wait_next_message_ = false;
        base.Finish();
    }

    void TypePage() => message_.Play(request_messages_[request_message_index_]);

    void OnStateEnter(Animator animator, StateInfo state, int layer)
    {
        if (!request_play_message_ || !state.Is(kWaitState)) return;
        // Lowered before typing, so entering ui_wait again does not restart the page. Only another
        // Play raises it.
        request_play_message_ = false;
        TypePage();
    }

    void OnStateExit(Animator animator, StateInfo state, int layer)
    {
        if (state.Is("ui_out")) message_.Clear();
    }

    void OnTypedPage()
    {
        // Only a page with a successor triggers next_in: of two pages, index 0 does (1 < 2) and
        // index 1 does not.
        if (request_message_index_ + 1 < request_messages_.Length) animator_.Trigger("next_in");
    }

    void OnNextMessage()
    {
        // Taps count only while a talk is unfinished and its first page no longer waits for
        // ui_wait. A tap during typing only skips it, so the page changes on the following tap.
        // With two pages the index goes from 0 to 1 and types, then to 2 and ends the talk.
        if (!wait_next_message_ || request_play_message_) return;
        if (message_.messaging) message_.Skip();
        else if (++request_message_index_ < request_messages_.Length)
        {
            animator_.Trigger("next_out");
            TypePage();
        }
        else
        {
            // Both are lowered before the callback, since a callback that calls Play sets them
            // again, and lowering them afterwards would block the new talk.
            wait_next_message_ = filter_image_.Enabled = false;
            if (option_.HasFlag(Options.AutoComplete)) CompletedCallback?.Invoke();
        }
    }
}
