using gpu;
using kx.gameplay.com;
using Zarvo.Engine;

namespace com.thumbnail;

/// <summary>
/// The thumbnails of the whole program. Create a request, start its scene and tell it what to show, and hand the request in. Who shows
/// a picture only for a while may give its hash back. The game's screens keep theirs for the session: all of them together take a few MB.
/// </summary>
public sealed class Factory : Component
{
    Set<COMType>? _comSet;
    Render? _thumbnailRender;
    OffscreenRenderQueue? _renderQueue;

    public enum COMType { ThumbnailRender, Max }

    /// <param name="finishEvent">Gets success and picture.</param>
    public bool CreateRenderingRequest<T>(
        int width, int height, Action<bool, Texture?>? finishEvent, cache.File.CacheType cacheType, [NotNullWhen(true)] out Render.Request? request)
        where T : RenderScene, new()
    {
        request = CheckInitialized() ? new(width, height, new T(), cacheType, finishEvent) : null;
        return request != null;
    }

    public bool RequestRendering(Render.Request? request) => CheckInitialized() && (_thumbnailRender?.RequestRendering(request) ?? false);

    /// <summary>Gives a picture back; call it once for each that was received. False when there is none with this hash.</summary>
    public bool RequestDeleting(string hash) => CheckInitialized() && (_thumbnailRender?.RequestDeleting(hash) ?? false);

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, CreatePhase) && AddPhase(PhaseCategories.Initialize, WaitPhase) &&
        AddPhase(PhaseCategories.RealtimeUpdate, ProcessPhase);

    protected override void Term()
    {
        _renderQueue?.Shutdown();
        _comSet?.Term();
        _renderQueue = null;
        _thumbnailRender = null;
        _comSet = null;
    }

    bool CreatePhase(float time_step, out bool completed)
    {
        completed = true;
        _renderQueue = new();
        if (!_renderQueue.Init(1)) return Fail("failed to init renderqueue");
        _comSet = new();
        if (!_comSet.Init((int)COMType.Max)) return Fail("Failed to init comset");
        _thumbnailRender = _comSet.Add<Render>(COMType.ThumbnailRender, true);
        return _thumbnailRender != null && _thumbnailRender.SetRenderQueue(_renderQueue) || Fail("failed to init thumbnail render");
    }

    bool WaitPhase(float time_step, out bool completed)
    {
        _comSet!.Process();
        completed = _comSet.IsAllComponentsInitialized();
        return true;
    }

    bool ProcessPhase(float time_step, out bool completed)
    {
        _comSet!.Process();
        _renderQueue!.Process();
        return completed = true;
    }

    static bool Fail(string message)
    {
        kx.Log.Error(dna.LogChannel.kCOM, message);
        return false;
    }
}
