/*
 * Shows three ways to take pictures off screen: a single model drawn into a texture, thumbnails
 * made by a factory on request, and a recording that becomes a GIF. The first is set up in one go.
 * Album and Recorder are components that create the resource manager, step their factory
 * themselves and shut it down before the manager is disposed. Their pictures arrive later through
 * callbacks, which put them on a canvas.
 */
using com.tessarunvald;
using com.tessarunvald.renderer.effect;
using com.thumbnail;
using kx.lowlevelrender.offscreen;
using kx.resource;
using rna.tessarunvald;
using SkiaSharp;
using Zarvo.Content;
using Zarvo.Engine;
using Factory = com.thumbnail.Factory;
using Framework = com.tessarunvald.renderer.Framework;

namespace Zarvo.Gallery;

/// <summary>Scenes with pictures that the game takes off screen.</summary>
static class StudioScenes
{
    public static IEnumerable<Scene> All =>
    [
        new("offscreen", OffScreen, PictureStep: 20),
        new("thumbnails", () => World.Add(new Node("studio")).Add<Album>(), PictureStep: 60),
        new("gif", () => World.Add(new Node("studio")).Add<Recorder>(), PictureStep: 130),
    ];

    /// <summary>A model on a layer that only the off-screen camera sees.</summary>
    static void OffScreen()
    {
        Toys.Camera("camera", new(0, 6, -16), new(0, 2.5f, 0)).LayerMask = gpu.Layers.defaultlayers;
        World.Add(Toys.Course("course", 6, 5));
        var studio = RenderTextureBase.Create();
        studio.CreateRenderTexture(440, 440, 24, 4);
        studio.CreateCamera();
        var model = Assets.LoadNow<Template>("model/character/0001001").Create();
        model.Angles = new(0, 180, 0);
        studio.SetLayerGameObject(model);
        // The camera exists only after CreateCamera, and it is placed before BeginRender.
        var eye = studio.render_camera!;
        eye.FieldOfView = 24;
        eye.Node.Position = new(-0.9f, 0.9f, -3.3f);
        eye.Node.LookAt(new(0, 0.03f, 0));
        studio.BeginRender();
        World.Add(new RectNode("album").With(new Canvas()).WithChildren(
            Kit.Card("frame", 480, 560).WithChildren(
                Kit.Area("picture", 440, 440, 0, 34).With(new TextureImage { Texture = studio.render_texture }),
                Label("text", "Bobongo", y: -226, size: 40, bold: true))));
    }

    /// <summary>Takes a thumbnail of each character, one after the other.</summary>
    sealed class Album : Behaviour
    {
        readonly Factory factory = new();
        readonly RectNode page = new RectNode("page").With(new Canvas());
        /// <summary>
        /// How many thumbnails have been requested. It also gives the next card's place and, once
        /// raised, the next character.
        /// </summary>
        int asked;

        protected override void OnCreated()
        {
            Manager.CreateResourceManager(16);
            Toys.Camera("camera", new(0, 6, -16), new(0, 2.5f, 0)).LayerMask = gpu.Layers.defaultlayers;
            World.Add(page);
            factory.InitializeComponent();
        }

        protected override void OnDestroyed()
        {
            factory.Shutdown();
            Manager.DisposeResourceManager();
        }

        protected override void Update()
        {
            Manager.GetInstance()!.Process();
            // Until the factory is initialized it gets only UpdateCOM. Update goes on after the
            // sixth request, so that pictures still under way can arrive.
            if (factory.CheckInitialized()) factory.Update();
            else factory.UpdateCOM();
            if (asked == 6 || !factory.CheckInitialized()) return;
            // Two columns and three rows, filled row by row. With asked = 3 the card lies at x = 1
            // * 300 - 150 = 150 and y = 300 - 1 * 300 = 0.
            var card = Card("card", 270, 270, asked % 2 * 300 - 150, 300 - asked / 2 * 300);
            page.WithChildren(card);
            // Each callback holds its own card, so a picture lands in the right place whenever it
            // comes. Until then the card is empty.
            factory.CreateRenderingRequest<Portrait>(
                250, 250, (_, picture) => card.WithChildren(Kit.Area("picture", 250, 250, 0, 4).With(new TextureImage { Texture = picture })),
                com.cache.File.CacheType.kNoCache, out var request);
            ((Portrait)request!.Scene!).Character = ++asked;
            // The character has to be set before this, because Play builds the model's path from
            // it. The cards count from 0, the characters from 1 to 6.
            factory.RequestRendering(request);
        }
    }

    sealed class Portrait : RenderScene
    {
        Node? model;

        public int Character { get; set; }

        public override bool Play()
        {
            // The number is padded to seven digits: character 3 loads "model/character/0001003".
            model = Assets.LoadNow<Template>($"model/character/{1000 + Character:D7}").Create();
            model.Angles = new(0, 180, 0);
            return true;
        }

        /// <summary>
        /// False until Play has created the model.
        /// </summary>
        public override bool GetTarget([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Node? target) => (target = model) != null;

        public override bool GetCameraTransform(out Vec3 position, out Quaternion orientation)
        {
            position = new(-1.3f, 1.3f, -5.6f);
            orientation = Quaternion.Look(new Vec3(0, 0.2f, 0) - position);
            return true;
        }

        /// <summary>
        /// The assignment is also the return value, so both results are true.
        /// </summary>
        public override bool IsValidCameraTransform(out bool isValid) => isValid = true;
        protected override bool SetupPhase() => true;
        protected override void Term() => model?.Destroy();
    }

    /// <summary>Records two seconds as a game does, saves them as a GIF file, opens the file and plays it.</summary>
    sealed class Recorder : Behaviour
    {
        readonly Set game = new();
        readonly com.capture.Factory factory = new();
        readonly List<Texture> frames = [];
        TextureImage picture = null!;
        int step;

        protected override void OnCreated()
        {
            Manager.CreateResourceManager(16);
            game.Initialize(new GameplayParameter(), null, null, null, null);
            game.Add<Framework>(COMs.RenderFramework);
            // The framework gets one step before it is asked for its camera. Without a camera the
            // method ends and nothing is recorded.
            game.Process(Time.Step);
            if (!game.TryGet<Framework>(COMs.RenderFramework, out var renderer) || !renderer.GetCamera(out var camera)) return;
            camera.Node.Position = new(0, 6, -19);
            camera.Node.LookAt(new(0, 1.4f, 0));
            Surroundings.Sky(default, gpu.Layers.game);
            World.Add(Toys.Course("course", 4.5f, 4)).SetLayer(gpu.Layers.game, all: true);
            // Characters 0, 2 and 4 stand at x = -1.5, 0 and 1.5, the middle one 0.7 nearer to the
            // camera. Their motions start 0.3 apart, so they don't move in unison.
            for (var i = 0; i < 3; i++)
                Toys.Friend(i * 2, new(i * 1.5f - 1.5f, 0, i % 2 * -0.7f), motion: "win_loop", time: i * 0.3f).SetLayer(gpu.Layers.game, all: true);
            factory.InitializeComponent();
            factory.UpdateCOM();
            // Starts last, when sky, course and characters are in place.
            if (renderer.GetEffect<Capture>(out var capture)) capture.StartCapture();
        }

        protected override void OnDestroyed()
        {
            factory.Shutdown();
            game.Terminate();
            Manager.DisposeResourceManager();
        }

        protected override void Update()
        {
            Manager.GetInstance()!.Process();
            // Equality makes this happen once, in the 62nd step; the steps before it are what gets
            // recorded.
            if (++step == 62) Encode();
            // Each frame stays for two steps, and the row starts over at its end: with 30 frames,
            // step 130 shows frame 65 % 30 = 5. Show fills frames and picture in the same call, so
            // picture is set when there are frames.
            if (frames.Count > 0) picture.Texture = frames[step / 2 % frames.Count];
        }

        protected override void LateStep() => factory.LateUpdate();

        void Encode()
        {
            if (!game.TryGet<Framework>(COMs.RenderFramework, out var renderer) || !renderer.GetEffect<Capture>(out var capture)) return;
            capture.StopCapture();
            if (!capture.CreateFrames(out var recorded) || !factory.RequestCreateGifAnimation("", recorded)) return;
            factory.CompletedCreateGifAnimationCallback = (success, gif) =>
            {
                // On failure frames stays empty and no card appears.
                if (!success) return;
                Directory.CreateDirectory(Folders.Cache);
                var path = Path.Combine(Folders.Cache, "play.gif");
                File.WriteAllBytes(path, gif!);
                Show(path);
            };
        }

        void Show(string path)
        {
            using var codec = SKCodec.Create(path);
            for (var i = 0; i < codec.FrameCount; i++)
            {
                using var bitmap = new SKBitmap(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
                // The option names only the frame; the codec itself decodes earlier frames that
                // this one builds on. The pixels then go through PNG, because that is what the
                // texture is made from.
                codec.GetPixels(bitmap.Info, bitmap.GetPixels(), new(i));
                frames.Add(Texture.FromPng(bitmap.Encode(SKEncodedImageFormat.Png, 100).Span)!);
            }
            picture = new TextureImage { Texture = frames[0] };
            // The picture is kept in a field so that Update can change its texture. The size is a
            // whole-number division: 2047 bytes show as 1 KB.
            World.Add(new RectNode("album").With(new Canvas { Order = 9000 }).WithChildren(Card("frame", 380, 430, 0, 330).WithChildren(
                Kit.Area("picture", 320, 320, 0, 28).With(picture),
                Label("text", $"{frames.Count} frames, {new FileInfo(path).Length / 1024} KB", y: -172, size: 28, width: 340, bold: true))));
        }
    }
}
