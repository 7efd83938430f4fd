/*
 * Carries one thumbnail's size, scene, cache kind and callback from the requester to the renderer.
 * The constructor listens for a failed start of the scene, Finish reports the result, and Shutdown
 * ends the scene and drops the callback. Finish therefore has to come before Shutdown if the
 * requester is to hear of the end.
 */
using Zarvo.Engine;

namespace com.thumbnail;

public sealed partial class Render
{
    public enum EncodeType { Unknown, RAW, PNG }

    /// <summary>A request for one thumbnail. <see cref="FinishEvent"/> is called once, at its end.</summary>
    public sealed class Request
    {
        public Request(int width, int height, RenderScene scene, cache.File.CacheType cacheType, Action<bool, Texture?>? finishEvent)
        {
            Width = width;
            Height = height;
            Scene = scene;
            CacheType = cacheType;
            FinishEvent = finishEvent;
            scene.FailedInitializingEvent += NotifyFailedInitializing;
        }

        public int Width { get; }
        public int Height { get; }
        public RenderScene? Scene { get; private set; }
        public cache.File.CacheType CacheType { get; }
        /// <summary>Identifies the picture when it is given back.</summary>
        public string CacheHash { get; internal set; } = "";
        public EncodeType EncodeType { get; init; } = EncodeType.RAW;
        public Action<bool, Texture?>? FinishEvent { get; private set; }
        /// <summary>Whether the scene failed to start.</summary>
        public bool HasError { get; private set; }

        public void Shutdown()
        {
            // A null Scene marks a request that has ended, so a second call does nothing.
            if (Scene == null) return;
            Scene.FailedInitializingEvent -= NotifyFailedInitializing;
            Scene.Shutdown();
            Scene = null;
            FinishEvent = null;
        }

        internal void Finish(bool success, Texture? texture)
        {
            // Cleared before the call, so a Finish from within the callback does not report twice.
            var finish = FinishEvent;
            FinishEvent = null;
            finish?.Invoke(success, texture);
        }

        /// <summary>
        /// For 128 by 64, RAW, name 0000000042 and version 7 the hash ends in
        /// 128x64:0000000042:1:7.
        /// </summary>
        internal string GetCacheHash() =>
            Scene!.GetCacheFilename(out var filename) && Scene.GetVersion(out var version)
                ? $"{(int)CacheType}:{Width}x{Height}:{filename}:{(int)EncodeType}:{version}"
                : "";

        void NotifyFailedInitializing()
        {
            // Render sees this flag and closes the request; the scene is not shut down here.
            HasError = true;
            Finish(false, null);
        }
    }
}
