using kx.lowlevelrender;
using Zarvo.Engine;

namespace kx.frontend.asm;

/// <summary>A named node. Playing it only tells the listeners, who pass the parameter on to what the node stands for.</summary>
public sealed class SourceNode : Source
{
    Node? node_;

    public bool Create(Node? node)
    {
        if (node_ != null) return false;
        node_ = node;
        return node != null;
    }

    public override Node? GetRoot() => node_;
    public override string? GetName() => node_.Exists() ? node_.Name : null;
    public override bool Play(string? parameter) => node_.Exists();
    public override bool Stop() => node_.Exists();
    public override bool Resume() => node_.Exists();
    public override bool Pause() => node_.Exists();
    public override void Term() => node_ = null;
}

/// <summary>A particle effect of a sequence.</summary>
public sealed class SourceEffect : Source
{
    Effect? effect_;

    /// <summary>Throws for a node without particles.</summary>
    public bool Create(Node? node)
    {
        if (node == null || effect_ != null) return false;
        effect_ = new();
        return effect_.Create(node);
    }

    public override string? GetName() => effect_?.root?.Name;
    public override bool Play(string? parameter) => Do(static effect => effect.Play());
    public override bool Stop() => Do(static effect => effect.Stop());
    public override bool Resume() => Do(static effect => effect.Resume());
    public override bool Pause() => Do(static effect => effect.Pause());

    public override void Term()
    {
        effect_?.Release();
        effect_ = null;
    }

    bool Do(Action<Effect> action)
    {
        if (effect_ != null) action(effect_);
        return effect_ != null;
    }
}

/// <summary>An animated model of a sequence, which is switched off until it is played.</summary>
public sealed class SourceModel : Source
{
    Model? model_;

    public bool Create(Node? node)
    {
        if (node == null || model_ != null) return false;
        model_ = new();
        if (!model_.CreateModel(node, gpu.Layers.kLayerNameDefault)) Term();
        return model_ != null;
    }

    public override string? GetName() => model_?.model?.Name;

    /// <param name="parameter">The trigger of the model's animator.</param>
    public override bool Play(string? parameter)
    {
        if (model_?.model is not { } root) return false;
        root.Active = true;
        if (parameter != null) model_.animator?.Trigger(parameter);
        return true;
    }

    public override bool Stop()
    {
        model_?.model?.Active = false;
        return model_ != null;
    }

    public override void Term()
    {
        model_?.ReleaseModel();
        model_ = null;
    }
}

/// <summary>A canvas of a sequence, which needs to be told its camera.</summary>
public sealed class SourceCanvas : Source
{
    Canvas? canvas_;

    public bool Create(Canvas? canvas)
    {
        if (canvas_ != null) return false;
        if (canvas == null) Log.Error(Log.kFrontEndChannel, "invalid variables");
        return (canvas_ = canvas) != null;
    }

    /// <summary>Null leaves the canvas as it is.</summary>
    public bool SetCamera(Camera? camera)
    {
        if (canvas_ == null) Log.Error(Log.kFrontEndChannel, "not initialized");
        else if (camera != null) canvas_.Camera = camera;
        return canvas_ != null;
    }

    public override string GetName() => canvas_?.Node.Name ?? "";
    public override bool Play(string? parameter) => canvas_ != null;
    public override bool Stop() => canvas_ != null;
    public override bool Resume() => false;
    public override bool Pause() => false;
    public override void Term() => canvas_ = null;
}
