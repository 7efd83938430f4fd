/*
 * Once the base class has loaded the canvas and its particle, SetupCanvas gives the canvas the
 * string for its animation events, lets test_button start the way out, and starts the way in.
 */
namespace sample.particle2devent;

/// <summary>A canvas whose animations start and end particles through their events.</summary>
public sealed class SampleParticle2DEventView() : SampleParticleView(kCanvas, sortingOrder: 0, kParticle)
{
    public const string kCanvas = "work/sample/Particle2DEvent/test_ui_with_particle_event";
    public const string kParticle = "work/sample/Particle2DEvent/test_particle2d";

    protected override bool SetupCanvas()
    {
        var canvas = GetCanvas(0)!;
        canvas.SetAnimationEventString(new global::particle2d.EventBase().TargetPrefab);
        // The exit of the state machine switches the canvas off, not the click, which leaves the
        // way out time to play.
        canvas.on_state_machine_exit_ = () => canvas.Node.Active = false;
        return AddCanvasButtonClickEvent("test_button", () => SetCanvasUIInOut(false, 0), 0, kClickSound) && SetCanvasUIInOut(true, 0);
    }
}
