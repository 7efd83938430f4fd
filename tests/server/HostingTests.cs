/*
 * Runs the server under the conditions a host meets at home: damaged files, full disks, sudden
 * ends, certificates, limits and data of older programs. Most tests use TestServer, whose Start
 * returns null or a warning and throws when the server cannot run; a few use Store, GameServer or
 * Uploads directly. Three start the real program as a process, read its address or join command
 * from the second line it prints, and kill it. Many open server.db beside the server to prepare or
 * count rows.
 */
using System.Diagnostics;
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using apinetwork;
using Microsoft.Data.Sqlite;
using Zarvo.Server;

namespace Zarvo.Tests.server;

/// <summary>Servers that are started, stopped, killed and reached from other machines.</summary>
public class HostingTests
{
    [Fact]
    public void A_damaged_database_gives_way_to_its_copy_and_without_one_the_server_does_not_start()
    {
        using TestServer server = new();
        var file = Path.Combine(server.Folder, "server.db");
        var player = server.Join();
        player.Save(player.NewPlay(1, 2));
        // A start makes the copy, so this one brings the saved play and its 20 coins into it.
        Assert.Null(server.Start());
        // SQLite takes an empty file for a new database and reports no error, so that case needs
        // its own check.
        foreach (var damage in (string[])["no database", ""])
        {
            server.Stop();
            File.WriteAllText(file, damage);
            Assert.Contains("was damaged", server.Start());
            Assert.Equal(20, player.Money.coin);
        }

        server.Stop();
        // Now the copy is unusable too. The start must fail and name the file, since going on with
        // an empty database would lose all players unnoticed.
        foreach (var copy in (string[])["no database", ""])
        {
            File.WriteAllText(file, "no database");
            File.WriteAllText(file + ".copy", copy);
            Assert.Contains(file, Assert.Throws<ServerStartException>(() => server.Start()).Message);
        }
    }

    [Fact]
    public void What_stands_in_the_way_of_the_copy_stops_no_server()
    {
        using TestServer server = new();
        server.Stop();
        // It can neither be overwritten nor deleted, like a file that another program holds on Windows.
        var obstacle = Directory.CreateDirectory(Path.Combine(server.Folder, "server.db.copy.new"));
        // The server runs although the copy failed, and says so in its warning. Once the obstacle
        // is gone the warning is too.
        Assert.Contains("no new copy", server.Start());
        obstacle.Delete();
        Assert.Null(server.Start());
    }

    [Fact]
    public async Task A_change_that_fails_half_way_is_undone_and_those_beside_it_are_kept()
    {
        using TemporaryFolder folder = new();
        var file = Path.Combine(folder.Path, "server.db");
        DatabaseFile.Prepare(file);
        using Store store = new(file);
        // None of the three changes is awaited before the next is given, so the store may work on
        // them together. That is where a failure could take its neighbours along.
        var before = store.Write(sql => { Note(sql, "before"); });
        var half = store.Write(sql =>
        {
            // This row is written before the exception, so it has to be rolled back.
            Note(sql, "half");
            throw new IOException("The other half is missing.");
        });
        var after = store.Write(sql => { Note(sql, "after"); });
        // The failure reaches the task of the change that caused it and not the other two.
        await Assert.ThrowsAsync<IOException>(() => half);
        await Task.WhenAll(before, after);
        Assert.Equal(["after", "before"],
            store.Read(sql => sql.Rows("SELECT name FROM facts WHERE value = 'noted' ORDER BY name", row => row.GetString(0))));

        static void Note(Sql sql, string name) => sql.Run("INSERT INTO facts VALUES (?1, 'noted')", name);
    }

    [Fact]
    public async Task A_second_copy_an_unwritable_folder_and_newer_data_each_say_so()
    {
        using TestServer first = new();
        // The first server is still running and holds the folder.
        Assert.Contains("Another copy", await Failure(first.Folder));
        // The path leads through server.db, which is a file, so no folder can be created there on
        // any system.
        Assert.Contains("cannot use", await Failure(Path.Combine(first.Folder, "server.db", "below a file")));
        first.Stop();
        // Sets a schema version far above that of the program, after the first server has let go
        // of the file.
        using (Sql sql = new(Path.Combine(first.Folder, "server.db"))) sql.Run("PRAGMA user_version = 99");
        Assert.Contains("newer version", await Failure(first.Folder));

        // Started fails with the reason, and the server is disposed of before the message is
        // examined, so that the next attempt finds the folder free.
        static async Task<string> Failure(string folder)
        {
            using GameServer server = new(new(folder), () => TestServer.Book);
            return (await Assert.ThrowsAsync<ServerStartException>(() => server.Started)).Message;
        }
    }

    [Fact]
    public void A_named_server_speaks_only_to_who_trusts_its_certificate_and_limits_registrations_and_transfers()
    {
        using TestServer server = new(options => options with { Name = "localhost" }), another = new(options => options with { Name = "localhost" });
        // Both servers have the same name, so just the certificate can make the difference. The
        // connection breaks before any request is sent, and so does not count towards the limit
        // below.
        Assert.Throws<HttpRequestException>(() => FriendOf(server, trusts: another).Register());
        var friend = FriendOf(server);
        // 20 registrations pass and the next is refused. It goes through Post, because Register
        // would fail the test on that status.
        for (var i = 0; i < 20; i++) friend.Register();
        Assert.Equal(HttpStatusCode.TooManyRequests,
            friend.Post(Define.kAPIUserRegister, friend.Pack(new APIUserRegister(), new APIUserRegisterRequest())).Status);
        APIAccountlinkCodePutRequest transfer = new() { userCode = "secret word" };
        transfer.accountLinkCode = friend.Ask(new APIAccountlinkCodeGet(), new() { userCode = transfer.userCode }).accountLinkCode;
        // Ten transfers pass and the eleventh is refused, although code and word are right: the
        // limit counts attempts, not mistakes.
        for (var i = 0; i < 10; i++) friend.Ask(new APIAccountlinkCodePut(), transfer);
        Assert.Equal(HttpStatusCode.TooManyRequests,
            friend.Post(Define.kAPIAccountlinkCodePut, friend.Pack(new APIAccountlinkCodePut(), transfer)).Status);
        // This file holds the private key, so nobody but its owner may read it.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(server.Folder, "server.pem")));
    }

    /// <summary>A client that trusts a server because of the certificate in its folder, or in that of another one.</summary>
    static Client FriendOf(TestServer server, TestServer? trusts = null)
    {
        // The certificate in the store is the sole root for this client, and those of the machine
        // do not count. It has no authority that could be asked about revocation.
        X509ChainPolicy policy = new() { TrustMode = X509ChainTrustMode.CustomRootTrust, RevocationMode = X509RevocationMode.NoCheck };
        policy.CustomTrustStore.Add(X509CertificateLoader.LoadCertificateFromFile(Path.Combine((trusts ?? server).Folder, "server.crt")));
        return new(server.Address, new(new SocketsHttpHandler { UseProxy = false, SslOptions = { CertificateChainPolicy = policy } }));
    }

    [Fact]
    public void Friends_always_find_a_certificate_that_their_games_accept_and_hear_of_a_new_one()
    {
        // The options are built again at each start, so a later change of this variable takes
        // effect with the next one.
        string? chosen = null;
        using TestServer server = new(options => options with { Name = "localhost", CertificateFile = chosen });
        string shared = Path.Combine(server.Folder, "server.crt"), secret = Path.Combine(server.Folder, "server.pem");
        var first = File.ReadAllText(shared);
        // The file for friends can be made again from the secret one. It must have the same text,
        // or friends who hold the old file could no longer connect.
        File.Delete(shared);
        // A clock that is wrong by decades changes nothing.
        server.Now += 40 * 365 * TestServer.Day;
        Assert.Null(server.Start());
        Assert.Equal(first, File.ReadAllText(shared));
        server.Now = TestServer.Beginning;

        // A valid certificate followed by the private key of another one: each part can be read,
        // but they do not belong together.
        var withOtherKey = first + MadeIn(2020).Split("-----END CERTIFICATE-----")[1];
        // Those of older programs were valid for 20 years from the day on which the clock stood.
        foreach (var unusable in (string[])["", MadeIn(2005), MadeIn(2040), withOtherKey])
        {
            // In turn an empty file, one that ran out in 2025, one that begins in 2040, and the
            // mismatched pair.
            server.Stop();
            File.WriteAllText(secret, unusable);
            // The warning names the file that was replaced, since friends need the new
            // certificate. FriendOf reads it from the folder, so registering shows that the new
            // one works.
            Assert.Contains(secret, server.Start());
            FriendOf(server).Register();
        }

        // One that the player has chosen is not replaced.
        chosen = Path.Combine(server.Folder, "chosen.pem");
        // The same mismatched pair as above, but here the start fails instead of replacing it.
        File.WriteAllText(chosen, withOtherKey);
        Assert.Contains($"certificate {chosen}", Assert.Throws<ServerStartException>(() => server.Start()).Message);
        chosen = null;

        server.Stop();
        File.Delete(secret);
        // A folder in place of the file can be neither read nor overwritten, so no certificate can
        // be kept there and the start fails.
        Directory.CreateDirectory(secret);
        Assert.Contains($"certificate {secret}", Assert.Throws<ServerStartException>(() => server.Start()).Message);

        // Returns certificate and key in one text, as the secret file holds them. MadeIn(2005) is
        // valid from the first day of 2005 for 20 years.
        static string MadeIn(int year)
        {
            using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
            DateTimeOffset day = new(year, 1, 1, 0, 0, 0, default);
            using var certificate = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256).CreateSelfSigned(day, day.AddYears(20));
            return $"{certificate.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}";
        }
    }

    [Fact]
    public void New_players_do_not_wait_for_those_who_enter_transfer_codes()
    {
        using TestServer server = new();
        // Counted by many threads at once, hence the interlocked increment.
        var answered = 0;
        var entering = Enumerable.Range(0, 24).Select(_ => new Thread(() =>
        {
            Client client = new(server.Address);
            client.Try(new APIAccountlinkCodePut(), new() { accountLinkCode = "unknown", userCode = "secret word" });
            Interlocked.Increment(ref answered);
        })).ToList();
        entering.ForEach(thread => thread.Start());
        // Waits for the first answer, so that the server is surely busy with the codes when the
        // new player arrives.
        SpinWait.SpinUntil(() => answered > 0);
        server.Join();
        // When the new player is in, at least half of the 24 must still be waiting. Had
        // registration queued behind them, nearly all would have been answered.
        Assert.InRange(answered, 1, 12);
        // All threads end before the server is disposed of, or their requests would fail in the
        // background.
        entering.ForEach(thread => thread.Join());
    }

    [Fact]
    public void The_line_to_join_with_can_be_pasted_in_any_folder_whatever_signs_are_in_its_paths()
    {
        // The printed line is checked with bash.
        if (OperatingSystem.IsWindows()) return;
        const string play = "/home/me/mini golf/play";
        using TemporaryFolder folder = new();
        // An apostrophe, spaces and brackets would each break an unquoted path, and the apostrophe
        // also breaks simple single quotes.
        var data = Path.Combine(folder.Path, "Tom's games (1)");
        // Port 0 lets the system choose a free one, so the address in the output is not known
        // beforehand.
        string[] words = [Path.Combine(AppContext.BaseDirectory, "zarvo.dll"), "server", "--data", data, "--port", "0", "--name", "localhost"];
        ProcessStartInfo start = new("dotnet", words) { RedirectStandardOutput = true, Environment = { ["ZARVO_PLAY"] = play } };
        using var server = Process.Start(start)!;
        try
        {
            server.StandardOutput.ReadLine();
            // Has bash split the printed line as it would after pasting, and prints each resulting
            // word on a line of its own.
            string[] shell = ["-c", $"printf '%s\\n' {server.StandardOutput.ReadLine()}"];
            using var printed = Process.Start(new ProcessStartInfo("bash", shell) { RedirectStandardOutput = true })!;
            var pasted = printed.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
            // The address is compared with itself, because its port is unknown; the next line
            // checks how it begins.
            Assert.Equal([play, "--server", pasted[2], "--trust", Path.Combine(data, "host", "server.crt")], pasted);
            Assert.StartsWith("https://localhost:", pasted[2]);
        }
        finally { server.Kill(); }
    }

    /// <summary>Uploads that nobody claims are limited for each address, which here is always the same.</summary>
    [Fact]
    public void Files_that_nobody_claims_give_way_to_newer_ones_those_of_the_fullest_address_first()
    {
        using TestServer server = new();
        var megabyte = new byte[1 << 20];
        var player = server.Join();
        // 40 files of 256 KiB are 10 MiB from one address. 32 of them stay, which is 8 MiB.
        for (var i = 0; i < 40; i++)
        {
            var address = player.Ask(new APISoloReplayUploadUrlGet(), new() { playDataInfo = player.NewPlay(1, 3) }).replayUploadURL;
            Assert.Equal(HttpStatusCode.OK, player.Transfer(HttpMethod.Put, address, new byte[256 << 10]).Status);
        }
        using Sql sql = new(Path.Combine(server.Folder, "server.db"));
        Assert.Equal(32, sql.Number("SELECT count(*) FROM uploads"));
        // Starts from nothing, so that the second part counts its own files alone.
        sql.Run("DELETE FROM uploads");

        // i / 7 gives the addresses 0 to 10 seven files each and address 11 the last three. With 7
        // MiB none reaches the limit for one address, so the 16 files that go fall to the limit of
        // 64 MiB for all. Address 11 keeps its three, because others hold more.
        for (var i = 0; i < 80; i++) Assert.True(Uploads.Put(sql, Uploads.Allow(sql, 1, $"{i}", 0), megabyte, $"{i / 7}", 0));
        Assert.Equal(64, sql.Number("SELECT count(*) FROM uploads"));
        Assert.Equal(3, sql.Number("SELECT count(*) FROM uploads WHERE address = '11'"));
    }

    [Fact]
    public void Kept_replays_give_way_too_those_of_tours_first_and_the_plays_stay()
    {
        using TestServer server = new();
        var player = server.Join();
        var play = player.NewPlay(1, 2);
        var upload = player.Ask(new APISoloReplayUploadUrlGet(), new() { playDataInfo = play }).replayUploadURL;
        // One KiB more than the 256 that a replay may have.
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, player.Transfer(HttpMethod.Put, upload, new byte[257 << 10]).Status);
        Assert.Equal(HttpStatusCode.OK, player.Transfer(HttpMethod.Put, upload, [1]).Status);
        // The flag makes Save claim the upload, which otherwise would remain one that nobody
        // claims.
        play.replayUploadFlag = true;
        player.Save(play);
        player.PlayTourDay(3, replay: [2]);

        using Sql sql = new(Path.Combine(server.Folder, "server.db"));
        // Together with the replays from above, 4 MiB more exceed what one player may keep. The
        // replay of the tour goes first, and that of the stage stays.
        Keep(player.Id, 4, "tour");
        Assert.Equal((0, 1), (Watchable("tour_plays"), Watchable("best_plays")));
        // Five more files for stages push out what is left of the tours, then the oldest of the
        // stages. Four files of 1 MiB remain.
        Keep(player.Id, 5, "stage");
        Assert.Equal((0, 4), (Watchable("best_plays"), sql.Number("SELECT count(*) FROM uploads")));
        // The play keeps its 2 strokes; only the path of its replay is empty.
        Assert.Equal((2, ""), player.Ask(new APISoloScoreBoardGet(), new() { soloCourseId = 1, targetUserId = player.Id })
            .soloStageScoreBoardList!.Select(stage => (stage.stageShotCount, stage.replayDataPath)).Single());
        // The player's space is full of files for stages, so a new one for a tour is itself the
        // first to go, and claiming it gives an empty path.
        Uploads.Put(sql, Uploads.Allow(sql, player.Id, "tour 9", server.Now), [1], "one", server.Now);
        Assert.Equal("", Uploads.Claim(sql, player.Id, "tour 9"));

        // Whoever registers many players pushes out their files, and not those of a neighbour.
        Keep(100, 1, "stage");
        // 20 players with 4 MiB each are 80 MiB, more than the 64 for all. Player 100 holds a
        // single file and keeps it, although it is older than theirs.
        for (var crowd = 101; crowd <= 120; crowd++) Keep(crowd, 4, "stage");
        Assert.Equal((64, 1), (sql.Number("SELECT count(*) FROM uploads"), sql.Number("SELECT count(*) FROM uploads WHERE player = 100")));

        // The sums are kept beside the files so that they need not be added up each time. They
        // must agree after all these additions and removals.
        Assert.Equal(sql.Number("SELECT sum(length(data)) FROM uploads"), sql.Number("SELECT sum(bytes) FROM upload_sums"));

        // Of all addresses too only the one with the most bytes loses files. A wrong sum stands for a gigabyte of them.
        sql.Run("UPDATE upload_sums SET bytes = 1 << 30 WHERE player = 120");
        // Address "one" holds far more than "two", and in it player 120 has the largest sum, so
        // 120 loses its files. The new file of player 200 stays.
        Keep(200, 1, "stage", address: "two");
        Assert.Equal([100, 200], sql.Rows("SELECT player FROM uploads WHERE player IN (100, 120, 200) ORDER BY player", row => row.GetInt32(0)));

        // A path that is not empty means that the replay can still be fetched.
        long Watchable(string table) => sql.Number($"SELECT count(*) FROM {table} WHERE path <> ''");

        // Stores files of 1 MiB in the order the server needs: Allow gives what Put takes, and
        // Claim then counts the file as kept by its owner.
        void Keep(int owner, int megabytes, string kind, string address = "one")
        {
            for (var i = 0; i < megabytes; i++)
            {
                Uploads.Put(sql, Uploads.Allow(sql, owner, $"{kind} {i}", server.Now), new byte[1 << 20], address, server.Now);
                Uploads.Claim(sql, owner, $"{kind} {i}");
            }
        }
    }

    /// <summary>
    /// An IPv4 address counts as a whole, also when it comes wrapped in IPv6. Of a real IPv6
    /// address the first four groups count, which are 64 bits, because one household usually has
    /// all addresses below them.
    /// </summary>
    [Theory]
    [InlineData("203.0.113.7", "203.0.113.7")]
    [InlineData("::ffff:203.0.113.7", "203.0.113.7")]
    [InlineData("2001:db8:1:2:3:4:5:6", "2001:db8:1:2::")]
    public void Limits_count_for_a_household_however_many_addresses_it_has(string address, string counted) =>
        Assert.Equal(IPAddress.Parse(counted), Caller.HouseholdOf(IPAddress.Parse(address)));

    [Fact]
    public void A_database_from_before_uploads_had_addresses_still_opens()
    {
        using TestServer server = new();
        var player = server.Join();
        Upload();
        server.Stop();
        var file = Path.Combine(server.Folder, "server.db");
        using (Sql old = new(file))
        {
            // Takes the database back to its older form. The column goes last, because SQLite
            // refuses to drop one that an index or trigger still uses.
            foreach (var thing in (string[])["INDEX unclaimed_uploads", "TRIGGER upload_changed", "TRIGGER upload_deleted", "TABLE upload_sums"])
                old.Run($"DROP {thing}");
            old.Run("ALTER TABLE uploads DROP COLUMN address");
        }
        Assert.Null(server.Start());
        Upload();
        using Sql sql = new(file);
        // Each upload has one byte. A sum of 2 shows that the file from before the change was
        // counted when the sums were made anew.
        Assert.Equal(2, sql.Number("SELECT sum(bytes) FROM upload_sums"));

        void Upload()
        {
            var address = player.Ask(new APISoloReplayUploadUrlGet(), new() { playDataInfo = player.NewPlay(1, 3) }).replayUploadURL;
            Assert.Equal(HttpStatusCode.OK, player.Transfer(HttpMethod.Put, address, [1]).Status);
        }
    }

    [Fact]
    public async Task A_change_that_waits_for_room_on_the_disk_stops_no_smaller_one_and_no_other_fault_makes_one_wait()
    {
        using TemporaryFolder folder = new();
        var file = Path.Combine(folder.Path, "server.db");
        DatabaseFile.Prepare(file);
        using Store store = new(file);
        // Ten more pages are at most 655,360 bytes, even with SQLite's largest page size, so the
        // million bytes below cannot fit. SQLite then reports the same error as for a full disk.
        await store.Write(sql => sql.Run($"PRAGMA max_page_count = {sql.Number("PRAGMA page_count") + 10}"));
        using ManualResetEventSlim begun = new();
        var large = store.Write(sql =>
        {
            // The change may run more than once while it waits; setting the event again does no
            // harm.
            begun.Set();
            sql.Run("INSERT INTO facts VALUES ('large', zeroblob(1000000))");
        }, mayWait: true);
        // The small change is given after the large one has begun, so it must overtake it and not
        // just come first.
        begun.Wait();
        await store.Write(sql => sql.Run("INSERT INTO facts VALUES ('small', 1)"));
        // The large change neither failed nor finished: it waits for room, which the next line
        // makes.
        Assert.False(large.IsCompleted);
        await store.Write(sql => sql.Run("PRAGMA max_page_count = 10000"));
        await large;
        // A missing table is no lack of room, so this fails at once although waiting is allowed.
        await Assert.ThrowsAsync<SqliteException>(() => store.Write(sql => sql.Run("INSERT INTO nothing VALUES (1)"), mayWait: true));
    }

    /// <summary>A limit for the size of files stands for the full disk.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_full_disk_stops_no_server_leaves_no_half_copy_and_fills_no_log(bool isDamaged)
    {
        // The limit and the signal used below work this way on Linux.
        if (!OperatingSystem.IsLinux()) return;
        using TemporaryFolder data = new();
        var folder = Path.Combine(data.Path, "host");
        // Lets the server create its files without a limit first, then stops it.
        using (GameServer first = new(new(folder), () => TestServer.Book)) await first.Started;
        var file = Path.Combine(folder, "server.db");
        // Three million bytes make the database larger than the limit below, so it cannot be
        // copied.
        using (Sql sql = new(file)) sql.Run("INSERT INTO uploads (path, player, data) VALUES ('large', 1, zeroblob(3000000))");
        if (isDamaged)
        {
            // The good database becomes the copy. It is too large to be written again, so the
            // server has to rename it to recover.
            File.Move(file, file + ".copy", overwrite: true);
            File.WriteAllText(file, "no database");
        }

        ProcessStartInfo start = new("bash") { RedirectStandardOutput = true, RedirectStandardError = true };
        // Without this variable .NET itself needs a large file.
        start.Environment["DOTNET_EnableWriteXorExecute"] = "0";
        var program = Path.Combine(AppContext.BaseDirectory, "zarvo.dll");
        // bash counts the limit in units of 1024 bytes, so no file may grow beyond 1,024,000.
        // Going beyond it would kill the process by the signal XFSZ. The trap ignores that signal,
        // also after exec, so that writing fails with an error as on a full disk.
        var command = $"ulimit -f 1000; trap '' XFSZ; exec dotnet '{program}' server --data '{data.Path}' --port 0";
        foreach (var word in (string[])["-c", command]) start.ArgumentList.Add(word);
        using var server = Process.Start(start)!;
        try
        {
            // Read before standard output, because the warning must come during the start.
            var warning = server.StandardError.ReadLine();
            Assert.Contains("no new copy", warning);
            Assert.Equal(isDamaged, warning!.Contains("was damaged"));
            server.StandardOutput.ReadLine();
            Client client = new(server.StandardOutput.ReadLine()!.Split(' ')[^1]);
            var request = client.Pack(new APIUserRegister(), new APIUserRegisterRequest());
            var refused = 0;
            // Each accepted registration makes the files grow until one reaches the limit. Ten
            // refusals in a thousand tries show that the server goes on answering when nothing can
            // be written.
            for (var i = 0; i < 1000 && refused < 10; i++)
                if (client.Post(Define.kAPIUserRegister, request).Status == HttpStatusCode.InsufficientStorage) refused++;
            Assert.Equal(10, refused);
        }
        finally { server.Kill(); }
        // Two, should a minute have begun meanwhile.
        Assert.InRange(server.StandardError.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Length, 1, 2);
        // No "server.db.copy.new" may be left from the failed copy. When damaged, the old file is
        // kept under its own name and the copy has become the database.
        Assert.Equal(["lock", "server.db", "server.db-shm", "server.db-wal", isDamaged ? "server.db.damaged" : "server.db.copy"],
            Directory.GetFiles(folder).Select(Path.GetFileName).Order());
        // Files that were renamed or made anew must be as private as the first database.
        foreach (var part in Directory.GetFiles(folder, "server.db*"))
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(part));
    }

    [Fact]
    public void Each_purchase_is_paid_once_though_answers_are_lost_and_the_server_is_killed()
    {
        const int gems = 1_000_000;
        // Three kills in a normal run, 40 in a soak run.
        var kills = trials.Soak.Pick(3, 40);
        using TemporaryFolder data = new();
        // A fixed seed repeats the same choices, though the moment of each kill still depends on
        // the machine.
        var random = new Random(5);
        // 0 for the first start; later ones reuse the port that was given, because the client
        // keeps its address.
        var port = 0;
        // Counts purchases whose answer arrived. One cut off by a kill is counted when it is sent
        // again in the next round.
        var bought = 0;
        Client? player = null;
        for (var round = 0; round <= kills; round++)
        {
            ProcessStartInfo start =
                new("dotnet", [Path.Combine(AppContext.BaseDirectory, "zarvo.dll"), "server", "--data", data.Path, "--port", $"{port}"]);
            start.RedirectStandardOutput = true;
            using var process = Process.Start(start)!;
            try
            {
                process.StandardOutput.ReadLine();
                var address = process.StandardOutput.ReadLine()!.Split(' ')[^1];
                port = new Uri(address).Port;
                player ??= Rich(new Client(address).Register());
                // The purchase that was interrupted by the kill is sent again first.
                Buy();
                // Each purchase costs 5, so 200 of them leave 999,000. A purchase paid twice would
                // leave less, and one that was answered but lost would leave more.
                if (round == kills) Assert.Equal(gems - 5 * bought, player.Money.freeGem);
                else
                {
                    // The kill comes 20 to 149 milliseconds later, while the loop below is buying,
                    // so it can hit a purchase at any point.
                    Task.Delay(random.Next(20, 150)).ContinueWith(_ => process.Kill(), TaskScheduler.Default);
                    // The loop ends by the exception that the broken connection causes.
                    Assert.ThrowsAny<Exception>(void () => { while (true) Buy(); });
                }
            }
            finally
            {
                process.Kill();
                // The next round needs the port and the folder, which are free once the process
                // has gone.
                process.WaitForExit();
            }
        }

        void Buy()
        {
            APISoloIngameContinueRequest request = new() { soloStageId = 1, useGemCount = 5 };
            // One time in three the answer is thrown away. Post does not take over the new token,
            // so the Ask that follows carries the same one, and the server can tell that it is the
            // same purchase. The same holds after a kill.
            if (random.Next(3) == 0) player!.Post(Define.kAPISoloIngameContinue, player.Pack(new APISoloIngameContinue(), request));
            player!.Ask(new APISoloIngameContinue(), request);
            bought++;
        }

        // Writes the gems straight into the database of the running server, enough for any number
        // of purchases in the test.
        Client Rich(Client client)
        {
            using Sql sql = new(Path.Combine(data.Path, "host", "server.db"));
            var stored = Players.Find(sql, client.Id)!;
            stored.Money.freeGem = gems;
            Players.Save(sql, stored);
            return client;
        }
    }
}
