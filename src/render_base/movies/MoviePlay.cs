using System.Collections;
using Zarvo.Engine;
using PathType = kx.core.Path.PathType;

namespace kx.gameplay.movie;

// The game has no decoder for movies. Whoever shows one gets every answer that a very short movie would give.

/// <summary>Movies on the whole screen. They are kept in the cache.</summary>
public static class MoviePlay
{
    /// <summary>0 all controls, 1 few, 2 a tap ends it, 3 none.</summary>
    public static int mode { get; private set; } = 2;

    public static void SetMode(int mode) => MoviePlay.mode = mode;

    /// <param name="filePath">In the game's own folder, and on the resource server.</param>
    /// <param name="endAction">Comes in any case, a second after the end.</param>
    public static void PlayMovie(string filePath, bool download, Action? endAction, Action? startAction) =>
        EngineContext.instance.GetBehaviour().Run(Play(filePath, download, endAction, startAction));

    static IEnumerator Play(string filePath, bool download, Action? endAction, Action? startAction)
    {
        if (SafeFile.TryResolve(kx.core.Path.GetRootPath(PathType.eTemporaryCache), filePath, out var target) && !File.Exists(target))
        {
            byte[]? movie = null;
            if (download)
            {
                var request = WebRequest.Get(kx.core.Path.ResourcePath + filePath);
                yield return request;
                if (!request.Failed && request.Status == 200) movie = request.Bytes;
            }
            var isWaiting = true;
            if (movie == null && SafeFile.TryResolve(Folders.Package, filePath, out var source)) Files.Read(source, Save);
            else Save(movie);
            while (isWaiting) yield return null;

            void Save(byte[]? bytes)
            {
                if (bytes is { Length: > 0 }) Files.Write(target, bytes, _ => isWaiting = false);
                else isWaiting = false;
            }
        }
        startAction?.Invoke();
        yield return Wait.Seconds(1);
        endAction?.Invoke();
    }
}
