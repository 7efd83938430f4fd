using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>A tool of the editor with a node that is shown while the tool is open. The back key closes it.</summary>
public abstract class Panel : EditorCOM, Interface, com.backkey.IHandler
{
    public bool is_open => panel?.Active ?? false;

    protected Node? panel { get; set; }

    /// <summary>What the back key does while the panel is open. Null leaves the key to others.</summary>
    protected Action? close { get; set; }

    public virtual bool In() => Show(true);
    public virtual bool In(Vec2 position) => In();
    public virtual bool Out() => Show(false);

    public int GetBackKeyHandlerPriority() => scene.TessarunvaldForEdit.kBackKeyPriority - 1;

    public virtual bool HandleBackKey(out bool handled)
    {
        handled = true;
        close!();
        return true;
    }

    /// <summary>Finds the panel's widgets and subscribes to them and to gestures. False ends the start.</summary>
    protected abstract bool Connect();

    protected override void Shutdown()
    {
        kernel.SceneManager.RemoveBackkeyHandler(this);
        panel = null;
    }

    protected bool GetWidget<T>(string name, out T widget) where T : class => Edit.GetComponent(panel, name, out widget);

    protected bool OnClick(string name, Action action)
    {
        if (!GetWidget(name, out Button button)) return false;
        button.Clicked += action;
        return true;
    }

    /// <summary>The button "close" hides the panel before anybody hears of it.</summary>
    protected bool OnClose(Action closed)
    {
        close = () =>
        {
            Out();
            closed();
        };
        return OnClick("close", close);
    }

    protected static void SetOpacity(double opacity, params ReadOnlySpan<Image> images)
    {
        foreach (var image in images) image.Colour = Colour.White.WithAlpha((float)opacity);
    }

    bool Show(bool visible)
    {
        panel?.Active = visible;
        if (close != null) _ = is_open ? kernel.SceneManager.AddBackkeyHandler(this) : kernel.SceneManager.RemoveBackkeyHandler(this);
        return panel != null;
    }
}

/// <summary>A panel whose node is a child of the editor's common template.</summary>
public abstract class EditPanel(string name) : Panel
{
    protected override bool SetupPhase() => AddWait(() => Ready<Edit>(COMs.UIEdit) != null) && AddSetup(FindPanel, Connect);

    bool FindPanel()
    {
        if (!Get<Edit>(COMs.UIEdit).GetChild(name, out var child)) return false;
        panel = child;
        return child != null;
    }
}

/// <summary>A panel with a template of its own.</summary>
public abstract class TemplatePanel(string name) : Panel
{
    readonly resource.Set<string> resources_ = new();

    protected override bool SetupPhase() =>
        AddLoad(resources_, () => Request<string, Node>(resources_, name, Edit.kTemplateFolder + name)) && AddSetup(CreatePanel, Connect);

    protected override void Shutdown()
    {
        DisposeGameObject(panel);
        resources_.Term();
        base.Shutdown();
    }

    bool CreatePanel()
    {
        if (!Instantiate(resources_, name, out Node instance)) return false;
        instance.Active = false;
        (panel = instance).SetParent(root, keepWorld: false);
        return true;
    }
}
