using Zarvo.Engine;

namespace com.thumbnail;

/// <summary>Asks the thumbnail factory for pictures of one kind. Its start waits until it has been given a factory.</summary>
public abstract class Requester : Component
{
    Factory? _thumbnailFactory;

    /// <summary>Takes the program's factory. False when it has one already or there is none.</summary>
    public bool SetKernelThumbnailFactory() =>
        _thumbnailFactory == null && kernel.COM.TryGetCOM(rna.GlobalCOM.Type.ThumbnailFactory, out _thumbnailFactory);

    public bool SetThumbnailFactory(Factory? factory)
    {
        _thumbnailFactory = factory ?? _thumbnailFactory;
        return factory != null;
    }

    /// <summary>Gives back one reference to the picture with this hash.</summary>
    public bool RequestDeletingThumbnail(string hash) => CheckInitialized() && _thumbnailFactory?.RequestDeleting(hash) == true;

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializeThumbnailFactoryPhase);
    protected override void Term() => _thumbnailFactory = null;

    /// <summary>Queues a picture. When this answers false, the callback is never called; otherwise once.</summary>
    /// <param name="initialize">Starts the scene and tells it what to show.</param>
    protected bool Request<TScene>(
        int width, int height, cache.File.CacheType cacheType, Func<TScene, bool> initialize, Action<bool, Texture?>? finishedTaking)
        where TScene : RenderScene, new()
    {
        if (finishedTaking == null || !CheckInitialized() || _thumbnailFactory is not { } factory ||
            !factory.CreateRenderingRequest<TScene>(width, height, finishedTaking, cacheType, out var request)) return false;
        if (initialize((TScene)request.Scene!) && factory.RequestRendering(request)) return true;
        request.Shutdown();
        return false;
    }

    bool InitializeThumbnailFactoryPhase(float timeStep, out bool completed)
    {
        completed = _thumbnailFactory != null;
        return true;
    }
}
