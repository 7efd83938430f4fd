namespace scene.eventhandler;

// A handler calls onCompleted once when it has finished, at once or in a later frame. It returns false when it cannot take the event.

public enum SceneEventType { PreLoadScene, PostLoadScene, PostPlayTutorial, SamplingPoint, Max }

/// <summary>Is told before a scene is replaced.</summary>
public interface IPreLoadSceneEventHandler
{
    bool NotifyPreLoadScene(IDs previous, IDs next, Action onCompleted);
}

/// <summary>Is told after a new scene has loaded.</summary>
public interface IPostLoadSceneEventHandler
{
    bool NotifyPostLoadScene(IDs next, Action onCompleted);
}

/// <summary>Is told when a tutorial has been played, or has reached a point that analytics counts.</summary>
public interface IPostPlayTutorialEventHandler
{
    bool NotifyPostPlayTutorialEventHandler(int tutorialId, Action onCompleted);
    bool NotifySamplingPointEventHandler(int tutorialId, string[] values, string[] ids, Action onCompleted);
}

/// <summary>A scene that gives memory back when the system asks for it.</summary>
public interface IMemoryEventHandler
{
    void NotifyLowMemoryWarning();
}
