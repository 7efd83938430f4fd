using RenderModel = kx.lowlevelrender.Model;
using SceneNode = Zarvo.Engine.Node;

namespace asm.node;

/// <summary>A thing of the game on which sequences act. The node does not own it.</summary>
public abstract class Node
{
    static readonly Dictionary<string, (string Key, string Value)[]> entries_ = [];

    public virtual SceneNode? GetTransform() => null;
    public virtual bool Play(string? parameter) => true;

    /// <summary>The pairs of a text such as "motion=jump:visible=on". Each text is split only once.</summary>
    private protected static (string Key, string Value)[] EntriesOf(string parameter)
    {
        if (entries_.TryGetValue(parameter, out var entries)) return entries;
        return entries_[parameter] =
            [.. parameter.Split(':').Select(entry => entry.Split('=')).Where(parts => parts.Length == 2).Select(parts => (parts[0], parts[1]))];
    }
}

/// <summary>A character, which a sequence gives motions and shows or hides.</summary>
public sealed class Character : Node
{
    public delegate void SettingVisibleCharacterDelegate(int character_index, bool visible);

    public SettingVisibleCharacterDelegate? SettingVisibleCharacterEvent { get; set; }
    public com.character.Render? character { get; private set; }

    public bool Init(com.character.Render? render)
    {
        if (render == null) return Defines.Refuse("invalid variables");
        if (character != null) return Defines.Refuse("do already initialized");
        character = render;
        return true;
    }

    public void Shutdown()
    {
        SettingVisibleCharacterEvent = null;
        character = null;
    }

    public override SceneNode? GetTransform() => character?.model?.model;

    /// <param name="parameter">"motion=NAME", "visible=on" and "visible=off", joined by ":".</param>
    public override bool Play(string? parameter)
    {
        if (character is not { } render) return Defines.Refuse("do not initialized");
        if (string.IsNullOrEmpty(parameter)) return Defines.Refuse("invalid variables");
        var applied = false;
        foreach (var (key, value) in EntriesOf(parameter))
        {
            if (key == "motion") render.motion?.PlayMotion(value);
            else if (key == "visible" && value is "on" or "off")
            {
                render.SetVisible(value == "on");
                SettingVisibleCharacterEvent?.Invoke(render.character_index, value == "on");
            }
            else continue;
            applied = true;
        }
        if (applied) return true;
        Defines.Refuse("this parameter is deprecated: " + parameter);
        render.motion?.PlayMotion(parameter);
        return true;
    }
}

/// <summary>A model whose animator takes the whole parameter as a trigger.</summary>
public class Model : Node
{
    public RenderModel? model { get; private set; }

    public bool Init(RenderModel? model)
    {
        if (model == null) return false;
        if (this.model != null) return Defines.Refuse("do already initialized");
        this.model = model;
        return true;
    }

    public string? GetName() => model?.model?.Name;

    public override SceneNode? GetTransform() => model?.model;

    public override bool Play(string? parameter)
    {
        if (parameter != null) model?.animator?.Trigger(parameter);
        return model != null;
    }
}

/// <summary>The obstacle that a sequence is about.</summary>
public sealed class Obstacle : Model;

/// <summary>The target that a sequence is about. It takes the same parameters as a character.</summary>
public sealed class Target : Model
{
    public override bool Play(string? parameter)
    {
        if (model == null) return false;
        if (string.IsNullOrEmpty(parameter)) return Defines.Refuse("invalid variables");
        foreach (var (key, value) in EntriesOf(parameter))
        {
            if (key == "motion") base.Play(value);
            else if (key == "visible" && value is "on" or "off") model.SetVisible(value == "on");
        }
        return true;
    }
}

/// <summary>The place where the ball touched something.</summary>
public sealed class ContactPoint : Node
{
    SceneNode? contact_point_;

    public bool Init(SceneNode? contact_point)
    {
        if (contact_point == null) return false;
        if (contact_point_ != null) return Defines.Refuse("do already initialized");
        contact_point_ = contact_point;
        return true;
    }

    public override SceneNode? GetTransform() => contact_point_;
}
