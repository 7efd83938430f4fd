using kx.resource;
using Zarvo.Engine;
using File = kx.platform.io.File;

namespace kx.core;

/// <summary>
/// Does one read or write below a root folder; then call <see cref="Close"/>. A file that isn't there is read from what came with the
/// game, under the same path without its extension.
/// </summary>
public sealed class CacheFile
{
    File? _file;

    /// <summary>The bytes of the last read.</summary>
    public byte[]? binary { get; private set; }

    /// <summary>False while another file is open. Otherwise an answer always comes, without bytes when nothing could be read.</summary>
    public bool ReadAsync(Path.PathType pathType, string filename, Action<byte[]?> readComplete)
    {
        if (_file != null) return false;
        _file = new();
        if (_file.ReadAsync(global::file.Base.GetPath(filename, pathType), bytes =>
        {
            if (bytes != null) Complete(bytes);
            else ReadBuiltIn();
        })) return true;
        _file = null;
        ReadBuiltIn();
        return true;

        void ReadBuiltIn()
        {
            var builtIn = Api.LoadRequest<Bytes>(System.IO.Path.ChangeExtension(filename, null), ResourceErrorAction.Title, null);
            Morsk.Assert(builtIn != null, "not initialized");
            builtIn.AddDelegate(() =>
            {
                var bytes = (builtIn.resource_object?.asset as Bytes)?.Data;
                Api.DisposeInstance(builtIn);
                Complete(bytes);
            });
        }

        void Complete(byte[]? bytes)
        {
            binary = bytes;
            readComplete(bytes);
        }
    }

    /// <summary>False while another file is open.</summary>
    public bool WriteAsync(Path.PathType pathType, string filename, byte[] bytes, Action? writeComplete)
    {
        if (_file != null) return false;
        var path = global::file.Base.GetPath(filename, pathType);
        _file = new();
        return _file.WriteAsync(path, bytes, writeComplete);
    }

    public bool IsReading(out bool reading)
    {
        reading = _file?.IsReading() ?? false;
        return _file != null;
    }

    public bool IsWritten => _file?.IsWritten ?? false;

    public bool IsWriting(out bool writing)
    {
        writing = _file?.IsWriting() ?? false;
        return _file != null;
    }

    public bool Exists(Path.PathType pathType, string filename, out bool exists)
    {
        exists = SafeFile.Exists(global::file.Base.GetPath(filename, pathType));
        return true;
    }

    public void Close()
    {
        binary = null;
        _file = null;
    }
}
