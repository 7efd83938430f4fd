using scene.eventhandler;

namespace com.datamining;

/// <summary>Turns the ends of tutorials into marks. It always completes, since the scene manager waits for it.</summary>
public sealed class TutorialEventHandler : IPostPlayTutorialEventHandler
{
    public bool NotifyPostPlayTutorialEventHandler(int tutorialId, Action? onCompleted)
    {
        kernel.DataMining.Mark(MarkType.CompletedPlayTutorial, tutorialId);
        onCompleted?.Invoke();
        return true;
    }

    public bool NotifySamplingPointEventHandler(int tutorialId, string[] values, string[] ids, Action? onCompleted)
    {
        kernel.DataMining.MarkParameter(MarkType.CompletedPlayTutorialInDetail, values, ids, tutorialId);
        onCompleted?.Invoke();
        return true;
    }
}
