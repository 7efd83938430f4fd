using kx.frontend.gui;
using Zarvo.Engine;
using static Zarvo.Content.Kit;
using static Zarvo.Engine.Animated;

namespace Zarvo.Content;

/// <summary>The controls of the animation editor, its base box, and the sequences that it plays.</summary>
static class AnimationEditorContent
{
    const string Character = "character_00", Body = "character_00/trans", Target = "target/trans";

    /// <summary>To work on another sequence, add its recipe here. Its placeholders must be at the origin.</summary>
    [Template(scene.ASMEditor.kSequencesPath)]
    public static Node Scene() => new Node().WithChildren(Leap().Build().Part(), Cheer().Build().Part());

    [Template(com.asmeditor.hud.Operation.kPath)]
    public static Node Operation() => CanvasRoot(
        Plate("", 640, 332, 0, Palette.Ink).AtBottom(0),
        Selector("character").AtBottom(256), Selector("obstacle").AtBottom(188), Selector("target").AtBottom(120),
        Row("buttons", 8,
            Key("play", "Play", Tone.Green), Key("stop", "Stop", Tone.Coral), Key("base_box", "Box", Tone.Blue),
            Key("change_camera", "Camera", Tone.Blue)).AtBottom(24))
        .With(new RootCanvasBase());

    /// <summary>A cube as high as a character is wide, on which a character stands.</summary>
    [Template(com.asmeditor.BaseBox.kPath)]
    public static Node BaseCube() => Toy.Piece("", new Shaper().At(0, -0.5f, 0).Box(1.6f, 1, 1.6f, Palette.WallLip));

    /// <summary>A selector that is lower than usual, to leave room for the models.</summary>
    static RectNode Selector(string name)
    {
        var selector = DropdownList(name);
        selector.Size = new(592, 62);
        return selector;
    }

    static RectNode Key(string name, string words, Tone tone) => PushButton(name, words, tone, 142, 88, 28).WithoutLock();

    /// <summary>The obstacle throws the character up through the target.</summary>
    static Recipe Leap() => new Recipe(2.4f).Placeholder("target")
        .Motion(0, Character, "idle00_loop").Motion(0.5f, Character, "ready_loop").Motion(1, Character, "ball_loop")
        .Trigger(1, "obstacle", "action").Sound(1, "sound/se/ingame/obstacle_jump")
        .Move(Body, Y, (0, 0), (1, 0), (1.6f, 1.5f, Ease.Out), (2.2f, 0, Ease.In))
        .Move(Body, AngleX, (0, 0), (1, 0), (2.2f, 360))
        .Move(Target, Y, (0, 0.9f))
        .Move(Target, Scale, (0, 0), (0.4f, 0.8f, Ease.Back), (1.5f, 0.8f), (1.65f, 1, Ease.Out), (1.9f, 0, Ease.In))
        .Effect(1.5f, "effect/ingame/get_hoop", new(0, 1.5f, 0), scale: 0.6f)
        .Camera(new(0, default, Yaw: 130, Pitch: 28, Distance: 18), new(2.4f, default, Yaw: 200, Pitch: 18, Distance: 15));

    /// <summary>The character cheers, and the target comes back.</summary>
    static Recipe Cheer() => new Recipe(1.8f).Placeholder("target")
        .Motion(0, Character, "win_loop").Motion(1.75f, Character, "idle00_loop")
        .Move(Target, Y, (0, 0.9f)).Move(Target, Scale, (0, 0), (1.3f, 0), (1.7f, 0.8f, Ease.Back))
        .Camera(new(0, default, Yaw: 200, Pitch: 18, Distance: 15), new(1.8f, default, Yaw: 180, Pitch: 14, Distance: 13));
}
