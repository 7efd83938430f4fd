using com.hud.popup;
using Zarvo.Engine;

namespace scene;

/// <summary>A scene with two buttons, which open and close a popup through the popup manager.</summary>
public class DebugPop : outgame.Base
{
    public const string kPrefabName = "work/sample/Popup/DebugPopupOperation";

    readonly resource.Set<ResourceType> _resourceSet = new();
    Node? _operation;

    public enum ResourceType { Operation, Max }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, RequestResourcePhase) && AddPhase(PhaseCategories.Initialize, WaitResourcePhase)
        && AddPhase(PhaseCategories.Initialize, CreateOperationPhase);

    protected override void SceneBaseTerm()
    {
        _operation?.Destroy();
        _resourceSet.Term();
    }

    static bool Fail(string message)
    {
        kx.Log.Error(dna.LogChannel.kScene, message);
        return false;
    }

    bool RequestResourcePhase(float time_step, out bool completed) => completed =
        (_resourceSet.Init((int)ResourceType.Max) || Fail("failed to init resource set"))
        && (_resourceSet.Add<Node>(ResourceType.Operation, kPrefabName, kx.resource.ResourceErrorAction.Title) != null
            || Fail("failed to load resource"));

    bool WaitResourcePhase(float time_step, out bool completed)
    {
        _resourceSet.Process();
        completed = !_resourceSet.IsLoading();
        return true;
    }

    bool CreateOperationPhase(float time_step, out bool completed)
    {
        completed = true;
        camera?.Background = DebugEmpty.kBackground;
        if (!_resourceSet.TryGet<Node>(ResourceType.Operation, out var template)) return Fail("failed to load resource");
        _operation = template.CreateGenericInstance();
        if (_operation == null) return Fail("failed to create resource");
        return Connect("OpenButton", Open) && Connect("CloseButton", () => kernel.Popup.RequestPlayOut());

        static void Open() => kernel.Popup.RequestPlayIn<com.hud.popup.content.Simple>(FrameType.Simple, HeaderType.Simple, (_, _) => { });
    }

    bool Connect(string name, Action action)
    {
        if (_operation!.Child(name) is not { } child) return Fail("prefab is invalid");
        if (!child.TryGet<Button>(out var button)) return Fail("button component not attached");
        button.Clicked += action;
        return true;
    }
}
