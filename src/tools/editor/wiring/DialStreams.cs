/*
 * Turns the events of three dials into commands on the bus. Each class names its dial by a COMs
 * key and wires it in Subscribe, where a switch maps the chosen icon to one command and an icon
 * without a case to null. Nothing is carried out here: observers such as EditModeSelector and
 * BallTransformer act on the commands.
 */
using com.tessarunvald.ui;
using Modes = rna.tessarunvald.GameplayParameter.Modes;

namespace com.tessarunvald.command.stream;

/// <summary>Reports the icon chosen on the dial of play.</summary>
public sealed class UIDialGame() : TableStream<DialGame>(COMs.UIDialGame)
{
    /// <summary>
    /// Both icons become the same command and differ only in its argument, so kEdit gives
    /// ModeSelection(Modes.Edit).
    /// </summary>
    protected override void Subscribe(DialGame dial) => dial.SelectedDialIconEvent += icon => PushCommand(icon switch
    {
        DialGame.kPlay => new ModeSelection(Modes.Game),
        DialGame.kEdit => new ModeSelection(Modes.Edit),
        _ => null,
    });
}

/// <summary>Reports the dial of editing.</summary>
public sealed class UIDialLevelEdit() : TableStream<DialLevelEdit>(COMs.UIDialLevelEdit)
{
    protected override void Subscribe(DialLevelEdit dial)
    {
        // EditModeSelector switches the edit camera off on the first of these two commands and on
        // again on the second, so both must be reported or the camera stays as it was.
        dial.InEvent += Push<InDialLevelEdit>;
        dial.ClosedEvent += Push<ClosedDialLevelEdit>;
        // The start is looked up when the icon is chosen, not when the dial is wired: without one,
        // kPlay gives null, just as an unknown icon does.
        dial.SelectedDialIconEvent += icon => PushCommand(icon switch
        {
            // The line on the screen says why nothing happens.
            DialLevelEdit.kPlay => dial.has_start ? new ModeSelection(Modes.Game) : null,
            DialLevelEdit.kFile => new RequestOpenFiler(),
            DialLevelEdit.kLand => new RequestOpenLandSelector(),
            DialLevelEdit.kTarget => new RequestOpenTargetSelector(),
            DialLevelEdit.kObstacle => new RequestOpenObstacleSelector(),
            DialLevelEdit.kSelect => new RequestOpenLevelSelector(),
            DialLevelEdit.kBall => new RequestOpenDialBallTransformer(),
            DialLevelEdit.kRedo => new Redo(),
            DialLevelEdit.kUndo => new Undo(),
            _ => null,
        });
    }
}

/// <summary>Reports the dial of the ball tools.</summary>
public sealed class UIDialBallTransformer() : TableStream<DialBallTransformer>(COMs.UIDialBallTransformer)
{
    protected override void Subscribe(DialBallTransformer dial)
    {
        dial.InEvent += Push<InDialBallTransformer>;
        dial.ClosedEvent += Push<ClosedDialBallTransformer>;
        // The two tool icons lead to BallTransformer.Show, which disables this dial until the tool
        // reports that it was closed.
        dial.SelectedDialIconEvent += icon => PushCommand(icon switch
        {
            DialBallTransformer.kRotation => new RequestOpenBallRotation(),
            DialBallTransformer.kTranslation => new RequestOpenBallTranslation(),
            DialBallTransformer.kFirstDefault => new RequestSaveFirstDefaultBallTransform(),
            DialBallTransformer.kFirstShoot => new RequestSaveFirstShootBallTransform(),
            DialBallTransformer.kGimmickGuide => new GameGimmickGuide(),
            DialBallTransformer.kLongGuide => new GameLongGuide(),
            DialBallTransformer.kEdit => new ModeSelection(Modes.Edit),
            _ => null,
        });
    }
}
