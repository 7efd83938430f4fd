/*
 * Loads a hint model in two initialize phases and shows or hides it on request. The load phase
 * idles until InitializeRender has given a filename, then waits for the template; the setup phase
 * makes the instance and looks up its animator and camera node. Play and Stop may come earlier:
 * their wish stays in request_play_ until the setup phase carries it out.
 */
using kx.resource;
using Zarvo.Engine;

namespace com.hint;

/// <summary>An animated model that explains one gimmick, with a node from which it is to be seen.</summary>
public class Render : kx.gameplay.com.Component
{
    const string kPlayTrigger = "play";

    string filename_ = "";
    int layer_;
    Instance<Node>? template_;
    Node? model_, camera_node_;
    Animator? animator_;
    bool request_play_;

    /// <summary>Names the model and its render layer. The start waits for this call.</summary>
    public bool InitializeRender(string? filename, int layer)
    {
        if (string.IsNullOrEmpty(filename)) return false;
        filename_ = filename;
        layer_ = layer;
        return true;
    }

    /// <summary>Plays now, or as soon as the model has loaded.</summary>
    public bool Play()
    {
        // Remembered because, before the model exists, the two calls below do nothing.
        request_play_ = true;
        model_?.Active = true;
        animator_?.Trigger(kPlayTrigger);
        return true;
    }

    public void Stop()
    {
        request_play_ = false;
        model_?.Active = false;
    }

    public bool GetCameraNode([NotNullWhen(true)] out Node? camera_node) => (camera_node = camera_node_) != null;

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, LoadPhase) && AddPhase(PhaseCategories.Initialize, SetupModelPhase);

    protected override void Finish()
    {
        Api.DisposeInstance(template_);
        filename_ = "";
        template_ = null;
        model_ = null;
        camera_node_ = null;
        animator_ = null;
        request_play_ = false;
    }

    bool LoadPhase(float time_step, out bool completed)
    {
        // Repeated runs of this phase share one request through ??=. Without a filename template_
        // stays null, which counts as neither finished nor failed, so the wait goes on.
        if (filename_ != "") template_ ??= Api.LoadRequest<Node>(filename_, ResourceErrorAction.Title, null);
        completed = template_ is { load_finish: true };
        return template_ is not { load_failed: true };
    }

    bool SetupModelPhase(float time_step, out bool completed)
    {
        model_ = template_!.GetInstance();
        kx.lowlevelrender.Layer.SetLayer(model_, layer_);
        camera_node_ = Array.Find([.. model_.All<Node>()], node => node.Name == "camera");
        // Comes after the assignments above, since Play and Stop act on model_ and animator_. If
        // either part is missing, neither is called and the phase returns false.
        if (!model_.TryGet(out animator_)) kx.Log.Fatal(dna.LogChannel.kCOM, "not found animator");
        else if (camera_node_ == null) kx.Log.Error(dna.LogChannel.kCOM, "not found camera node");
        else if (request_play_) Play();
        else Stop();
        return completed = animator_ != null && camera_node_ != null;
    }
}
