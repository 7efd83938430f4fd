/*
 * Passes a scene's background requests on to the BG frame part, which Init has to find first and
 * Term merely lets go.
 */
namespace com.outgame.basic;

/// <summary>A scene's access to the background. Without a background every operation is false.</summary>
public class BGController : Component
{
    BG? _bg;

    /// <summary>
    /// Comparing a missing condition gives false, so this stays false without a background.
    /// </summary>
    public bool IsCompletedLoad => _bg?.condition > Conditions.AfterLoad;

    public bool Init()
    {
        if (_bg != null) return false;
        _bg = Utility.FindFramePart<BG>(rna.GlobalCOM.Type.OutGameBG);
        return _bg != null;
    }

    public bool SetDefault(bool is_play_in) => _bg?.SetDefaultState(is_play_in) ?? false;
    public bool PlayIn() => _bg?.PlayIn() ?? false;
    public bool PlayOut() => _bg?.PlayOut() ?? false;
    public void SetCamera(Zarvo.Engine.Camera? camera) => _bg?.SetCamera(camera);

    protected override void Term() => _bg = null;
}
