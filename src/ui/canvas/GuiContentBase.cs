/*
 * Takes a template from load request to live instance: InternalLoadRequest starts the load,
 * InternalWaitLoading is asked until it returns true and fills the instance fields, and
 * InternalTerm gives the instance back and clears them.
 */
using kx.frontend.gui;
using kx.resource;
using Zarvo.Engine;

namespace com.gui;

/// <summary>Loads a template that is no canvas of its own. Subclasses call the three Internal… steps from their own hooks.</summary>
public class ContentBase : Component
{
    protected Instance<Node>? prefab_;
    protected Node? instance_;
    protected Animator? animator_;
    protected StateMachineBase? state_machine_event_;
    protected string prefab_path_ = "";

    public Node? instance => instance_;

    protected virtual bool InternalLoadRequest()
    {
        if (string.IsNullOrEmpty(prefab_path_)) return false;
        prefab_ = Api.LoadRequest<Node>(prefab_path_, ResourceErrorAction.Title, null);
        return prefab_ != null;
    }

    protected virtual bool InternalWaitLoading()
    {
        // A failed load gives the same false as an unfinished one, so the return value alone
        // cannot tell them apart.
        if (prefab_ is not { load_finish: true, load_failed: false }) return false;
        instance_ = prefab_.GetInstance();
        if (instance_.TryGet(out animator_)) instance_.TryGet(out state_machine_event_);
        return true;
    }

    protected virtual void InternalTerm()
    {
        Api.DisposeInstance(prefab_);
        prefab_ = null;
        instance_ = null;
        animator_ = null;
        state_machine_event_ = null;
    }
}
