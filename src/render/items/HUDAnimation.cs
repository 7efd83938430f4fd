/*
 * Loads one ASM sequence, creates it and plays it through a player. The derived class must set
 * asm_manager_ and supply the path before loading starts; BeforeLoad then requests the resource,
 * WaitLoading waits for it and AfterLoad creates the sequence.
 */
using kx.resource;
using resource;
using Sequence = kx.frontend.asm.ASM;

namespace com.item;

/// <summary>One item sequence that the HUD shows. Its owner drives the loading with <c>UpdateCOM</c>.</summary>
public abstract class HUDAnimation : Component
{
    Resource<Sequence>? resource_;
    protected asm.Manager? asm_manager_;
    protected Sequence? animation_;
    protected asm.Player? player_;

    protected abstract string? path { get; }

    protected override bool BeforeLoad()
    {
        // A missing manager gives false without a log entry, unlike a missing path.
        if (asm_manager_ == null) return false;
        if (string.IsNullOrEmpty(path)) return Error("path is not defined");
        resource_ = new();
        return resource_.LoadRequest(path, ResourceErrorAction.Title) || Error("failed to add resource");
    }

    protected override bool WaitLoading() => !resource_!.IsLoading();

    /// <summary>
    /// A sequence that exists already is kept, so a repeated call creates no second one.
    /// </summary>
    protected override bool AfterLoad() => animation_ != null || asm_manager_!.CreateASM(resource_, out animation_) || Error("failed to load");

    protected override void Term()
    {
        // The player goes before the sequence it plays, and the manager is let go last because
        // both steps call it.
        DisposePlayer();
        if (animation_ != null) asm_manager_!.DestroyASM(animation_);
        resource_?.Term();
        animation_ = null;
        resource_ = null;
        asm_manager_ = null;
    }

    [MemberNotNullWhen(true, nameof(player_))]
    protected bool RequestPlayer() => asm_manager_!.RequestPlayASM([animation_!], null, out player_, "play") || Error("failed to get player");

    protected void DisposePlayer()
    {
        if (player_ != null) asm_manager_!.RequestStopASM(player_.id);
        player_ = null;
    }

    /// <summary>Logs an error and answers false.</summary>
    protected static bool Error(string message)
    {
        kx.Log.Error(dna.LogChannel.kCOM, message);
        return false;
    }
}
