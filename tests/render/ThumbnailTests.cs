/*
 * Checks the thumbnail factory: when it renders a picture, when it answers from memory or a file,
 * and how it copes with failures. Request configures a stub scene, Subject, and hands it to the
 * factory; Steps then drives factory and application until the callbacks have filled answers. The
 * static played counts real renderings, so comparing it with the number of answers shows what came
 * from a cache. Calling Start after a Shutdown imitates a restart of the program, with files and
 * session kept.
 */
using com.thumbnail;
using Zarvo.Engine;
using Zarvo.Tests.render_base;
using static com.cache.File.CacheType;
using PathType = kx.core.Path.PathType;

namespace Zarvo.Tests.render;

public class ThumbnailTests : IDisposable
{
    /// <summary>
    /// These fields are set up from top to bottom, and Dispose undoes them in reverse, after the
    /// factory that uses them all.
    /// </summary>
    readonly Layered layers = new();
    readonly LogLines log = new();
    readonly App app = App.WithoutWindow();
    readonly Loading loading = Loading.Start();
    readonly State.System session = new();
    readonly List<(bool Success, Texture? Picture)> answers = [];
    Factory factory = new();

    /// <summary>
    /// Static because the factory creates the subjects itself and the test gets no hand in their
    /// construction; the constructor sets it back to 0 for each test.
    /// </summary>
    static int played;

    public ThumbnailTests()
    {
        session.Init();
        kernel.State.SetSystem(session);
        Start();
        played = 0;
    }

    public void Dispose()
    {
        factory.Shutdown();
        kernel.State.DisposeActiveSystem();
        loading.Dispose();
        app.Dispose();
        log.Dispose();
        layers.Dispose();
    }

    [Fact]
    public void A_thumbnail_is_taken_once_and_then_comes_from_memory_or_from_its_file()
    {
        var request = Request(5, 1);
        Assert.Equal("2:128x128:0000000005:1:1", request.CacheHash);
        // Asked before any step, so both requests wait for the same rendering: one play, two
        // answers with the very same texture.
        Request(5, 1);
        Steps();
        Assert.Equal((1, 2), (played, answers.Count));
        Assert.Same(answers[0].Picture, answers[1].Picture);
        Assert.Equal(128 * 128 * 4, new FileInfo(PathOf("character_thumbnail/0000000005")).Length);
        // Each request holds the picture once, so it can be given back twice, and the third call
        // finds nothing.
        Assert.True(factory.RequestDeleting(request.CacheHash) && factory.RequestDeleting(request.CacheHash)
            && !factory.RequestDeleting(request.CacheHash));

        Request(5, 1);
        Steps();
        // Memory was emptied by the deletions, so this third answer was read from the file without
        // another play.
        Assert.Equal((1, 3), (played, answers.Count));
        Assert.Equal(TextureFilter.Sharp, answers[2].Picture!.Filter);

        // The same after a restart.
        factory.Shutdown();
        Start();
        Request(5, 1);
        Steps();
        Assert.Equal((1, 4), (played, answers.Count));
    }

    [Fact]
    public void A_new_version_or_a_damaged_file_is_taken_anew()
    {
        Request(5, 1);
        Steps();
        Request(5, 2);
        Steps();
        // The file for version 1 exists, but the version asked for differs, so the picture is
        // rendered again.
        Assert.Equal(2, played);
        Assert.Equal(2, session.user!.GetUserCharaData().ThumbnailVersions!["0000000005"]);
        factory.Shutdown();
        Start();
        // Three bytes instead of 128 * 128 * 4 = 65536. The version still matches, so only the
        // content can reveal that the file is unusable.
        File.WriteAllBytes(PathOf("character_thumbnail/0000000005"), [1, 2, 3]);
        Request(5, 2);
        Steps();
        Assert.Equal((3, 3, true), (played, answers.Count, answers.TrueForAll(answer => answer.Success)));
    }

    [Fact]
    public void An_update_of_the_program_takes_all_pictures_anew()
    {
        // In each round the first request renders and the second is answered from the cache.
        // Raising ContentVersion makes the next round's first request render again: 2 plays for 4
        // answers. Version 0 makes the subject use the base class's version, which is what this
        // test is about.
        foreach (var _ in (int[])[1, 2])
        {
            Request(5, version: 0);
            Steps();
            Request(5, version: 0);
            Steps();
            RenderScene.ContentVersion++;
        }
        Assert.Equal((2, 4), (played, answers.Count));
    }

    [Fact]
    public void Every_failure_is_told_once_and_holds_up_no_other()
    {
        Request(1, 1, subject => subject.FailsToStart = true);
        Request(2, 1, subject => subject.HasNoVersion = true);
        Request(3, 1, subject => subject.HasNoTarget = true);
        Request(4, 1);
        Steps();
        // The answers come in the order of the requests, and the sound fourth request is still
        // served after three failures.
        Assert.Equal([false, false, false, true], answers.Select(answer => answer.Success));
    }

    [Fact]
    public void A_requester_that_throws_or_leaves_holds_up_no_other()
    {
        // Built by hand, because Request would install a callback that records an answer rather
        // than one that throws.
        Assert.True(factory.CreateRenderingRequest<Subject>(128, 128, (_, _) => throw new InvalidOperationException(), kNoCache, out var faulty));
        faulty.Scene!.InitializeComponent();
        factory.RequestRendering(faulty);
        Steps();
        var leaving = Request(1, 1);
        // One update lets the factory take up the request before its owner shuts it down.
        factory.Update();
        leaving.Shutdown();
        Request(2, 1);
        Steps();
        // Neither the throwing nor the leaving requester adds to answers, so the single one
        // belongs to subject 2.
        Assert.True(Assert.Single(answers).Success);
    }

    [Fact]
    public void Without_a_file_every_request_gets_a_picture_of_its_own()
    {
        // Two ways to have no file: a request without a cache type, and id 0, for which Subject
        // gives an empty file name. Equal ids must not lead to a shared picture in either case.
        foreach (var (id, cacheType) in new[] { (5, kNoCache), (5, kNoCache), (0, kThumbnailCharacter), (0, kThumbnailCharacter) })
            Request(id, 1, cacheType: cacheType);
        Steps();
        Assert.Equal(4, played);
        Assert.Equal(4, answers.Select(answer => answer.Picture).Distinct().Count());
        Assert.False(Directory.Exists(PathOf("character_thumbnail")));
    }

    static string PathOf(string name) => kx.core.Path.GetRootPath(PathType.eTemporaryCache) + name;

    /// <summary>
    /// Updates the new factory until it reaches its working condition; a request made earlier would
    /// meet an uninitialized factory.
    /// </summary>
    void Start()
    {
        factory = new();
        factory.InitializeComponent();
        while (factory.condition != kx.gameplay.com.Component.Conditions.Process) factory.UpdateCOM();
    }

    /// <summary>
    /// The order matters: the subject gets its id, version and faults before InitializeComponent,
    /// and only then does the request go to the factory. The result is returned for tests that need
    /// its hash or want to shut it down.
    /// </summary>
    Render.Request Request(int id, int version, Action<Subject>? change = null, com.cache.File.CacheType cacheType = kThumbnailCharacter)
    {
        Assert.True(factory.CreateRenderingRequest<Subject>(128, 128, (success, picture) => answers.Add((success, picture)),
            cacheType, out var request));
        var subject = (Subject)request.Scene!;
        subject.Id = id;
        subject.Version = version;
        change?.Invoke(subject);
        subject.InitializeComponent();
        Assert.True(factory.RequestRendering(request));
        return request;
    }

    /// <summary>
    /// Thirty rounds are enough for the up to four requests of a test; factory and application
    /// advance in turn, since a rendering needs both.
    /// </summary>
    void Steps()
    {
        for (var i = 0; i < 30; i++)
        {
            factory.Update();
            app.Step();
        }
    }

    /// <summary>
    /// A scene whose every step can be made to fail. The fields must be set before the component is
    /// initialized, as the factory then asks for file name, version and target on its own.
    /// </summary>
    sealed class Subject : RenderScene
    {
        public int Id, Version;
        public bool FailsToStart, HasNoVersion, HasNoTarget;
        readonly Node node = World.Add(new Node("subject"));

        public override bool GetCacheFilename(out string? filename)
        {
            filename = "";
            return Id == 0 || rna.Thumbnail.GetCharacterCacheFilename(Id, out filename);
        }

        public override bool GetVersion(out int version)
        {
            if (Version == 0) return base.GetVersion(out version);
            version = Version;
            return !HasNoVersion;
        }

        /// <summary>
        /// Counts the rendering and reports success, as the raised count is always above 0.
        /// </summary>
        public override bool Play() => ++played > 0;

        public override bool GetTarget(out Node target)
        {
            target = node;
            return !HasNoTarget;
        }

        public override bool GetCameraTransform(out Vec3 position, out Quaternion orientation)
        {
            position = new(0, 0, -10);
            orientation = Quaternion.Identity;
            return true;
        }

        public override bool IsValidCameraTransform(out bool isValid) => isValid = true;

        protected override bool SetupPhase() =>
            AddPhase(PhaseCategories.Initialize, (float _, out bool completed) =>
            {
                completed = true;
                return !FailsToStart;
            });
    }
}
