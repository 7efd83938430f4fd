/*
 * Runs the bundle downloads against a local FileServer: a test describes bundles in DLList, puts
 * their files into server.Files, loads through Api and then reads server.Asked to see what was
 * really fetched. Path.ResourcePath and DLList are static, so the constructor sets both for this
 * test's server and Dispose clears them again. Nothing moves on by itself: the tests call
 * app.Step, directly or through Finish, and a Loading must be open before assets are requested
 * through Api.
 */
using System.IO.Compression;
using downloader;
using kx.core;
using kx.resource;
using Zarvo.Engine;
using Path = kx.core.Path;

namespace Zarvo.Tests.render_base;

public class BundleTests : IDisposable
{
    readonly LogLines log = new();
    readonly FileServer server = new();
    readonly App app = App.WithoutWindow();

    public BundleTests()
    {
        Path.ResourcePath = server.Address;
        DLList.SetDict([]);
    }

    public void Dispose()
    {
        Path.ResourcePath = null;
        DLList.SetDict([]);
        app.Dispose();
        server.Dispose();
        log.Dispose();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_bundle_is_fetched_once_after_those_it_needs_and_closed_by_its_last_user(bool byHand)
    {
        // Finish reads this flag as well, and sleeps between steps when the work is not done
        // immediately.
        Worker.IsImmediate = byHand;
        using var loading = Loading.Start();
        // The dependencies form a ring, A to B to C and back to A, so following them has to stop
        // at a bundle already visited. A also lists "x/built in", which Publish leaves out of the
        // zip, so that asset can come only from Assets.
        Catalogue("A", 1, ["x/one", "x/two", "x/built in"], "B");
        Catalogue("B", 2, [], "C");
        Catalogue("C", 3, [], "A");
        Publish("A", "one", "two");
        Publish("B");
        Publish("C");
        Assets.Add("x/built in", () => new Bytes("here"u8.ToArray()));
        var handles = new[] { "x/one", "x/two", "x/built in" }.Select(path => Api.LoadRequest<Bytes>(path, default, null)!).ToArray();
        Finish();
        // The deepest dependency comes first: A waits for B, and B waits for C. Each is asked for
        // once although three handles want A.
        Assert.Equal(["assetbundle/android/C.asset", "assetbundle/android/B.asset", "assetbundle/android/A.asset"], server.Asked);
        Assert.Equal("one two here", string.Join(" ", handles.Select(handle => System.Text.Encoding.UTF8.GetString(handle.GetInstance().Data))));

        Assert.NotNull(AssetBundleLoadControl.GetAssetBundleInfo("C"));
        // Two of the three handles go, and A must stay: the third still counts as its user, even
        // though its data came from Assets.
        foreach (var handle in handles[..2]) Api.DisposeInstance(handle);
        app.Step(2);
        Assert.NotNull(AssetBundleLoadControl.GetAssetBundleInfo("A"));
        Api.DisposeInstance(handles[2]);
        app.Step(2);
        Assert.Null(AssetBundleLoadControl.GetAssetBundleInfo("A"));

        // A has left memory, but the count stays at 3, so the second load is served from a stored
        // copy and not by the server.
        Api.LoadRequest<Bytes>("x/one", default, null);
        Finish();
        Assert.Equal(3, server.Asked.Count);
    }

    [Fact]
    public void What_is_no_bundle_is_not_kept_and_the_game_has_its_own_copy()
    {
        using var loading = Loading.Start();
        Catalogue("broken", 4, ["x/a"]);
        Catalogue("missing", 5, ["x/b"]);
        // The two bundles fail differently: this one arrives but is no zip, while "missing" has no
        // file on the server. Only "x/a" has a built-in asset to fall back on.
        server.Files["assetbundle/android/broken.asset"] = "<html>"u8.ToArray();
        Assets.Add("x/a", () => new Bytes([7]));
        var a = Api.LoadRequest<Bytes>("x/a", default, null)!;
        // A missing picture usually gets a stand-in, but not here, where the server could not deliver it.
        var b = Api.LoadRequest<Texture>("x/b", default, null)!;
        Finish();
        Assert.Equal([7], a.GetInstance().Data);
        Assert.True(b.load_failed);
        Assert.Single(log, line => line.Contains("リソースがありません: x/b"));
        // Unreadable content is asked for three times before the load gives up, and it must not
        // enter the cache under its address and version 4.
        Assert.Equal(3, server.Asked.Count(path => path.Contains("broken")));
        Assert.False(BundleCache.Holds(server.Address + "assetbundle/android/broken.asset", 4));
    }

    [Fact]
    public void The_game_does_not_wait_for_a_server_that_it_does_not_know_yet()
    {
        Path.ResourcePath = null;
        using var loading = Loading.Start();
        Catalogue("title", 6, ["x/a"]);
        Assets.Add("x/a", () => new Bytes([7]));
        var a = Api.LoadRequest<Bytes>("x/a", default, null)!;
        // A fixed number of steps is used instead of Finish, because waiting for the loading to
        // end would hide a delay.
        app.Step(6);
        Assert.Equal([7], a.GetInstance().Data);
    }

    [Fact]
    public void Lists_that_arrive_are_kept_and_those_that_fail_are_asked_for_again()
    {
        // Only "ui" can succeed. "sea" has no file yet, "bad" has a list that names the bundle
        // "../A", and "../x" is itself a path that leaves the folder.
        var versions = new Dictionary<string, AssetBundleGroupInfo>
        {
            ["ui"] = new() { path = "ui", version = 3 }, ["sea"] = new() { path = "sea", version = 1 },
            ["bad"] = new() { path = "bad", version = 1 }, ["../x"] = new() { path = "../x", version = 1 },
        };
        server.Files["assetbundle/grouplist/uilist_3.bytes"] = List("A", "x/one");
        server.Files["assetbundle/grouplist/badlist_1.bytes"] = List("../A", "x/two");
        List<bool> answers = [];
        using (Loading.Start())
        {
            Check();
            Assert.Equal([false], answers);
            // Four groups lead to three requests, because no file is asked for under the path
            // "../x".
            Assert.Equal(3, server.Asked.Count);
            Assert.DoesNotContain(log, line => line.Contains("NO DATA"));
            // The hash 1 is the one that List writes. "x/two" has hash 0, because the list with
            // "../A" was not taken over.
            Assert.Equal(("A", (UInt128)1, (UInt128)0), (DLList.GetAssetBundleName("x/one"), DLList.GetHash("x/one"), DLList.GetHash("x/two")));
        }

        // From here on it is the next start of the program.
        DLList.SetDict([]);
        // These two can't succeed, and a single failing group makes the whole answer false.
        versions.Remove("../x");
        versions.Remove("bad");
        server.Files["assetbundle/grouplist/sealist_1.bytes"] = List("B", "x/two");
        using (Loading.Start())
        {
            // DLList was emptied above, so this entry can only come from the list kept by the
            // previous session, before any Check.
            Assert.Equal("A", DLList.GetAssetBundleName("x/one"));
            Check();
            Check();
            // The first false is from the earlier session. Of the two new checks only the first
            // asks the server, for "sea", which makes 3 + 1 = 4 requests.
            Assert.Equal([false, true, true], answers);
            Assert.Equal("assetbundle/grouplist/sealist_1.bytes", server.Asked[^1]);
            Assert.Equal(4, server.Asked.Count);
            // After the reset both remaining groups are fetched again, 4 + 2 = 6, while the
            // caller's own dictionary keeps its versions.
            Manager.GetInstance()!.ResetResourceVersion();
            Assert.Equal(3, versions["ui"].version);
            Check();
            Assert.Equal(6, server.Asked.Count);
        }

        void Check()
        {
            Manager.GetInstance()!.CheckAndDLResourceVersion(versions, answers.Add);
            app.Step(6);
        }
    }

    [Fact]
    public void All_bundles_can_be_fetched_ahead_and_a_failure_ends_that()
    {
        for (var i = 1; i <= 4; i++)
        {
            Catalogue($"{i}", (uint)(10 + i), []);
            if (i != 3) Publish($"{i}");
        }
        List<bool> answers = [];
        var first = new AssetBundleAllLoad();
        first.Check(answers.Add);
        first.Load(answers.Add);
        // The second Load comes while the first is running and gets no answer of its own: three
        // calls give two answers.
        first.Load(answers.Add);
        app.Step(20);
        Assert.Equal([true, true], answers);
        // Bundles 1 and 2 arrive, 3 ends the run with a 404 and 4 is not fetched any more. The
        // second loader therefore finds two left, 3 and 4.
        Assert.Equal((4, 2, false), (first.asset_bundle_total_num_, first.downloaded_num_, first.is_load_));
        Assert.Contains(log, line => line.Contains("load error.") && line.Contains("code: 404"));

        Publish("3");
        var second = new AssetBundleAllLoad();
        second.Load(answers.Add);
        app.Step(20);
        Assert.Equal((2, 2), (second.asset_bundle_total_num_, second.downloaded_num_));
        second.Check(answers.Add);
        app.Step(2);
        Assert.Equal([true, true, false, false], answers);
    }

    void Finish()
    {
        // Steps the app until nothing is loading. The limit turns a load that hangs into a failed
        // test.
        for (var i = 0; Api.IsLoading(); i++)
        {
            Assert.True(i < 3000, "It takes for ever.");
            if (!Worker.IsImmediate) Thread.Sleep(1);
            app.Step();
        }
    }

    /// <summary>
    /// The hash is written as 32 hexadecimal digits, so 10 becomes 31 zeros followed by "a".
    /// </summary>
    static void Catalogue(string name, uint hash, List<string> assets, params List<string> dependencies) =>
        DLList.AddDict(name, new() { hash = $"{hash:x32}", assets = assets, dependencies = dependencies });

    static byte[] List(string bundle, string asset) => SerializeIF<Dictionary<string, AssetBundleInfo>>.Serialize(new()
    {
        [bundle] = new() { hash = $"{1:x32}", assets = [asset] },
    })!;

    /// <summary>Publishes a bundle. Each of its files contains its own name.</summary>
    void Publish(string name, params string[] files)
    {
        var bundle = new MemoryStream();
        // The archive writes its directory when it is disposed, so this block must end before
        // ToArray. leaveOpen keeps the stream usable after that.
        using (var zip = new ZipArchive(bundle, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var file in files)
            {
                // The writer is disposed in each round, because an archive in Create mode allows
                // only one open entry at a time.
                using var text = new StreamWriter(zip.CreateEntry(file + ".txt").Open());
                text.Write(file);
            }
        server.Files[$"assetbundle/android/{name}.asset"] = bundle.ToArray();
    }
}
