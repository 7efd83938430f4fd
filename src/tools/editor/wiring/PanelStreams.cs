/*
 * Translates the events of the editor's panels into commands on the bus. Each class finds its
 * panel by a COMs key and attaches its handlers in Subscribe. Events without data are bound
 * straight to Push, while the others go through a lambda that packs their arguments into a
 * command. What follows, such as filling the workspace or giving gestures back to the dial, is up
 * to the observers of those commands.
 */
namespace com.tessarunvald.command.stream;

/// <summary>Reports that the tool that turns the ball was closed.</summary>
public sealed class UIBallRotation() : TableStream<ui.BallRotation>(COMs.UIBallRotation)
{
    /// <summary>
    /// BallTransformer waits for this command to hide the tool and to enable the ball dial and the
    /// edit camera again.
    /// </summary>
    protected override void Subscribe(ui.BallRotation tool) => tool.ClosedEvent += Push<ClosedBallRotation>;
}

/// <summary>Reports that the tool that moves the ball was closed.</summary>
public sealed class UIBallTranslation() : TableStream<ui.BallTranslation>(COMs.UIBallTranslation)
{
    protected override void Subscribe(ui.BallTranslation tool) => tool.ClosedEvent += Push<ClosedBallTranslation>;
}

/// <summary>Reports the palette of lands.</summary>
public sealed class UILandSelector() : TableStream<ui.LandSelector>(COMs.UILandSelector)
{
    protected override void Subscribe(ui.LandSelector palette)
    {
        palette.ClosedEvent += Push<ClosedLandSelector>;
        // The order of arguments changes here: the event gives step and height before the
        // direction, the command takes the direction first.
        palette.PostedLandEvent += (tile, shape, step, height, direction) => Push(new PostedLand(tile, shape, direction, step, height));
    }
}

/// <summary>Reports the palette of obstacles.</summary>
public sealed class UIObstacleSelector() : TableStream<ui.ObstacleSelector>(COMs.UIObstacleSelector)
{
    protected override void Subscribe(ui.ObstacleSelector palette)
    {
        palette.ClosedEvent += Push<ClosedObstacleSelector>;
        palette.PostedObstacleEvent += (tile, direction, id) => Push(new PostedObstacle(tile, direction, id));
        // Bumpers, conveyors and ways are posted with their tile alone, without a direction or an
        // id.
        palette.PostedBumperEvent += tile => Push(new PostedBumper(tile));
        palette.PostedConveyorEvent += tile => Push(new PostedConveyor(tile));
        palette.PostedWayEvent += tile => Push(new PostedWay(tile));
    }
}

/// <summary>Reports the palette of targets.</summary>
public sealed class UITargetSelector() : TableStream<ui.TargetSelector>(COMs.UITargetSelector)
{
    protected override void Subscribe(ui.TargetSelector palette)
    {
        palette.ClosedEvent += Push<ClosedTargetSelector>;
        palette.PostedTargetEvent += (tile, direction, id, attribute) => Push(new PostedTarget(tile, direction, id, attribute));
    }
}

/// <summary>Reports the panel of level files.</summary>
public sealed class UILevelFiler() : TableStream<ui.LevelFiler>(COMs.UILevelFiler)
{
    protected override void Subscribe(ui.LevelFiler filer)
    {
        filer.RequestOpenViewerEvent += Push<RequestOpenLevelViewer>;
        filer.CloseEvent += Push<ClosedLevelFiler>;
        // LevelFiler clears the undo messages and the backup replay on this command, so it must
        // come only once a level has been loaded.
        filer.CompletedLoadLevelFileEvent += Push<CompletedLoadLevelFile>;
    }
}

/// <summary>Reports what becomes of a selection.</summary>
public sealed class UILevelSelector() : TableStream<ui.LevelSelector>(COMs.UILevelSelector)
{
    protected override void Subscribe(ui.LevelSelector selector)
    {
        selector.CanceledEvent += Push<CanceledLevelSelector>;
        // The flag tells WorkspaceWithLevel whether the pieces are copied or lifted; only a
        // refused lift is revoked there.
        selector.PostedLevelEvent += (duplicate, pieces) => Push(new PostedLevel(duplicate, pieces));
        selector.RemovedLevelEvent += pieces => Push(new RemovedLevel(pieces));
    }
}

/// <summary>Reports the end of a placing.</summary>
public sealed class UILevelTransformer() : TableStream<ui.LevelTransformer>(COMs.UILevelTransformer)
{
    protected override void Subscribe(ui.LevelTransformer transformer)
    {
        transformer.OkEvent += Push<CompletedLevelTransformer>;
        // With undo true, the LevelTransformer observer also revokes a message after emptying the
        // workspace; with false it only empties it.
        transformer.CanceledEvent += undo => Push(new CanceledLevelTransformer(undo));
    }
}

/// <summary>Reports the row of previews.</summary>
public sealed class UILevelViewer() : TableStream<ui.LevelViewer>(COMs.UILevelViewer)
{
    protected override void Subscribe(ui.LevelViewer viewer)
    {
        viewer.CloseEvent += Push<ClosedLevelViewer>;
        viewer.RequestCameraTargetEvent += target => Push(new LevelViewerRequestCameraTarget(target));
        // LevelFiler answers by leaving the previews first and then asking the file panel to open
        // this filename.
        viewer.RequestCraftEvent += filename => Push(new RequestLoadLevel(filename));
    }
}

/// <summary>Reports the buttons for undo and redo.</summary>
public sealed class UIRedoUndo() : TableStream<ui.RedoUndo>(COMs.UIRedoUndo)
{
    protected override void Subscribe(ui.RedoUndo buttons)
    {
        // The edit dial pushes the same two commands, so buttons and dial share the check in
        // RedoAndUndo that refuses a step while the workspace holds pieces.
        buttons.RedoEvent += Push<Redo>;
        buttons.UndoEvent += Push<Undo>;
    }
}
