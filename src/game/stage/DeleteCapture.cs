namespace com.tessarunvald.game;

/// <summary>Frees the recording when a replay ends, since no result takes it over.</summary>
public class DeleteCapture : COM
{
    protected override bool SetupPhase() => true;

    protected override void Shutdown()
    {
        if (coms.TryGet(COMs.RenderFramework, out renderer.Framework? framework) && framework.GetEffect(out renderer.effect.Capture? capture))
            capture.ReleaseResource();
    }
}
