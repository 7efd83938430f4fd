/*
 * Drives the animation editor the way a developer does, through its buttons and dropdowns, and
 * checks which models, shadows and cameras the played sequences leave in the world. Journey starts
 * the game and moves its time; Open and Choose operate the tool, while Shown and Shadows read the
 * result from the scene nodes under "asm-editor". The tests cover a full play with restart and
 * stop, leaving during a play, and broken data. The last one also calls the editor class directly,
 * without its screen.
 */
using kx.frontend.asm;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using DatabaseType = state.ingame.Database.DatabaseType;

namespace Zarvo.Tests.tools;

public class AnimationEditorTests
{
    const string Title = "Animation editor";

    /// <summary>
    /// Looked up on every access, because the node goes away with the tool and a new one comes when
    /// it is opened again.
    /// </summary>
    static Node Root => World.Find("asm-editor")!;
    static Node Eye => World.Find(kx.gameplay.scene.Camera.kCameraRootName)!;

    [Fact]
    public void The_sequences_play_on_the_chosen_character_obstacle_and_target_until_they_are_stopped()
    {
        using var developer = Journey.StartAsDeveloper();
        Open(developer);
        // The child "rig" tells the editor's own sequences from other ASM components in the world.
        // They are kept here to read their animators after the stop.
        var sequences = World.All<ASM>().FindAll(sequence => sequence.Node.Child("rig") != null);
        Assert.Equal(2, sequences.Count);
        Assert.Empty(Shown());
        Choose(developer, "character", "2: Mayo");
        Choose(developer, "obstacle", "2: obstacle_jump(Clone)");
        Choose(developer, "target", "1: free_target_middle(Clone)");
        developer.Tap("Play");
        developer.Wait(0.7f);
        developer.Photograph("ready");
        developer.Wait(0.8f);
        developer.Photograph("leap");

        // The checks below take the models by index, so the order character, target, obstacle
        // matters.
        Assert.Equal(["0001003", "free_target_middle", "obstacle_jump"], Shown().Select(node => node.Name.Replace("(Clone)", "")));
        var character = Shown()[0];
        var target = Shown()[1];
        var obstacle = Shown()[2];
        // The character is in the middle of its leap 1.5 seconds after Play, hence a height range
        // instead of a fixed value.
        Assert.InRange(character.WorldPosition.Y, 1, 1.5f);
        Assert.Equal((0.9f, -0.5f), (target.WorldPosition.Y, obstacle.WorldPosition.Y));
        Assert.Equal(character.WorldPosition, Shadows().Single().WorldPosition);
        // The camera of the sequence is not switched on yet, so the eye keeps its resting place,
        // to which it also has to return at the end.
        Assert.Equal(new Vec3(0, 0, 10), Eye.WorldPosition);

        // The second sequence follows the first one. Playing again starts over, with what is chosen then.
        developer.Until(() => character.Get<Animator>().State().Is("win_loop"));
        // Entry 0 means no selection. The running play keeps its target; the change takes effect
        // with the next Play, which shows the same character and obstacle nodes again.
        Root.FindAny<Dropdown>("target").Value = 0;
        developer.Tap("Play");
        developer.Wait(0.3f);
        Assert.Equal([character, obstacle], Shown());
        developer.Tap("Stop");
        // The models are hidden and the animators are back in their rest state two steps after the
        // tap.
        developer.Step(2);
        Assert.Empty(Shown().Concat(Shadows()));
        Assert.All(sequences, sequence => Assert.True(sequence.animator!.State().Is(ASM.kRestStateName)));

        developer.Tap("Box");
        var box = Root.Child("base_cube(Clone)")!;
        var table = kernel.Global.statesystem!.ingame_database.GetDatabase<rna.ingame.database.Character>(DatabaseType.Character)!;
        table.GetCharacterRadius(1003, out var radius);
        // The box lies two character radii below the origin. The radius is that of row 1003, the
        // character chosen above.
        Assert.Equal((true, new Vec3(0, -2 * radius, 0)), (box.Active, box.WorldPosition));
        developer.Tap("Camera");
        Root.FindAny<Dropdown>("obstacle").Value = 0;
        developer.Tap("Play");
        developer.Wait(1.3f);
        developer.Photograph("camera of the sequence");
        developer.Wait(1.6f);
        developer.Photograph("second sequence");
        // The eye follows the camera node of the sequence with id 0, and 0.3 is the distance
        // allowed between the two.
        Assert.True(Vec3.Distance(Eye.WorldPosition, sequences.Single(each => each.id == 0).Node.Find("rig/camera")!.WorldPosition) < 0.3f);
        // Both buttons are toggles: the second tap frees the eye from its parent, puts it back to
        // (0, 0, 10) and hides the box.
        developer.Tap("Camera");
        developer.Tap("Box");
        Assert.Equal((null, new Vec3(0, 0, 10), false), (Eye.Parent, Eye.WorldPosition, box.Active));
    }

    [Fact]
    public void Leaving_during_a_play_leaves_nothing_behind_and_the_editor_opens_again()
    {
        using var developer = Journey.StartAsDeveloper();
        developer.Sees("Developer tools");
        // Taken while the menu is on screen, so that its own nodes count both before and after.
        // The layer mask is included because the tool works with the camera of the game, which
        // outlives it.
        var before = Count();
        // The second visit shows that the editor still opens after an interrupted play and that
        // leftovers do not add up.
        for (var visit = 0; visit < 2; visit++)
        {
            Open(developer);
            Choose(developer, "character", "0: Bobongo");
            developer.Tap("Camera");
            developer.Tap("Play");
            developer.Wait(0.5f);
            Assert.Single(Shown());
            developer.LeavesTool();
            Assert.False(kernel.Global.asmmanager!.GetCharacter(0, out _));
            Assert.Equal(before, Count());
        }

        static (int, int, int) Count() => (World.Roots.Count, World.All<ASM>().Count, Eye.Get<Camera>().LayerMask);
    }

    [Fact]
    public void A_row_without_a_model_is_left_out_and_a_failure_is_reported_once()
    {
        using var developer = Journey.StartAsDeveloper();
        developer.Sees("Developer tools");
        var tables = kernel.Global.statesystem!.ingame_database;
        var gimmicks = tables.GetDatabase<rna.ingame.database.Gimmick>(DatabaseType.Gimmick)!;
        // Read before the broken row goes in. The dropdown then has to offer these rows plus the
        // entry for no selection, and not the row whose model 54321 cannot be shown.
        var usable = gimmicks.target!.table!.Count;
        gimmicks.AddTarget(12345, out var broken);
        broken.model = 54321;
        Open(developer);
        Assert.Equal(1 + usable, Root.FindAny<Dropdown>("target").Options.Count);
        // Without a selection, the sequences play without a model.
        developer.Tap("Play");
        developer.Wait(0.5f);
        Assert.Empty(Shown());
        developer.LeavesTool();

        // Happens after the tool is closed, so that just the editor created below meets the
        // missing table.
        tables.database!.Remove(DatabaseType.Gimmick);
        var editor = new cinematic.ASMEditor();
        // An empty node has no sequences in it. The failed Setup does not spoil the editor, as the
        // next call with the real template succeeds.
        Assert.StartsWith("ASM not found", Assert.Throws<Exception>(() => editor.Setup(Eye.Get<Camera>(), new Node())).Message);
        Assert.True(editor.Setup(Eye.Get<Camera>(), Assets.LoadNow<Template>(scene.ASMEditor.kSequencesPath).Create()));
        Assert.StartsWith("failed to setup rna", Assert.Throws<Exception>(editor.Process).Message);
        // The failure was thrown by the first Process. Further calls stay quiet, so a frame loop
        // does not repeat it, and Shutdown works even then.
        editor.Process();
        editor.Shutdown();
    }

    static void Open(Journey developer)
    {
        developer.OpensTool(Title);
        developer.Sees("select character");
    }

    /// <summary>
    /// Finds the dropdown by the caption of its empty entry. A dropdown that already has a
    /// selection is therefore changed through its Value in the tests.
    /// </summary>
    static void Choose(Journey developer, string selector, string entry)
    {
        developer.Tap($" - select {selector} - ");
        developer.Tap(entry);
    }

    /// <summary>The visible models: characters, targets and obstacles.</summary>
    static List<Node> Shown() =>
        [.. Root.Children.Where(group => group.Name is "character" or "gimmick").SelectMany(group => group.Children)
            .Where(model => model.Active && model.TryGet<Animator>(out _))];

    static IEnumerable<Node> Shadows() => Root.Find("character/cylinder_shadow")!.Children.Where(shadow => shadow.Active);
}
