using scene;

namespace com.hud.popup;

/// <summary>Closes all popups before a scene is replaced.</summary>
public class ClosePopupWhenPreLoadScene : scene.eventhandler.IPreLoadSceneEventHandler
{
    public bool NotifyPreLoadScene(IDs previous, IDs next, Action onCompleted)
    {
        // Without a manager that runs, nothing is open.
        if (!kernel.Popup.RequestPlayOutAll(onCompleted)) onCompleted();
        return true;
    }
}
