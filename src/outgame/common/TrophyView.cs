using apinetwork.enums;
using database.table;
using kx.resource;
using Zarvo.Engine;

namespace view.common;

/// <summary>Shows on the image of its node the trophy that the player has earned in an area. Its owner calls <see cref="Process"/>.</summary>
public class TrophyView : Behaviour
{
    Instance<Sprite>? _resource;
    bool _isLoadFinished;

    public bool IsLoading() => !_isLoadFinished;
    public bool IsValid() => TryGet<Image>(out _);

    /// <summary>Starts loading the trophy. After false it does not count as loading.</summary>
    public bool SetState(int areaId, SoloUserAreaStatus areaStatus)
    {
        Term();
        _isLoadFinished = true;
        if (!IsValid()) return false;
        if (MSoloAreaData.GetMSoloAreaData().GetDNAInfo(new(areaId)) is not { } area) return Fail("failed to resolve path");
        var number = areaStatus switch { SoloUserAreaStatus.eAllCompleted => 3, SoloUserAreaStatus.eNextUnlock => 1, _ => (int)areaStatus };
        _resource = Api.LoadRequest<Sprite>($"{area.trophyResourcePath}_{number:D2}", ResourceErrorAction.Title, null);
        _isLoadFinished = _resource == null;
        return _resource != null || Fail("failed to load resource");
    }

    public void Process()
    {
        if (_isLoadFinished || _resource is not { load_finish: true }) return;
        _isLoadFinished = true;
        if (_resource.resource_object?.asset is Sprite sprite) Get<Image>().Sprite = sprite;
        else Fail("failed to load resource");
    }

    public void Term()
    {
        Api.DisposeInstance(_resource);
        _resource = null;
        _isLoadFinished = false;
    }

    protected override void OnDestroyed() => Term();

    static bool Fail(string message)
    {
        kx.Log.Error(dna.LogChannel.kView, message);
        return false;
    }
}
