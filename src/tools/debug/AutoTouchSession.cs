using Zarvo.Engine;

namespace com.debug;

/// <summary>Lets <see cref="AutoHID"/> play the game from its title, until a person touches the screen.</summary>
public sealed class AutoTouchSession : Behaviour
{
    readonly AutoHID driver_ = new();

    public static void Start() => World.Add(new Node("automatic touches").With(new AutoTouchSession()));

    protected override void OnCreated()
    {
        driver_.InitializeComponent();
        driver_.UpdateCOM();
        driver_.parameter!.enabled = true;
        var seed = Random.Shared.Next();
        driver_.SetSeed(seed);
        Log.Info($"Automatic touches start with the seed {seed}; a click ends them.");
    }

    protected override void Update()
    {
        if (Touches.All.Any(touch => touch.Phase == TouchPhase.Began))
        {
            Node.Destroy();
            return;
        }
        // The driver clicks through the filters that make a player wait: it would open popups faster than a change of scene closes them.
        if (kernel.Global.scenemanager is not { IsIdle: true } scenes || scenes.GetBusyReason() != null) return;
        // The developer menu is the first scene after a restart too, and its buttons are not to be pressed.
        if (scenes.active_scene_id == sample.DeveloperMenu.kSceneId) kernel.SceneManager.RequestReplaceScene(scene.IDs.kTitle);
        else driver_.Update();
    }

    protected override void OnDestroyed() => driver_.Shutdown();
}
