/*
 * Checks the file logger on real files in a temporary folder, from the form of a line to rotation,
 * packing and encryption. Most tests make their logger with Open, whose clock stands still, and
 * get the text through Read, which flushes first. The last test goes through LoggerManager in a
 * running app instead.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using Vyl.Logger;
using Zarvo.Engine;

namespace Zarvo.Tests.services;

public sealed class FileLoggerTests : IDisposable
{
    readonly TemporaryFolder folder = new();

    sealed class FixedClock : TimeProvider
    {
        /// <summary>
        /// 12:05:09.042 in UTC is expected as 21:05:09.042 +09:00 in the file although the local
        /// zone is UTC, so the logger must not use the local zone.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => new(2018, 6, 1, 12, 5, 9, 42, TimeSpan.Zero);
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
    }

    /// <summary>
    /// xUnit makes one instance per test and calls this afterwards, when the test's own logger is
    /// already closed.
    /// </summary>
    public void Dispose() => folder.Dispose();

    [Fact]
    public void Lines_have_their_form_and_pass_the_filter()
    {
        using var logger = Open();
        logger.filterLogType = LogType.Warning;
        logger.LogWarning("net", "x");
        logger.Log("dropped");
        logger.Log(LogType.Exception, "y");
        // Open sets no key, so the text is replaced instead of written in the clear. A null tag
        // drops its column.
        logger.Log(LogType.Error, null, "secret", LogWriteMode.Encrypt);
        const string time = "2018-06-01 21:05:09.042 +09:00";
        Assert.Equal($"{time}\tWarning\tnet\t\nx\n{time}\tException\t\ny\n{time}\tError\t\n(withheld)\n", Read(logger));
    }

    [Fact]
    public void A_line_that_was_cut_within_an_emoji_is_written_all_the_same()
    {
        using var logger = Open();
        // Cuts off the second half of a surrogate pair. The lone first half has no UTF-8 form and
        // reads back as U+FFFD.
        logger.Log("cut 🏌"[..^1]);
        logger.Log("next");
        Assert.Equal(["cut \uFFFD", "next"], Read(logger).Split('\n').Where(line => line.StartsWith("cut") || line == "next"));
    }

    [Fact]
    public void Rotation_deletes_only_its_own_oldest_files()
    {
        string[] others = ["other_20170101.log", "app_notes.log", "app_save.dat"];
        var own = Enumerable.Range(10, 12).Select(day => $"app_201805{day}.log").ToArray();
        // Twelve logs, the 10th to the 21st, shrink to the ten newest by name; writing them in
        // reverse keeps creation order from giving the same result. The .dat of the 10th must go
        // with its log, while app_save.dat stays.
        foreach (var name in own.Reverse().Concat(others).Append("app_20180510.dat")) File.WriteAllText(folder.File(name), "");
        using var logger = Open();
        Assert.Equal(own[2..].Concat(others).Order(), Directory.GetFiles(folder.Path).Select(Path.GetFileName).Order());
    }

    /// <summary>
    /// Each file is filled with its index, so the first and last bytes show which files were packed
    /// and in what order. Of three files of 3 MB, the newest two fit (6 MB) and a third would make
    /// 9; a single file of 20 MB is cut to 7.
    /// </summary>
    [Theory]
    [InlineData(new[] { 3, 3, 3 }, 6, 1)]
    [InlineData(new[] { 1, 20 }, 7, 1)]
    public void The_pack_holds_the_newest_seven_megabytes_oldest_first(int[] megabytes, int packed, byte first)
    {
        for (var i = 0; i < megabytes.Length; i++)
            File.WriteAllBytes(folder.File($"app_2018050{i + 1}.log"), [.. Enumerable.Repeat((byte)i, megabytes[i] << 20)]);
        using var logger = Open();
        using var pack = new GZipStream(File.OpenRead(logger.CompressLogFiles()!), CompressionMode.Decompress);
        using var bytes = new MemoryStream();
        pack.CopyTo(bytes);
        Assert.Equal((packed << 20, first, (byte)(megabytes.Length - 1)), ((int)bytes.Length, bytes.ToArray()[0], bytes.ToArray()[^1]));
    }

    [Fact]
    public void No_line_of_four_threads_is_lost()
    {
        using var logger = Open();
        Parallel.For(0, 4, thread =>
        {
            for (var i = 0; i < 1000; i++) logger.Log($"line {thread} {i}");
        });
        // Distinct keeps a line written twice from making up for a lost one.
        Assert.Equal(4000, Read(logger).Split('\n').Where(line => line.StartsWith("line")).Distinct().Count());
    }

    /// <summary>
    /// A 1024-bit key takes 128 bytes a block, 11 of them padding, which leaves 117 for text. The
    /// last case has 117 characters but 119 bytes in UTF-8, so it needs two blocks.
    /// </summary>
    [Theory]
    [InlineData("", 117, 1)]
    [InlineData("", 118, 2)]
    [InlineData("あ", 116, 2)]
    public void Encrypted_lines_come_back_whole_with_the_private_key(string end, int letters, int blocks)
    {
        using var key = RSA.Create(1024);
        var text = new string('x', letters) + end;
        var locking = new RSACrypto(key.ToXmlString(false));
        var line = locking.Encrypt(text);
        Assert.Equal((blocks, text), (line.Count('#'), new RSACrypto(key.ToXmlString(true)).Decrypt(line)));
        Assert.Throws<CryptographicException>(() => locking.Decrypt(line));
    }

    [Fact]
    public void Errors_of_the_game_land_in_the_file_once()
    {
        using var log = new LogLines();
        using var app = App.WithoutWindow(() => World.Add(new Node().With(new LoggerManager { Config = new() })));
        // Each message must show up both in the file and in the log lines, yet only once in each,
        // so passing it on must not echo it back.
        kx.Log.Error("from the game");
        LoggerManager.LogWarning("from a service");
        var lines = Read(LoggerManager.Instance!.FileLogger!).Split('\n');
        Assert.Equal(["---- SystemInfo ----", "from the game", "from a service"],
            lines.Where(line => line.Contains("from") || line.Contains("Info")));
        Assert.Equal(["Error: from the game", "Warning: from a service"], log);
    }

    FileLogger Open() => new(new() { ExportPathType = ExportPathType.Custom, CustomExportPath = folder.Path, LogFileName = "app" }, new FixedClock());

    static string Read(FileLogger logger)
    {
        logger.FlushLog();
        return File.ReadAllText(logger.currentLogFilePath!);
    }
}
