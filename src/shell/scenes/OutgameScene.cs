namespace scene.outgame;

/// <summary>A screen outside of play, such as home or stage select.</summary>
public abstract class Base : Scene
{
    bool _sentTransitionRequest;

    /// <summary>Asks for another scene; a screen does so only once in its life.</summary>
    public void RequestReplaceScene(IDs sceneId, int state = kFirstSetupState)
    {
        if (!_sentTransitionRequest) _sentTransitionRequest = kernel.SceneManager.RequestReplaceScene(sceneId, state);
    }

    public void ResetButtonControl() => kernel.SceneManager.ResetButtonControl();
}
