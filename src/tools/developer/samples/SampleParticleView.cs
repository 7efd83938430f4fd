/*
 * Loads a canvas and a set of particle prefabs together and places both before the main camera.
 * BeforeLoad adds the particle camera, the two loading steps wait for canvas and particles alike,
 * and AfterLoad hands each particle to that camera before the derived class wires its buttons in
 * SetupCanvas.
 */
using kx.resource;
using Zarvo.Engine;
using ParticleCamera = particle2d.Particle2DCameraBase;

namespace sample;

/// <summary>A canvas with particles that stand before the same camera.</summary>
/// <param name="sortingOrder">The order of the canvas among the particles.</param>
public abstract class SampleParticleView(string canvasPath, int sortingOrder, params string[] particlePaths) : view.common.CanvasView
{
    protected const string kClickSound = "sound/se/common/se_select";

    readonly InstanceUtility<Node> particles_ = new();
    ParticleCamera? particle_camera_;

    protected Node GetParticle(int num) => particles_.GetInstance(num)!;

    /// <summary>Wires the buttons, once the canvas and the particles are there.</summary>
    protected abstract bool SetupCanvas();

    protected override bool BeforeLoad()
    {
        // Without a main camera this stays null, and BeforeLoad reports false.
        particle_camera_ = ToolSupport.MainCamera?.Node.Add<ParticleCamera>();
        return particle_camera_ != null && SetTemplateNameList([canvasPath]);
    }

    protected override bool LoadRequest() => InternalLoadRequest() && particles_.LoadRequest(particlePaths);
    protected override bool WaitLoading() => InternalWaitLoading() && particles_.IsLoadFinish();

    protected override bool AfterLoad()
    {
        if (!CheckCanvasNum(0)) InternalCreateInstance(visible: true);
        GetCanvas(0)!.SetRenderModeScreenSpaceCamera(ToolSupport.MainCamera, sortingOrder, planeDistance: 1, "Default");
        // The first particle that the camera refuses ends the check, and SetupCanvas is then not
        // called.
        return particles_.GetInstancesList()!.TrueForAll(particle_camera_!.SetParticle) && SetupCanvas();
    }

    protected override void Term()
    {
        // The component sits on the node of the main camera, which this view does not own, so it
        // has to be removed by itself.
        particle_camera_?.Destroy();
        particles_.Term();
        base.Term();
    }
}
