using Zarvo.Engine;

// The samples are pages of the developer menu, so they use the managers of the running session and create none.

namespace sample
{
    /// <summary>A sample that consists of one view, which it drives.</summary>
    public abstract class SampleViewMain<TView> : Behaviour where TView : view.common.CanvasView, new()
    {
        readonly TView view_ = new();

        protected override void Update() => view_.UpdateCOM();
        protected override void OnDestroyed() => view_.Shutdown();
    }

    /// <summary>Shows nothing: a place to try something with session, resources and API client at hand.</summary>
    public sealed class SampleEmptySceneMain : Behaviour
    {
        protected override void OnCreated() =>
            Morsk.Assert(kx.gameplay.apinetwork.Manager.GetInstance().GetCommonInterface() != null, "not initialized");
    }
}

namespace sample.particle2d
{
    public sealed class SampleParticle2DMain : SampleViewMain<SampleParticle2DView>;
}

namespace sample.particle2devent
{
    public sealed class SampleParticle2DEventMain : SampleViewMain<SampleParticle2DEventView>;
}

namespace sample.scroll
{
    public sealed class SampleScrollMain : SampleViewMain<SampleScrollView>;
}
