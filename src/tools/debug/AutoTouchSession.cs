using Zarvo.Engine;

namespace com.debug;

/// <summary>Lets <see cref="AutoHID"/> play the game from its title, until a person touches the screen.</summary>
public sealed class AutoTouchSession : Behaviour
{
    readonly AutoHID driver_ = new();

    public static void Start()
    {
        kernel.SceneManager.RequestReplaceScene(scene.IDs.kTitle);
        World.Add(new Node("automatic touches").With(new AutoTouchSession()));
    }

    protected override void OnCreated()
    {
        driver_.InitializeComponent();
        driver_.UpdateCOM();
        var seed = Random.Shared.Next();
        driver_.SetSeed(seed);
        Log.Info($"Automatic touches start with the seed {seed}; a click ends them.");
    }

    protected override void Update()
    {
        // Not before the developer menu has gone, whose buttons it would press.
        if (kernel.Global.scenemanager?.active_scene_id == scene.IDs.kTitle) driver_.parameter!.enabled = true;
        if (Touches.All.Any(touch => touch.Phase == TouchPhase.Began)) Node.Destroy();
        else driver_.Update();
    }

    protected override void OnDestroyed() => driver_.Shutdown();
}
