/*
 * Gives a scene calls that pass straight to the header which Init looks up. Before Init succeeds
 * and after Term the reference is null, so the calls change nothing.
 */
using Zarvo.Engine;

namespace com.outgame.basic;

/// <summary>A scene's access to the header. Without a header it does nothing.</summary>
public class HeaderController : Component
{
    Header? _header;

    /// <summary>
    /// A missing header makes this comparison with null false, so it reads as not loaded.
    /// </summary>
    public bool IsCompletedLoad => _header?.condition > Conditions.AfterLoad;

    /// <summary>Binds the header and lets its home button lead home.</summary>
    public bool Init()
    {
        if (_header != null) return false;
        _header = Utility.FindFramePart<Header>(rna.GlobalCOM.Type.OutGameHeader);
        if (_header == null) return false;
        _header.OnPressedButtonHome = () => kernel.SceneManager.RequestReplaceScene(scene.IDs.kHome);
        return true;
    }

    public void SetCamera(Camera? camera, rna.OutGame.Priority sortingOrder) => _header?.SetCamera(camera, sortingOrder);
    public void PlayIn() => Play(true);
    public void PlayOut() => Play(false);
    public void Play(bool is_in) => _header?.SetAnimation(is_in);
    public void SetButtonRaycastTarget(bool isActive) => _header?.SetButtonRaycastTarget(isActive);
    public void UpdateHeaderInfo() => _header?.UpdateHeaderInfo();

    protected override void Term()
    {
        // Has to come before the reference is dropped, or the header would keep the action set in
        // Init.
        _header?.RemoveAllDelegates();
        _header = null;
    }
}
