using System.Runtime.CompilerServices;
using com.tessarunvald;
using com.tessarunvald.command;
using com.tessarunvald.level;
using com.tessarunvald.ui;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Level = com.tessarunvald.level.System;
using Modes = rna.tessarunvald.GameplayParameter.Modes;

namespace Zarvo.Tests.editor;

/// <summary>A player who uses the level editor: adds the editor's gestures to those of <see cref="Journey"/>.</summary>
sealed class Designer(Journey player) : IDisposable
{
    static readonly Vec2 spot = new(320, 620);

    public Journey Player => player;
    public cinematic.Tessarunvald Root => ((scene.TessarunvaldForEdit)kernel.Global.scenemanager!.active_scene!).game.root!;
    public Level Course => Get<Level>(COMs.Level);
    public Level Workspace => Get<Level>(COMs.WorkspaceForLevel);
    public LevelTransformer Transformer => Get<LevelTransformer>(COMs.UILevelTransformer);
    public LevelFiler Filer => Get<LevelFiler>(COMs.UILevelFiler);
    public com.tessarunvald.message.Buffer Messages => Get<com.tessarunvald.message.Buffer>(COMs.MessageBuffer);
    public com.tessarunvald.game.CameraWorkEdit Camera => Get<com.tessarunvald.game.CameraWorkEdit>(COMs.GameCameraWorkEdit);

    /// <summary>Whether the edit dial, the ball dial and the camera react to gestures.</summary>
    public (bool, bool, bool) Switches =>
        (Get<Dial>(COMs.UIDialLevelEdit).IsEnabled(), Get<Dial>(COMs.UIDialBallTransformer).IsEnabled(), Camera.enabled);

    /// <summary>Opens the editor, which begins with a game, and waits for the first turn.</summary>
    public static Designer Start(string? course = null, [CallerMemberName] string name = "")
    {
        Designer designer = new(Journey.Start(() => EditorLauncher.Open(course), name));
        try
        {
            designer.Player.Reaches(scene.IDs.kTessarunvaldForEdit);
            designer.Player.Sees("pull/circle");
        }
        catch
        {
            designer.Dispose();
            throw;
        }
        return designer;
    }

    /// <summary>Opens the editor and switches to editing, without touches.</summary>
    public static Designer StartEditing(string? course = null, [CallerMemberName] string name = "")
    {
        var designer = Start(course, name);
        designer.Send(new ModeSelection(Modes.Edit));
        designer.Player.Step(2);
        return designer;
    }

    public T Get<T>(COMs key) where T : COM => Root.Find<T>(key)!;
    public void Send(Command command) => Root.subject!.OnDispatchCommand(command);

    /// <summary>The course as a level file. Empty for an empty course, which cannot be saved.</summary>
    public byte[] Bytes() =>
        Course.IsEmpty() ? [] : Filer.CreateBinary(out var file) ? file : throw new InvalidOperationException("It is not saved.");

    /// <summary>The point on the screen at which a position is seen.</summary>
    public Vec2 At(double x, double y, double z) => Camera.WorldToScreen(new Vec3((float)x, (float)y, (float)z), out var point) ? point : default;

    /// <summary>The point on the screen that selects this tile.</summary>
    public Vec2 Tile(int x, int z) => At(2 * x + 1, 0, 2 * z + 1);

    /// <summary>Holds a finger still until a dial opens, and lifts it over one of the icons.</summary>
    public void Choose(string icon, Action? whileOpen = null)
    {
        Hold(spot);
        player.Until(() => World.Find("icons")?.Child(icon) is { Active: true });
        player.Step(4);
        Move(0, World.Find("icons")!.Child(icon)!.WorldPosition.Xy);
        whileOpen?.Invoke();
        player.Photograph("dial " + icon);
        Lift(0);
        player.Step(4);
    }

    /// <summary>Moves the open palette to a sample, and drags the sample onto a tile.</summary>
    public void Drop(COMs palette, int sample, int x, int z)
    {
        var slot = Get<ObjectsSelector>(palette).objects[sample];
        Vec2 Place() => Camera.WorldToScreen(slot.WorldPosition, out var point) ? point : default;
        while (Math.Abs(Place().X - 320) > 150) Drag(new(320, 200), new(320 + Math.Clamp(320 - Place().X, -300, 300), 200));
        player.Photograph("palette");
        Hold(Place() + new Vec2(0, 30));
        Move(0, Tile(x, z) - new Vec2(0, kx.core.Display.GetCentimetersToPixels(1)));
        // The shelf covers ground on which the sample may be dropped.
        player.SeesNo("Hold a piece and drag it out.");
        player.Photograph("drop");
        Lift(0);
    }

    /// <summary>Drags with one finger, on a detour if one is given.</summary>
    public void Drag(Vec2 from, Vec2 to, int steps = 1, Vec2? over = null)
    {
        Touch(0, TouchPhase.Began, from);
        for (var i = 1; i < steps; i++) Touch(0, TouchPhase.Moved, Vec2.Lerp(from, to, i / (float)steps));
        if (over is { } detour) Move(0, detour);
        Move(0, to);
        if (from.Y != to.Y) player.Photograph("drag");
        Lift(0);
    }

    /// <summary>Moves two fingers apart on the ground until the lands have grown by this many tiles.</summary>
    public void Extend(TilePoint direction, int tiles)
    {
        Camera.GetActiveTarget(out var middle);
        Vec2 Along(double way) => At(middle.x + direction.x * way, 0, middle.z + direction.z * way);
        Touch(0, TouchPhase.Began, Along(-6));
        Touch(1, TouchPhase.Began, Along(-4));
        // The first move starts the pinch, and the second decides on its direction.
        Touch(1, TouchPhase.Moved, Along(-1));
        for (var i = 0; i <= tiles; i++) Touch(1, TouchPhase.Moved, Along(-0.9 + 2.05 * i));
        player.App.Touch(1, TouchPhase.Ended, Along(-0.9 + 2.05 * tiles));
        Touch(0, TouchPhase.Ended, Along(-6));
    }

    public void Dispose() => player.Dispose();

    Vec2 finger;

    void Hold(Vec2 point)
    {
        Touch(0, TouchPhase.Began, point);
        player.Wait(0.6f);
    }

    /// <summary>Moves a finger, and then once more by a little. A drag reports the position before the latest move.</summary>
    void Move(int id, Vec2 point)
    {
        Touch(id, TouchPhase.Moved, point);
        Touch(id, TouchPhase.Moved, point + new Vec2(0, 1));
        player.Step(3);
    }

    void Lift(int id) => Touch(id, TouchPhase.Ended, finger);

    void Touch(int id, TouchPhase phase, Vec2 point)
    {
        player.App.Touch(id, phase, finger = point);
        player.Step();
    }
}
