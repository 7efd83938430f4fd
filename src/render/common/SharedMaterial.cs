namespace com.tessarunvald.renderer;

using EngineMaterial = Zarvo.Engine.Material;

/// <summary>Gives renderers the materials that the whole program shares.</summary>
static class SharedMaterial
{
    /// <summary>Null outside a session, as in tools that only show a course.</summary>
    public static render.Material? Service =>
        kernel.Global.statesystem != null && kernel.COM.GetCOM<render.Material>(rna.GlobalCOM.Type.RenderMaterial, out var service) ? service : null;

    /// <summary>Whether the service is there and still loading.</summary>
    public static bool IsLoading => Service is { } service && !service.IsInitialized() && !service.IsFailed();

    public static EngineMaterial? Get(render.Materials key) => Service is { } service && service.GetMaterial(key, out var material) ? material : null;
}
