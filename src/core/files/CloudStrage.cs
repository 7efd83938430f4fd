// There is no storage in the cloud: these say so to whoever asks.

namespace com.file
{
    public sealed class CloudStrage
    {
        /// <summary>
        /// The callback isn't called, so a caller must act on the false and not wait for an answer.
        /// </summary>
        public bool ReadAsync(string filename, Action<byte[]> on_read_complete) => false;
        public bool WriteAsync(string filename, byte[] binary, Action<bool> on_write_complete) => false;
    }
}

namespace com.directory
{
    public sealed class CloudStrage : kx.core.directory.IDirectory
    {
        public event Action<bool>? InitializedEvent;

        public string[]? paths => null;

        public bool Init(string rootdir) => false;

        /// <summary>
        /// Handlers hear false before this returns, so they must subscribe first; Init with one
        /// argument raises nothing.
        /// </summary>
        public bool Init(string bucketType, string rootdir)
        {
            InitializedEvent?.Invoke(false);
            return false;
        }

        /// <summary>
        /// Drops all handlers, so a later Init reports to nobody until someone subscribes again.
        /// </summary>
        public void Term() => InitializedEvent = null;

        public bool Open(string path) => false;
        public void Close() { }

        public bool GetCurrentEntries([NotNullWhen(true)] out string[]? entries)
        {
            entries = null;
            return false;
        }

        public bool GetFileAttribute(string filename, out FileAttributes file_attribute)
        {
            // An out parameter needs a value; as the result is false, this one says nothing about
            // the file.
            file_attribute = FileAttributes.Directory;
            return false;
        }
    }
}
