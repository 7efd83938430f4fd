using apinetwork;

namespace com.data;

/// <summary>Fetches the showcase replays of a stage.</summary>
public sealed class SuperPlayListStore : Component
{
    public void FetchSuperPlayList(int soloStageId, Action<List<SoloStageSuperPlayInfo>> on_success, Action? on_failed) =>
        new APISoloSuperPlayListGet().Send(
            new() { soloStageId = soloStageId }, response => on_success(response.superPlayInfoList ?? []), _ => on_failed?.Invoke());
}
