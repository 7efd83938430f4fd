namespace rna.ingame.replay;

// What the scene of a replay holds, to be dropped together. Whoever loaded it gives it back.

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
