namespace rna.ingame.replay;

// References to what the scene of a replay has loaded, to be dropped together. Whoever loaded a thing also releases it.

public struct ActSet
{
    public global::kx.frontend.asm.ASM? hud_controls;

    public void Term() => this = default;
}

public struct COMSet
{
    public HUD hud;

    public void Term() => this = default;

    public struct HUD
    {
        public com.hud.Canvas? canvas;
        public com.Component? control, shotinfo;
    }
}

public struct ResourceSet
{
    public resource.IResource? hud_canvas;

    public void Shutdown() => this = default;
}
