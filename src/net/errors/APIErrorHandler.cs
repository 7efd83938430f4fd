using kx.gameplay.apinetwork;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.error;

/// <summary>Acts on a failed request as its status mapping says: popup, another send, gem popup, maintenance or restart.</summary>
public sealed class APIErrorHandler : Component
{
    /// <summary>The messages to show, the open one first. Failures of the same status share one.</summary>
    readonly List<Message> messages_ = [];
    Handler error_handler_ = null!;
    PartialMaintenanceHandler partial_maintenance_handler_ = null!;
    TotalMaintenanceHandler total_maintenance_handler_ = null!;

    /// <param name="HasWayOut">Whether the player may go to the title instead of going on.</param>
    sealed record Message(int TitleTextId, int MessageTextId, int StatusCode, List<Action> AfterClosed, bool HasWayOut);

    /// <summary>Names the handlers that this one works with; false when that was done already.</summary>
    public bool Initialize(Handler handler, PartialMaintenanceHandler partial, TotalMaintenanceHandler total)
    {
        if (error_handler_ != null) return false;
        error_handler_ = handler;
        partial_maintenance_handler_ = partial;
        total_maintenance_handler_ = total;
        return true;
    }

    /// <summary>Acts on a failed request. False without an answer, and when no popup can be shown; the continuation then has not run.</summary>
    public bool Handle(HttpParam parameter, bool is_fatal, Action after_handled)
    {
        if (parameter.responseParam?.common is not { } answer) return false;
        var entry = parameter.statusCodeMapping?.GetValueOrDefault(answer.status) ?? new(is_fatal);
        var options = entry.options_;
        if (is_fatal) return Tell(options.HasFlag(Options.SuppressAPIFatalErrorPopup), after_handled + Handler.Restart);

        // A maintenance that cannot be shown as one is an ordinary error.
        if (options.HasFlag(Options.MaintenanceAll))
            return total_maintenance_handler_.Handle(parameter) || Tell(isQuiet: false, after_handled);
        if (options.HasFlag(Options.MaintenanceFunction))
            return partial_maintenance_handler_.Handle(parameter, entry, after_handled) || Tell(isQuiet: false, after_handled);

        var isQuiet = options.HasFlag(Options.SuppressAPIErrorPopup);
        if (!isQuiet && options.HasFlag(Options.RetryAfterErrorPop))
        {
            // A server that is gone would keep the player in this message for ever, so the second one has a way out.
            // When a friend's server is gone, the first has it too: the player's own game lies behind it.
            parameter.toldFailures++;
            var hasWayOut = parameter.toldFailures > 1 || SilenceOfFriend(answer.status, answer.messageTextId) != null;
            return OpenSystemPopup(answer.titleTextId, answer.messageTextId, answer.status,
                () => Manager.GetInstance().RequestHttpAPI(parameter, parameter.packInterFace!), hasWayOut);
        }
        return Tell(isQuiet, () =>
        {
            after_handled();
            if (options.HasFlag(Options.OpenGemPopup)) error_handler_.NotifyGemShortageError(null);
        });

        bool Tell(bool isQuiet, Action then)
        {
            if (isQuiet) then();
            return isQuiet || OpenSystemPopup(answer.titleTextId, answer.messageTextId, answer.status, then);
        }
    }

    /// <summary>Shows one message at a time. The action runs when a message of its status has closed.</summary>
    public bool OpenSystemPopup(int title_text_id, int message_text_id, int status_code, Action after_closed, bool hasWayOut = false)
    {
        if (!kernel.Popup.IsWaiting(out _)) return false;
        if (messages_.Find(message => message.StatusCode == status_code) is { } same) same.AfterClosed.Add(after_closed);
        else
        {
            messages_.Add(new(title_text_id, message_text_id, status_code, [after_closed], hasWayOut));
            if (messages_.Count == 1) ShowFirst();
        }
        return true;
    }

    protected override void Finish() => messages_.Clear();

    /// <summary>What to tell instead of the usual message when the server of a friend does not answer; null for every other failure.</summary>
    static TextMessage? SilenceOfFriend(int status_code, int message_text_id) =>
        (status_code, message_text_id) == (HttpParam.NETWORK_ERROR, (int)TypeError.e_ErrorText) ? Handler.SilentServerText : null;

    void ShowFirst()
    {
        var message = messages_[0];
        TextMessage title = new(e_Error, message.TitleTextId), text = new(e_Error, message.MessageTextId, message.StatusCode);
        if (SilenceOfFriend(message.StatusCode, message.MessageTextId) is { } silence)
        {
            title = TypeError.e_Silent_Server_Title;
            text = silence;
        }
        if (!message.HasWayOut)
        {
            gui.PopupMessage.Open(title, text, Close);
            return;
        }
        ErrorDialog.Open(title, text, new(TypeError.e_Try_Again_Btn, null), new(TypeError.e_To_Title_Btn, GoToTitle), Close);

        void GoToTitle()
        {
            messages_.ForEach(waiting => waiting.AfterClosed.Clear());
            Handler.Restart();
        }

        void Close()
        {
            messages_.Remove(message);
            if (messages_.Count > 0) ShowFirst();
            message.AfterClosed.ForEach(action => action());
        }
    }
}
