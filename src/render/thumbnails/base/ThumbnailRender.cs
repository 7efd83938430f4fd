/*
 * Works through queued requests as a state machine: Waiting, Loading, Settling and Taking are
 * steps of _phase, and a null step means that a callback from the file or the render queue has to
 * move things on. RequestRendering merely queues, and ProcessPhase advances the work in the
 * realtime update. The steps share _currentRequest, and callbacks compare it with the request they
 * were started for, because that one may have been closed meanwhile. Delivered textures belong to
 * _textureCache until RequestDeleting or Term destroys them. SetRenderQueue has to be called
 * before a picture can be taken.
 */
using gpu;
using Zarvo.Engine;
using PathType = kx.core.Path.PathType;

namespace com.thumbnail;

// One request at a time goes through these steps: look among the pictures in memory; read the file when it shows the present version;
// otherwise load the scene, let it settle, take its picture, hand it out and write the file. Every way ends in Close, and the
// requester has heard of the end by then.

/// <summary>Makes thumbnails and remembers them.</summary>
public sealed partial class Render : Component
{
    const float kNear = 2.5f, kFar = 200, kFieldOfView = 18;

    readonly Queue<Request> _requestQueue = [];
    readonly Dictionary<string, Cache> _textureCache = [];
    readonly kx.gameplay.Phase _phase = new();
    readonly cache.File _cacheFile = new();
    readonly Version _thumbnailVersion = new();
    OffscreenRenderQueue? _renderQueue;
    Request? _currentRequest;

    /// <summary>The pictures that are shown under one hash: one that all share, or several when it could not be shared.</summary>
    sealed class Cache
    {
        /// <summary>
        /// Counts receivers, not textures: three requesters that share one picture make 3 here and
        /// one entry in Textures.
        /// </summary>
        public int ReferenceCount;
        public readonly List<Texture> Textures = [];
    }

    public bool SetRenderQueue(OffscreenRenderQueue? renderQueue)
    {
        if (renderQueue == null || _renderQueue != null) return false;
        _renderQueue = renderQueue;
        return true;
    }

    public bool RequestRendering(Request? request)
    {
        if (!CheckInitialized() || request?.Scene == null) return false;
        // The scene must already know what to show, because its name and version go into the hash
        // now; Waiting and Deliver use this stored value.
        request.CacheHash = request.GetCacheHash();
        _requestQueue.Enqueue(request);
        return true;
    }

    /// <summary>Gives a picture back. It is destroyed when nobody shows it any more.</summary>
    public bool RequestDeleting(string hash)
    {
        if (!CheckInitialized() || !_textureCache.TryGetValue(hash, out var cache)) return false;
        // From a count of 3, two calls leave 1 and the third destroys all textures under the hash,
        // shared or not.
        if (--cache.ReferenceCount > 0) return true;
        _textureCache.Remove(hash);
        foreach (var texture in cache.Textures) texture.Destroy();
        return true;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitializePhase) && AddPhase(PhaseCategories.RealtimeUpdate, ProcessPhase);

    protected override void Term()
    {
        // Shutdown drops the callbacks, so requests that are still open here end without a call to
        // their requesters.
        _currentRequest?.Shutdown();
        foreach (var request in _requestQueue) request.Shutdown();
        _requestQueue.Clear();
        foreach (var texture in _textureCache.Values.SelectMany(cache => cache.Textures)) texture.Destroy();
        _textureCache.Clear();
        _phase.RequestPhase(null);
        _cacheFile.Shutdown();
        _thumbnailVersion.Shutdown();
        _currentRequest = null;
        _renderQueue = null;
    }

    bool InitializePhase(float time_step, out bool completed)
    {
        completed = true;
        _phase.RequestPhase(Waiting);
        return _cacheFile.Initialize() && _thumbnailVersion.InitializeComponent();
    }

    bool ProcessPhase(float time_step, out bool completed)
    {
        // The requester has ended the request meanwhile.
        if (_currentRequest is { Scene: null } or { HasError: true }) Close();
        _phase.Process();
        return completed = true;
    }

    void Waiting()
    {
        // An empty queue sets _currentRequest to null and leaves the phase at Waiting.
        if (!_requestQueue.TryDequeue(out _currentRequest)) return;
        var request = _currentRequest;
        // Closed without Fail, because the requester has been told of the error or has ended the
        // request itself.
        if (request.HasError || request.Scene == null) Close();
        // Without a name there is neither a shared picture nor a file to look for.
        else if (!request.Scene.GetCacheFilename(out var filename) || string.IsNullOrEmpty(filename)) _phase.RequestPhase(Loading);
        else if (!request.Scene.GetVersion(out var version)) Fail("failed to get version");
        else if (request.CacheType != cache.File.CacheType.kNoCache && _textureCache.TryGetValue(request.CacheHash, out var cached))
        {
            // A request without a callback receives no picture that it could give back, so it is
            // not counted.
            if (request.FinishEvent != null) cached.ReferenceCount++;
            // The finally lets the queue go on even when the requester's callback throws.
            try { request.Finish(true, cached.Textures[0]); }
            finally { Close(); }
        }
        else if (!_thumbnailVersion.CheckVersion(filename, version, out var shouldUpdate)) Fail("failed to check version");
        else if (shouldUpdate || !Exists(filename)) _phase.RequestPhase(Loading);
        else Read(filename);
    }

    bool Exists(string filename)
    {
        var exists = false;
        // The answer counts if the callback has run by the time ExistsAsync returns; without one
        // the file is taken as missing and the scene is loaded.
        _cacheFile.ExistsAsync(PathType.eTemporaryCache, _currentRequest!.CacheType, filename, answer => exists = answer);
        return exists;
    }

    void Read(string filename)
    {
        var request = _currentRequest!;
        // Set before ReadAsync, so that a Show that runs within the call can choose the next phase
        // without being overwritten.
        _phase.RequestPhase(null);
        if (!_cacheFile.ReadAsync(PathType.eTemporaryCache, request.CacheType, filename, Show)) _phase.RequestPhase(Loading);

        void Show(byte[]? bytes)
        {
            if (_currentRequest != request) return;
            // Closed before decoding, because the way through Loading reaches Write, which uses
            // the same _cacheFile, without passing Close.
            _cacheFile.Close();
            // A damaged file is replaced by a new picture.
            if (Decode(bytes, request) is not { } texture)
            {
                _phase.RequestPhase(Loading);
                return;
            }
            try { Deliver(request, texture); }
            finally { Close(); }
        }
    }

    /// <summary>
    /// Runs again until the scene is initialized and its sequence plays. A start that fails has
    /// already told the requester through HasError's event, so Close is enough.
    /// </summary>
    void Loading()
    {
        var scene = _currentRequest!.Scene!;
        scene.UpdateCOM();
        if (_currentRequest.HasError) Close();
        else if (scene.CheckInitialized() && scene.Play()) _phase.RequestPhase(Settling);
    }

    void Settling()
    {
        var scene = _currentRequest!.Scene!;
        scene.LateUpdate(0);
        // Taking reads the camera's transform, so the phase stays here until that is valid.
        if (scene.CheckInitialized() && scene.IsValidCameraTransform(out var isValid) && isValid) _phase.RequestPhase(Taking);
    }

    void Taking()
    {
        var request = _currentRequest!;
        // Keeps Taking from asking again while the render queue works; set first for the same
        // reason as in Read.
        _phase.RequestPhase(null);
        if (!request.Scene!.GetTarget(out var target) || !request.Scene.GetCameraTransform(out var position, out var orientation) ||
            !_renderQueue!.RequestCreatingTexture(target, position, orientation, request.Width, request.Height, kNear, kFar, kFieldOfView, Finish))
            Fail("failed to take thumb");

        void Finish(Texture? texture, bool isSuccess)
        {
            // A late texture is in no cache entry and has no receiver, so it is destroyed here.
            if (_currentRequest != request) texture?.Destroy();
            else if (texture == null) Fail("failed to take thumb");
            else
            {
                // Encoding comes before Deliver, which destroys the texture when nobody receives
                // it. If a write has started, its callback closes the request; otherwise the
                // finally below does.
                var isWriting = Write(request, texture);
                try { Deliver(request, texture); }
                finally { if (!isWriting) Close(); }
            }
        }
    }

    /// <summary>Writes the picture's file. False when there is nothing to write.</summary>
    bool Write(Request request, Texture texture)
    {
        if (request.CacheType == cache.File.CacheType.kNoCache || request.Scene is not { } scene ||
            !scene.GetCacheFilename(out var filename) || !scene.GetVersion(out var version) || string.IsNullOrEmpty(filename))
            return false;
        return _cacheFile.WriteAsync(PathType.eTemporaryCache, request.CacheType, filename, Encode(texture, request.EncodeType), () =>
        {
            if (_currentRequest != request) return;
            // Read before Close, which also closes the file that this result belongs to.
            var isWritten = _cacheFile.IsWritten;
            Close();
            // The version is recorded after a successful write, so that it does not vouch for a
            // file that was not written.
            if (!isWritten || !_thumbnailVersion.SetVersion(filename, version)) kx.Log.Error(dna.LogChannel.kCOM, "Failed to set version");
        });
    }

    void Deliver(Request request, Texture texture)
    {
        if (request.FinishEvent == null)
        {
            texture.Destroy();
            return;
        }
        // Requests with kNoCache skip the lookup in Waiting, so two with the same hash end as one
        // entry with two textures and a count of 2.
        if (!_textureCache.TryGetValue(request.CacheHash, out var cache)) _textureCache[request.CacheHash] = cache = new();
        cache.ReferenceCount++;
        cache.Textures.Add(texture);
        // The entry is complete before the callback runs, so the callback may already give the
        // picture back.
        request.Finish(true, texture);
    }

    void Fail(string message)
    {
        kx.Log.Error(dna.LogChannel.kCOM, message);
        // Finish must precede Close, whose Shutdown drops the callback. After a failed start the
        // callback is already gone, and nothing is reported twice.
        try { _currentRequest?.Finish(false, null); }
        finally { Close(); }
    }

    void Close()
    {
        _currentRequest?.Shutdown();
        _currentRequest = null;
        _cacheFile.Close();
        _phase.RequestPhase(Waiting);
    }

    // In files the alpha byte comes first.

    static byte[] Encode(Texture texture, EncodeType type)
    {
        if (type == EncodeType.PNG) return texture.ToPng();
        var bytes = texture.Pixels.ToArray();
        // Moves the last byte of each pixel to the front: 10, 20, 30, 255 becomes 255, 10, 20, 30.
        for (var i = 0; i < bytes.Length; i += 4)
            (bytes[i], bytes[i + 1], bytes[i + 2], bytes[i + 3]) = (bytes[i + 3], bytes[i], bytes[i + 1], bytes[i + 2]);
        return bytes;
    }

    /// <summary>Null when the bytes are no picture of the right size.</summary>
    static Texture? Decode(byte[]? bytes, Request request)
    {
        if (bytes == null) return null;
        if (request.EncodeType == EncodeType.PNG)
            return Texture.FromPng(bytes) is { } png && (png.Width, png.Height) == (request.Width, request.Height) ? png : null;
        // A raw picture of 128 by 64 must have exactly 32768 bytes; this also keeps the loop below
        // within whole pixels.
        if (bytes.Length != request.Width * request.Height * 4) return null;
        // Undoes Encode: 255, 10, 20, 30 becomes 10, 20, 30, 255 again.
        for (var i = 0; i < bytes.Length; i += 4)
            (bytes[i], bytes[i + 1], bytes[i + 2], bytes[i + 3]) = (bytes[i + 1], bytes[i + 2], bytes[i + 3], bytes[i]);
        var texture = new Texture(request.Width, request.Height) { Filter = TextureFilter.Sharp };
        texture.SetPixels(bytes);
        return texture;
    }
}
