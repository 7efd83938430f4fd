/*
 * Wraps the message window of one download: the constructor opens it with the busy sign,
 * AddMessage rewrites its text, and Destroy, the last call, removes both.
 */
using Zarvo.Engine;

namespace sample.debugstagedownload;

/// <summary>Shows the messages of a download, the newest on top, and the busy sign.</summary>
public sealed class DebugMessageDialog
{
    public const string kPrefabName = "work/sample/DebugStageDownload/debug_message_dialog";

    const int kMostMessages = 40;

    readonly Node obj_ = DebugBehaviourBase.Instantiate(kPrefabName);
    readonly List<string> messageList_ = [];
    readonly Text messageText_;

    public DebugMessageDialog()
    {
        messageText_ = obj_.FindAny<Text>("DebugMessageText");
        ToolSupport.ShowBusySign();
    }

    public void AddMessage(string message)
    {
        Log.Info(message);
        // A full list is emptied as a whole, so the 41st message stands alone on the screen; the
        // log still gets each one.
        if (messageList_.Count == kMostMessages) messageList_.Clear();
        messageList_.Insert(0, message);
        messageText_.Content = string.Join('\n', messageList_);
    }

    public void Destroy()
    {
        indicator.OSIndicator.Stop();
        obj_.Destroy();
    }
}
