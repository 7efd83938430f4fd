using Zarvo.Engine;

namespace kernel;

/// <summary>
/// The managers of the whole application. Each is null until its owner publishes it, and again after its end, so every reader must be
/// able to do without it.
/// </summary>
public static class Global
{
    public static Node? debug_menu { get; set; }
    public static ApplicationEntryPoint? entrypoint { get; set; }
    public static scene.Manager? scenemanager { get; set; }
    public static com.fade.Manager? fademanager { get; set; }
    public static global::State.System? statesystem { get; set; }
    public static kx.gameplay.sound.SoundManager? soundmanager { get; set; }
    public static asm.Manager? asmmanager { get; set; }
    public static com.file.FileIO? file { get; set; }
    public static kx.multiplay.gamemanagement.Multiplayer? multiplayer { get; set; }
    public static multiplay.turnmanager.fix.ClientWorker? clientworker { get; set; }
}
