using Zarvo.Engine;

namespace scene;

/// <summary>The scene of the animation editor, which only the developer menu opens.</summary>
public sealed class ASMEditor : kx.gameplay.scene.Scene
{
    /// <summary>The template whose sequences are played.</summary>
    public const string kSequencesPath = "scene/asmeditor";

    Node? sequences_;

    public cinematic.ASMEditor? editor { get; private set; }

    protected override bool BeforeLoad()
    {
        // A failed step is asked again, and must not make a second editor.
        if (editor != null) return false;
        com.outgame.basic.Utility.TermComponentAll();
        editor = new();
        sequences_ = Assets.LoadNow<Template>(kSequencesPath).Create();
        return editor.Setup(camera, sequences_);
    }

    protected override void Process() => editor?.Process();

    protected override void Term()
    {
        editor?.Shutdown();
        sequences_?.Destroy();
        editor = null;
        sequences_ = null;
        base.Term();
    }
}
