/*
 * Makes the share picture in two passes through the thumbnail factory: first the character's
 * thumbnail, then a card scene that carries it. RequestCreating starts the first pass,
 * OnFinishedThumbnail hands the received texture to a GetScreenshotScene and queues the second,
 * and OnFinishedScreenshot turns the result into an event. CreatePhase and ProcessPhase must have
 * prepared the requester before a request is accepted.
 */
using kx.gameplay.com;
using Zarvo.Engine;
using static dna.Thumbnail;

namespace com.character;

/// <summary>Makes the picture that is shared when a character was won. Each accepted request raises one of the two events.</summary>
public sealed class GetScreenshot : Component
{
    readonly Set<COMTypes> _comSet = new();
    ThumbnailRender? _characterThumbnailRender;
    thumbnail.Factory? _thumbnailFactory;

    public enum COMTypes { CharacterThumbnailRender, Max }

    public event Action<Texture>? CompletedCreateEvent;
    public event Action? FailedCreateEvent;

    public bool RequestCreating(int characterId)
    {
        if (!CheckInitialized() || _characterThumbnailRender == null) return false;
        if (_characterThumbnailRender.RequestCreatingThumbnail(characterId, OnFinishedThumbnail)) return true;
        // The refusal is told by the return value; this branch raises no event.
        kx.Log.Error(dna.LogChannel.kCOM, "failed to request thumb");
        return false;
    }

    public bool RequestDeletingThumbnail(string hash) => CheckInitialized() && _thumbnailFactory?.RequestDeleting(hash) == true;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, CreatePhase) && AddPhase(PhaseCategories.Initialize, ProcessPhase) &&
        AddPhase(PhaseCategories.RealtimeUpdate, ProcessPhase);

    protected override void Term()
    {
        _comSet.Term();
        // A screenshot that finishes after this finds no handlers, and OnFinishedThumbnail takes
        // the null factory as the sign to stop.
        CompletedCreateEvent = null;
        FailedCreateEvent = null;
        _characterThumbnailRender = null;
        _thumbnailFactory = null;
    }

    bool CreatePhase(float timeStep, out bool completed)
    {
        completed = true;
        if (!_comSet.Init((int)COMTypes.Max) || !kernel.COM.TryGetCOM(rna.GlobalCOM.Type.ThumbnailFactory, out _thumbnailFactory)) return false;
        _characterThumbnailRender = _comSet.Add<ThumbnailRender>(COMTypes.CharacterThumbnailRender, true);
        return _characterThumbnailRender!.SetThumbnailFactory(_thumbnailFactory);
    }

    /// <summary>
    /// Serves both categories: at first it completes once the requester is ready, later it keeps
    /// the requester processed.
    /// </summary>
    bool ProcessPhase(float timeStep, out bool completed)
    {
        _comSet.Process();
        completed = _comSet.IsAllComponentsInitialized();
        return true;
    }

    void OnFinishedThumbnail(bool success, Texture? texture)
    {
        // The owner has left meanwhile.
        if (_thumbnailFactory == null) return;
        // RequestCreating has already answered true by now, so a failing step has to go through
        // Fail to reach the caller.
        if (!success) Fail("failed to create thumb");
        else if (!_thumbnailFactory.CreateRenderingRequest<GetScreenshotScene>(
            kWidthForCharacterGet, kHeightForCharacterGet, OnFinishedScreenshot, cache.File.CacheType.kNoCache, out var request))
            Fail("failed to request creating screenshot");
        else if (!((GetScreenshotScene)request.Scene!).InitializeCharacterThumbnail(texture)) Fail("failed to init scene");
        else if (!_thumbnailFactory.RequestRendering(request)) Fail("failed to request rendering");
    }

    void OnFinishedScreenshot(bool success, Texture? texture)
    {
        // A success without a texture counts as a failure, so handlers get a picture that is not
        // null.
        if (success && texture != null) CompletedCreateEvent?.Invoke(texture);
        else Fail("failed to create screenshot");
    }

    void Fail(string reason)
    {
        kx.Log.Error(dna.LogChannel.kCOM, reason);
        FailedCreateEvent?.Invoke();
    }
}
