using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>Owns the template that holds one hidden panel for each tool, and finds what is in it.</summary>
public sealed class Edit : EditorCOM
{
    public const string kTemplateFolder = "ui/tessarunvald/leveledit/";

    public enum Resources { Edit, Max }

    readonly resource.Set<Resources> resources_ = new();
    readonly List<Dial> dials_ = [];
    Node? edit_instance_, hold_hint_;

    /// <summary>Whether the course can be played.</summary>
    public bool has_start => Ready<renderer.level.TargetRender>(COMs.RendererLevelTarget)?.GetStartPointModel(out _) != false;

    /// <summary>A line on the screen says when a finger held still opens this dial or another.</summary>
    public void AddDial(Dial dial) => dials_.Add(dial);

    public bool GetChild(string childname, [NotNullWhen(true)] out Node? child)
    {
        child = edit_instance_?.Child(childname);
        if (child == null && edit_instance_ != null) kx.Log.Error(dna.LogChannel.kCOM, "not found child: " + childname);
        return child != null;
    }

    /// <summary>Finds a node below a parent, by its path or else by its name at any depth, or a behaviour on that node.</summary>
    public static bool GetComponent<T>(Node? parent, string name, out T found) where T : class
    {
        found = null!;
        var node = parent?.Find(name);
        if (node == null && parent?.TryFindAny(name, out node) != true) kx.Log.Error(dna.LogChannel.kCOM, $"not found {name} transform");
        else if (!node!.TryGet(out found!)) kx.Log.Error(dna.LogChannel.kCOM, "failed to GetComponent() to generic object");
        return found != null;
    }

    protected override bool SetupPhase() => AddWait(() => Ready<Root>(COMs.UIRoot) != null)
        && AddLoad(resources_, () => Request<Resources, Node>(resources_, Resources.Edit, kTemplateFolder + "edit")) && AddSetup(CreateInstance)
        && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => ShowHints());

    protected override void Shutdown()
    {
        DisposeGameObject(edit_instance_);
        edit_instance_ = null;
        resources_.Term();
    }

    void ShowHints()
    {
        // The large words at the start of a play need its place.
        var has_start_words = Ready<renderer.scene.Player>(COMs.RenderScenePlayer)?.active_scene == renderer.scene.Player.Scenes.FirstAppearCharacter;
        hold_hint_!.Active = !has_start_words && dials_.Exists(dial => dial.WaitsForFinger());
        if (hold_hint_.Active) hold_hint_.Child("no_start")!.Active = !has_start;
    }

    bool CreateInstance()
    {
        if (!Instantiate(resources_, Resources.Edit, out Node instance) || !Get<Root>(COMs.UIRoot).GetRootUI(out var parent)) return false;
        (edit_instance_ = instance).SetParent(parent, keepWorld: false);
        foreach (var panel in instance.Children) panel.Active = false;
        instance.Active = true;
        return GetChild("hold_hint", out hold_hint_);
    }
}
