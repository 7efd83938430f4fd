namespace apinetwork.logic;

/// <summary>Runs one download for each item of a list, a few at a time.</summary>
static class DownloadQueue
{
    /// <summary>Reports once, when no download is under way any more. After a failure no further one starts.</summary>
    /// <param name="download">Starts one, and reports once whether it succeeded.</param>
    public static void Run<T>(IEnumerable<T>? items, int atOnce, Action<T, Action<bool>> download, Action<bool> onDone)
    {
        var waiting = new Queue<T>(items ?? []);
        var running = 0;
        bool success = true, isReported = false;
        Continue();

        void Continue()
        {
            while (success && running < atOnce && waiting.TryDequeue(out var item))
            {
                running++;
                download(item, isDownloaded =>
                {
                    running--;
                    success &= isDownloaded;
                    Continue();
                });
            }
            if (running > 0 || isReported) return;
            isReported = true;
            onDone(success);
        }
    }
}
