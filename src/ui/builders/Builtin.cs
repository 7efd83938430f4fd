using kx.resource;
using Zarvo.Engine;

namespace kx.frontend.gui.dynamic;

/// <summary>The three plain sprites of widgets that are built in code.</summary>
public static class Builtin
{
    public const string BUILTIN_PATH_BACKGROUND = "Material/Builtin/Background", BUILTIN_PATH_UISPRITE = "Material/Builtin/UISprite";
    public const string BUILTIN_PATH_KNOB = "Material/Builtin/Knob";

    public enum Type { Background, UISprite, Knob, Max }

    static readonly string[] paths = [BUILTIN_PATH_BACKGROUND, BUILTIN_PATH_UISPRITE, BUILTIN_PATH_KNOB];

    /// <summary>Calls back when the sprite has loaded, and never when it cannot be had.</summary>
    public static void GetBuiltinSprite(Type type, Action<Sprite>? callback)
    {
        if (callback == null || paths.ElementAtOrDefault((int)type) is not { } path) return;
        Instance<Material>? material = null;
        material = Api.LoadRequest<Material>(path, ResourceErrorAction.Title, () =>
        {
            var texture = (material!.resource_object?.asset as Material)?.Texture;
            Api.DisposeInstance(material);
            if (texture != null) callback(new(texture, new(0, 0, 32, 32)) { Border = new(10, 10, 10, 10) });
        });
    }
}
