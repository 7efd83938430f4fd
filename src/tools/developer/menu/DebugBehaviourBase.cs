using Zarvo.Engine;

namespace sample;

/// <summary>A developer tool with a screen of its own, whose widgets it finds by name.</summary>
public abstract class DebugBehaviourBase : Behaviour
{
    public const int kSortingOrder = 11001;

    /// <summary>Null before <see cref="Create"/> and after the end.</summary>
    protected Node? testInstance_;

    public abstract string GetPrefabName();

    public virtual void Create()
    {
        testInstance_ = Instantiate(GetPrefabName(), Node);
        var canvas = testInstance_.Get<Canvas>();
        canvas.Order = kSortingOrder;
        canvas.Mode = CanvasMode.Overlay;
    }

    public void SetActive(bool active) => testInstance_?.Active = active;

    /// <summary>Makes a copy of a built-in template.</summary>
    public static Node Instantiate(string path, Node? parent = null) => Assets.LoadNow<Template>(path).Create(parent);

    protected virtual void OnAwake() { }
    protected virtual void OnStart() { }
    protected virtual void OnUpdate() { }
    protected virtual void OnTerm() { }

    protected sealed override void OnCreated() => OnAwake();
    protected sealed override void OnStarted() => OnStart();
    protected sealed override void Update() => OnUpdate();

    protected sealed override void OnDestroyed()
    {
        testInstance_?.Destroy();
        testInstance_ = null;
        OnTerm();
    }

    protected static void AddListener(Button button, Action action) => button.Clicked += action;

    protected void AddListener(string objectName, Action action)
    {
        if (Find<Button>(objectName) is { } button) AddListener(button, action);
        else Log.Error($"[Button] {objectName}がみつかりません。");
    }

    /// <summary>The text of that node, which gets one if it has none. Null, with an error line, when there is no such node.</summary>
    protected Text? GetTextComponent(string objectName) => TextOf(Find<Node>(objectName));

    protected static void AddText(Node? node, string text) => TextOf(node)?.Content = text;
    protected void AddText(string objectName, string text) => AddText(Find<Node>(objectName), text);

    /// <summary>Looks in the tool's own screen, by a name or by "name/child".</summary>
    protected T? Find<T>(string objectName) where T : class
    {
        var names = objectName.Split('/', 2);
        if (testInstance_ == null || !testInstance_.TryFindAny<Node>(names[0], out var node)) return null;
        if (names is [_, var below]) node = node.Find(below);
        return node as T ?? (node != null && node.TryGet<T>(out var found) ? found : null);
    }

    static Text? TextOf(Node? node)
    {
        if (node != null) return node.TryGet<Text>(out var text) ? text : node.Add<Text>();
        Log.Error("[Text] the object is null");
        return null;
    }
}
