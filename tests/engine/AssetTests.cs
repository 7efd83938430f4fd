/*
 * Exercises the asset table, files read from an asset folder, and bundles opened from memory or
 * fetched from a test server. Each test starts an App without a window. Requests made with Load
 * are answered during app.Step, so a test asks, steps and then looks at Done, Failed and Value,
 * whereas LoadNow and ReadNow return their result at once. Tests about failures open a LogLines
 * before the app and count or search what was reported.
 */
using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Text;
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class AssetTests
{
    sealed class Mark : Behaviour
    {
        public int Number { get; set; }
    }

    [Fact]
    public void Path_and_kind_share_one_asset()
    {
        // Raised inside the maker, so it counts how often the maker runs. Two template requests
        // and one for Mark must together cost a single run.
        var made = 0;
        using var app = App.WithoutWindow(() =>
        {
            Assets.Add<Template>("a/b", () => new(new Node().With(new Mark { Number = ++made })));
            // The same path is registered for a second kind. The bytes must come back untouched by
            // the template, so path and kind together form the key.
            Assets.Add<Bytes>("a/b", () => new([1, 2]));
        });
        var first = Assets.Load<Template>("a/b");
        var second = Assets.Load<Template>("a/b");
        var mark = Assets.Load<Mark>("a/b");
        var bytes = Assets.Load<Bytes>("a/b");
        Assert.False(first.Done);
        app.Step();
        Assert.True(first.Done && second.Done && mark.Done && bytes.Done);
        Assert.Equal(1, made);
        Assert.Same(first.Value, second.Value);
        // Asking for a behaviour finds it on the root of the shared template instead of building
        // another tree.
        Assert.Same(first.Value!.Root, mark.Value!.Node);
        Assert.Equal([1, 2], bytes.Value!.Data);

        // Copying the behaviour copies its whole node. The root was named after the last part of
        // the path, "b", hence "b(Clone)". The copy is active in the tree, while the template
        // itself stays inactive.
        var copy = mark.Value.Copy();
        Assert.Equal(("b(Clone)", 1, true), (copy.Node.Name, copy.Number, copy.Node.ActiveInTree));
        Assert.False(first.Value.Root.ActiveInTree);
    }

    [Fact]
    public void Files_are_found_without_extension_and_only_in_their_folder()
    {
        using var folder = new TemporaryFolder();
        // Only "in" is registered below, so secret.txt lies one level above the asset folder,
        // where "../secret" would find it if paths could climb out.
        SafeFile.Write(folder.File("in/tables/holes.json"), "[]"u8);
        SafeFile.Write(folder.File("secret.txt"), "x"u8);
        using var log = new LogLines();
        using var app = App.WithoutWindow(() => Assets.AddFolder(folder.File("in")));
        Assert.Equal("[]", Encoding.UTF8.GetString(Assets.ReadNow("tables/holes")!));
        Assert.Null(Assets.ReadNow("../secret"));
        string[] paths = ["tables/holes", "tables/none", "../secret", "tables/none"];
        AssetRequest<Bytes>[] requests = [.. paths.Select(Assets.Load<Bytes>)];
        app.Step();
        // Only the first request succeeds, so its Failed is false and gives the single false.
        Assert.Equal([false, true, true, true], requests.Select(request => request.Done && request.Failed));
        // Four asks fail, counting ReadNow above, but they concern two paths, "../secret" and
        // "tables/none". Two lines therefore mean one report for each path, not for each ask.
        Assert.Equal(2, log.Count);
    }

    [Fact]
    public void A_template_without_the_wanted_class_is_named_once()
    {
        using var log = new LogLines();
        using var app = App.WithoutWindow(() => Assets.Add<Template>("a", () => new(new Node())));
        // The template itself can be made, but its root has no Mark. Both requests end as failed,
        // yet the log holds one line.
        AssetRequest<Mark>[] requests = [Assets.Load<Mark>("a"), Assets.Load<Mark>("a")];
        app.Step();
        Assert.All(requests, request => Assert.True(request.Done && request.Failed));
        Assert.Contains("\"a\" has no Mark", Assert.Single(log));
    }

    [Fact]
    public void What_nobody_holds_is_made_anew()
    {
        var made = 0;
        // Each run of the maker raises made, so a second run shows that the first asset was let
        // go.
        using var app = App.WithoutWindow(() => Assets.Add<Bytes>("a", () => new([(byte)++made])));
        Hold();
        Assert.Equal(1, made);
        Drop();
        Load();
        Assert.Equal(2, made);

        // Separate methods, so that no local variable of this one keeps the asset in memory.
        [MethodImpl(MethodImplOptions.NoInlining)]
        void Hold()
        {
            // Because kept is read again after Drop, the reference stays alive during the
            // collection, and the second Load must return the same object without another run of
            // the maker.
            var kept = Load();
            Drop();
            Assert.Same(kept, Load());
        }

        [MethodImpl(MethodImplOptions.NoInlining)]
        Bytes Load()
        {
            var request = Assets.Load<Bytes>("a");
            app.Step();
            return request.Value!;
        }

        // Runs once while kept still holds the asset and once after Hold has returned, so the same
        // collection must spare the asset first and release it later.
        void Drop()
        {
            Assets.Collect();
            app.Step(2);
        }
    }

    [Fact]
    public void A_template_that_needs_itself_is_reported()
    {
        using var log = new LogLines();
        using var app = App.WithoutWindow(() =>
        {
            // The maker runs at LoadNow and not at registration, so "a" may use "b" although "b"
            // is added afterwards. The part takes its name from the path, which is why "b/inner"
            // can be found.
            Assets.Add<Template>("a", () => new(new Node().WithChildren(Assets.LoadNow<Template>("b").Part())));
            Assets.Add<Template>("b", () => new(new Node().WithChildren(new Node("inner"))));
            Assets.Add<Bytes>("c", () => Assets.LoadNow<Bytes>("c"));
        });
        Assert.NotNull(Assets.LoadNow<Template>("a").Root.Find("b/inner"));
        // One maker loading another asset must not be mistaken for a circle; only "c", which asks
        // for itself while it is being made, gives null and a report.
        Assert.Empty(log);
        Assert.Null(Assets.ReadNow("c"));
        Assert.Contains(log, line => line.Contains("needs itself"));
    }

    static byte[] Zip(string name, string text)
    {
        var file = new MemoryStream();
        // The block must end before ToArray, since the archive writes its directory when disposed.
        // The entry's writer is declared inside and so is closed first. ToArray still works on a
        // memory stream that the archive has closed.
        using (var zip = new ZipArchive(file, ZipArchiveMode.Create))
        {
            using var entry = new StreamWriter(zip.CreateEntry(name).Open());
            entry.Write(text);
        }
        return file.ToArray();
    }

    [Fact]
    public void A_bundle_gives_its_files_until_it_is_closed()
    {
        using var app = App.WithoutWindow();
        var bundle = new Bundle(new MemoryStream(Zip("texts/en.txt", "hello")));
        Assert.Equal(["texts/en"], bundle.Names);
        var text = bundle.Load<Bytes>("texts/en");
        // The name exists but the file is text, so asking for a template fails instead of
        // throwing.
        var missing = bundle.Load<Template>("texts/en");
        app.Step();
        bundle.Close();
        var late = bundle.Load<Bytes>("texts/fr");
        app.Step();
        // Answered before Close, so the bytes remain readable after the bundle is closed.
        Assert.Equal("hello"u8, text.Value!.Data);
        Assert.True(missing.Failed && late.Failed);
    }

    [Fact]
    public void Bundles_are_fetched_once_and_kept()
    {
        using var server = new FileServer { Files = { ["one.zip"] = Zip("a.txt", "hello") } };
        var address = server.Address + "one.zip";
        using var app = App.WithoutWindow();
        Assert.False(BundleCache.Holds(address, 7));
        var text = Fetch(7).Value!.Load<Bytes>("a");
        app.Step();
        Assert.Equal("hello"u8, text.Value!.Data);
        // Served from the cache: the server has still been asked once. Hash 8 is not held, because
        // a bundle is kept under its address and hash together.
        Fetch(7);
        Assert.Equal((1, true, false), (server.Asked.Count, BundleCache.Holds(address, 7), BundleCache.Holds(address, 8)));
        Assert.True(BundleCache.Clear());
        Fetch(7);
        Assert.Equal(2, server.Asked.Count);
        // These three bytes are no zip archive. Hash 8 has not been stored, so the server is
        // asked, and the broken answer must give an error and must not be kept.
        server.Files["one.zip"] = [1, 2, 3];
        var broken = Fetch(8);
        Assert.True(broken.Failed && broken.Error is not null && !BundleCache.Holds(address, 8));

        // Steps until the request is done, but ten times at most, so a request that never ends
        // shows up in the caller's asserts instead of hanging the test.
        BundleRequest Fetch(int hash)
        {
            var request = BundleCache.Fetch(address, (UInt128)hash);
            for (var i = 0; i < 10 && !request.Done; i++) app.Step();
            return request;
        }
    }
}
