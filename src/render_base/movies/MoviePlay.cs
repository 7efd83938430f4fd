using System.Collections;
using Zarvo.Engine;
using PathType = kx.core.Path.PathType;

namespace kx.gameplay.movie;

/// <summary>Plays movies on the whole screen. Their files are kept in the cache.</summary>
public static class MoviePlay
{
    const int kHiddenControls = 3;

    static VideoPlay? playing_;

    /// <summary>A tap ends the movie, except in mode 3. The modes 0 to 2 do not differ: there are no controls to show.</summary>
    public static int mode { get; private set; } = 2;

    public static void SetMode(int mode) => MoviePlay.mode = mode;

    /// <param name="filePath">Its path in the game's own folder and on the resource server, with any extension; see <see cref="VideoPlay"/>.</param>
    /// <param name="endAction">Called in any case.</param>
    public static void PlayMovie(string filePath, bool download, Action? endAction, Action? startAction) =>
        EngineContext.instance.GetBehaviour().Run(Play(filePath, download, mode != kHiddenControls, endAction, startAction));

    /// <summary>Ends the movie that plays, if any.</summary>
    public static void Stop() => playing_?.Stop();

    static string Cache => kx.core.Path.GetRootPath(PathType.eTemporaryCache);

    static IEnumerator Play(string filePath, bool download, bool tapSkip, Action? endAction, Action? startAction)
    {
        var host = EngineContext.instance.GetBehaviour();
        foreach (var extension in (string[])[VideoPlay.kPictureExtension, VideoPlay.kSoundExtension])
            yield return host.Run(CopyToCache(Path.ChangeExtension(filePath, extension), download));
        startAction?.Invoke();
        if (SafeFile.TryResolve(Cache, filePath, out var cached))
        {
            var video = playing_ = VideoPlay.Create(null);
            video.Play(cached, loop: false, tapSkip);
            while (video.State != VideoPlay.PlayState.Stoped) yield return null;
            video.Dispose();
            if (playing_ == video) playing_ = null;
        }
        endAction?.Invoke();
    }

    static IEnumerator CopyToCache(string filePath, bool download)
    {
        if (!SafeFile.TryResolve(Cache, filePath, out var target) || File.Exists(target)) yield break;
        byte[]? downloaded = null;
        if (download)
        {
            var request = WebRequest.Get(kx.core.Path.ResourcePath + filePath);
            yield return request;
            if (!request.Failed && request.Status == 200) downloaded = request.Bytes;
        }
        var isWaiting = true;
        if (downloaded == null && SafeFile.TryResolve(Folders.Package, filePath, out var source)) Files.Read(source, Save);
        else Save(downloaded);
        while (isWaiting) yield return null;

        void Save(byte[]? bytes)
        {
            if (bytes is { Length: > 0 }) Files.Write(target, bytes, _ => isWaiting = false);
            else isWaiting = false;
        }
    }
}
