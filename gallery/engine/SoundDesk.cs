/*
 * Plays an intro, a loop and single notes through three sources, and draws the level of the
 * output. Show builds the controls first and then adds the desk, whose OnCreated finds them by
 * name and connects them to the sources. Update reads the level once and feeds both the two level
 * bars and a history of the loudest values.
 */
using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Gallery;

/// <summary>Buttons for everything that an audio source can do, and a display of the sound that comes out.</summary>
sealed class SoundDesk : Behaviour
{
    /// <summary>
    /// The intro and the loop have a source each, so that the loop can be scheduled while the intro
    /// is still to play.
    /// </summary>
    readonly AudioSource effects = new(), intro = new(), loop = new() { Loop = true };
    /// <summary>
    /// The louder channel of each recent update, oldest first, with at most one value for each bar.
    /// </summary>
    readonly Queue<float> past = [];
    RectNode left = null!, right = null!;
    RectNode[] bars = [];
    int step;

    public static void Show()
    {
        UiScenes.Screenful(
            Label("title", "Sound", y: 480, size: 56, width: 500, bold: true),
            Card("meter", 592, 330, y: 262),
            Card("buttons", 592, 370, y: -118).WithChildren(
                PushButton("both", "Intro and loop", 0, 116, 540), QuietButton("effect", "Effect", -142, 0), QuietButton("loop", "Loop", 142, 0),
                QuietButton("pause", "Pause", -142, -116), QuietButton("stop", "Stop", 142, -116)),
            Card("values", 592, 210, y: -432).WithChildren(
                Label("pitch", "Pitch 1.0", -180, 46, 26, width: 180, align: TextAlign.Left),
                SliderBar("pitch slider", 310).Shifted(92, -46),
                Label("volume", "Volume 100 %", -180, -46, 26, width: 180, align: TextAlign.Left),
                SliderBar("volume slider", 310, 1).Shifted(92, 46)));
        World.Add(new Node("desk")).Add<SoundDesk>();
    }

    protected override void OnCreated()
    {
        Node.With(effects, intro, loop);
        intro.Clip = Instruments.Intro();
        loop.Clip = Instruments.Loop();
        Build(World.Find("meter")!);

        // Steps of 3 within 8 run through the notes 3, 6, 9, 4, 7, 10, 5, 8 before they repeat.
        On("effect", () => effects.PlayOnce(Instruments.Note(step++ * 3 % 8 + 3)));
        On("loop", loop.Play);
        On("both", PlayBoth);
        // Each source is switched by its own state: one that plays is paused, the other is told to
        // resume.
        On("pause", () =>
        {
            foreach (var source in (AudioSource[])[intro, loop])
                if (source.IsPlaying) source.Pause();
                else source.Resume();
        });
        On("stop", () => { intro.Stop(); loop.Stop(); });
        World.Find("pitch slider")!.Get<Slider>().Changed += value =>
            Set("pitch", $"Pitch {Pitch(value):0.0}", source => source.Pitch = Pitch(value));
        World.Find("volume slider")!.Get<Slider>().Changed += value => Set("volume", $"Volume {value:0%}", source => source.Volume = value);
        PlayBoth();

        // A slider value of 0.5 gives the normal pitch 1.0, and each step of 0.1 changes it by as
        // much.
        static float Pitch(float value) => 0.5f + value;
        static void On(string button, Action act) => World.Find(button)!.Get<Button>().Clicked += act;
    }

    /// <summary>Plays an intro and a loop. The loop begins exactly after the last sample of the intro.</summary>
    void PlayBoth()
    {
        // The clock is read once for both starts. Two readings could differ and shift the loop
        // against the end of the intro.
        var now = Audio.Clock;
        intro.PlayAt(now);
        // A higher pitch shortens the intro, hence the division: at pitch 1.5 a clip of length 6
        // is over after 4.
        loop.PlayAt(now + intro.Clip!.Length / intro.Pitch);
    }

    void Set(string label, string text, Action<AudioSource> act)
    {
        World.Find(label)!.Get<Text>().Content = text;
        foreach (var source in (AudioSource[])[effects, intro, loop]) act(source);
    }

    void Build(Node meter)
    {
        left = Level("left", 96);
        right = Level("right", 40);
        // The 45 bars stand 12 apart from −264 to 264, centred on the card, with gaps of 4.
        bars = [.. Enumerable.Range(0, 45)
            .Select(i => Area($"bar{i}", 8, 4, i * 12 - 264, -74).With(IgnoreTouches(Sliced(Shapes.Pill, Palette.Sea))))];
        meter.WithChildren(bars);

        RectNode Level(string name, float y)
        {
            // The pivot and anchors are at the left edge of the track, so a change of width moves
            // only the right end. A height of 0 here means the full height of the track.
            var level = new RectNode(name, 26, 0) { AnchorMin = Vec2.Zero, AnchorMax = new(0, 1), Pivot = new(0, 0.5f), Anchored = Vec2.Zero };
            meter.WithChildren(Area("track", 536, 26, 0, y).With(IgnoreTouches(Sliced(Shapes.Pill, "#E6EDF6")))
                .WithChildren(level.With(IgnoreTouches(Sliced(Shapes.Pill, Palette.Go)))));
            return level;
        }
    }

    protected override void Update()
    {
        var level = Audio.Level;
        Fall(left, level.X);
        Fall(right, level.Y);
        past.Enqueue(Math.Max(level.X, level.Y));
        if (past.Count > bars.Length) past.Dequeue();
        // Until the history is full, it fills the bars from the right. The first value goes to bar
        // 44, and the newest is always in the last bar.
        var i = bars.Length - past.Count;
        foreach (var loud in past) bars[i++].Size = new(8, 4 + loud * 128);
    }

    // The bar rises at once and falls slowly, so that the eye can follow.
    static void Fall(RectNode bar, float level)
    {
        // The width runs from 26 at silence to 536, the width of the track, at level 1. It shrinks
        // by at most 26 in an update, so a full bar needs 20 updates to empty.
        var width = MathF.Max(26 + level * 510, bar.Size.X - 26);
        bar.Size = new(width, 0);
        // The colour follows the level of this moment, not the width, so a long bar that is still
        // falling can already be green.
        bar.Get<Image>().Colour = level > 0.9f ? Palette.Stop : level > 0.6f ? Palette.Attention : Palette.Go;
    }
}
