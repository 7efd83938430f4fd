using System.Text;

namespace Zarvo.Engine;

/// <summary>Turns files with one extension into assets of one kind.</summary>
/// <param name="Read">Returns null for a broken file; a stand-in then takes its place.</param>
/// <param name="IsPure">Whether reading touches nothing but the data, and so may run beside the main thread.</param>
sealed record AssetReader(string Extension, Type Kind, Func<byte[], Asset?> Read, bool IsPure = false)
{
    public static readonly AssetReader Plain = new("", typeof(Bytes), data => new Bytes(data), IsPure: true);

    static readonly AssetReader[] all =
    [
        new(".png", typeof(Texture), data => Texture.FromPng(data)),
        new(".jpg", typeof(Texture), data => Texture.FromPng(data)),
        new(".png", typeof(Sprite), data => Texture.FromPng(data) is { } texture ? new Sprite(texture) : null),
        new(".svg", typeof(Sprite), data => Sprite.FromSvg(data)),
        new(".svg", typeof(Texture), data => Sprite.FromSvg(data)?.Texture),
        new(".glb", typeof(Template), ModelReader.ReadTemplate),
        new(".glb", typeof(AnimatorController), ModelReader.ReadController),
        new(".glsl", typeof(Shader), data => new Shader(Encoding.UTF8.GetString(data))),
        new(".ogg", typeof(AudioClip), AudioClip.FromOgg),
        new(".ttf", typeof(Font), data => new Font(data, Font.Default)),
        new(".otf", typeof(Font), data => new Font(data, Font.Default)),
    ];

    static readonly Dictionary<(string, Type), AssetReader> byKind = all.ToDictionary(reader => (reader.Extension, reader.Kind));

    public static AssetReader? Find(string extension, Type kind) => byKind.GetValueOrDefault((extension, kind));
}
