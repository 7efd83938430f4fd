using kx.resource;
using Zarvo.Engine;

namespace com.popup.info;

/// <summary>Loads the banner of a notice. One that is missing just has no picture.</summary>
public sealed class ResourceLoader
{
    public const string PathPrefix = "texture/information/";

    Instance<Sprite>? resourceInstance_;

    public bool InLoading => resourceInstance_ is { load_finish: false };
    public bool HasFinished => resourceInstance_ is { load_finish: true };

    /// <summary>The name comes from the server, so anything but a plain file name loads nothing.</summary>
    public static ResourceLoader LoadRequest(string? fileName) => new()
    {
        resourceInstance_ = IsPlainName(fileName) ? Api.LoadRequest<Sprite>(PathPrefix + fileName, ResourceErrorAction.Nothing, null) : null,
    };

    public static bool IsPlainName(string? name) =>
        name is [not '.', ..] && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-' or '.');

    public Sprite? CreateInstance() => HasFinished ? resourceInstance_!.resource_object?.asset as Sprite : null;

    public void Term()
    {
        Api.DisposeInstance(resourceInstance_);
        resourceInstance_ = null;
    }
}
