using Zarvo.Engine;

namespace com.tessarunvald.renderer.thumbnail;

/// <summary>Makes the thumbnails that a play can show while it loads, and keeps copies of them. One that fails stays blank.</summary>
public abstract class PlayThumbnails<TId, TRender>(int width, int height) : COM where TId : notnull where TRender : com.thumbnail.Requester, new()
{
    readonly Dictionary<TId, Texture> _thumbnails = [];
    TRender? _thumbnail_renderer;
    int _completed_count;

    /// <summary>False until all have arrived, and for an id that the play does not have.</summary>
    public bool GetTexture(TId id, [NotNullWhen(true)] out Texture? texture) =>
        (texture = IsInitialized() ? _thumbnails.GetValueOrDefault(id) : null) != null;

    /// <summary>The ids to show, of which some may repeat; null while they are not known yet.</summary>
    protected abstract IEnumerable<TId>? CollectIds();

    protected abstract bool Request(TRender renderer, TId id, Action<bool, Texture?> finished);

    protected override bool IsDecoration() => true;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, CreateThumbnailCreatorPhase) &&
        AddPhase(PhaseCategories.Initialize, WaitCreateThumbnailCreatorPhase) &&
        AddPhase(PhaseCategories.Initialize, RequestCreateThumbnailTextuerPhase) &&
        AddPhase(PhaseCategories.Initialize, WaitCreateThumbnailTextuerPhase);

    protected override void Shutdown()
    {
        foreach (var texture in _thumbnails.Values) texture.Destroy();
        _thumbnails.Clear();
        _thumbnail_renderer?.Shutdown();
        _thumbnail_renderer = null;
    }

    bool CreateThumbnailCreatorPhase(double time_step, out bool completed)
    {
        _thumbnail_renderer = new();
        return completed = _thumbnail_renderer.InitializeComponent() && _thumbnail_renderer.SetKernelThumbnailFactory();
    }

    bool WaitCreateThumbnailCreatorPhase(double time_step, out bool completed)
    {
        _thumbnail_renderer!.UpdateCOM();
        completed = _thumbnail_renderer.IsInitialized();
        return true;
    }

    bool RequestCreateThumbnailTextuerPhase(double time_step, out bool completed)
    {
        var ids = CollectIds();
        completed = ids != null;
        foreach (var id in ids?.Distinct() ?? [])
        {
            _thumbnails[id] = new(width, height);
            if (!Request(_thumbnail_renderer!, id, (_, picture) => Keep(id, picture))) _completed_count++;
        }
        return true;
    }

    bool WaitCreateThumbnailTextuerPhase(double time_step, out bool completed)
    {
        completed = _completed_count == _thumbnails.Count;
        return true;
    }

    void Keep(TId id, Texture? picture)
    {
        if (picture != null) _thumbnails.GetValueOrDefault(id)?.SetPixels(picture.Pixels);
        _completed_count++;
    }
}
