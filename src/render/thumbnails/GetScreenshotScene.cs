/*
 * Loads a fixed card sequence and puts a given thumbnail on it. InitializeCharacterThumbnail must
 * supply the texture first. AfterLoadScenePhase then lets AttachThumbnail set it, and fails when
 * it is missing.
 */
using Zarvo.Engine;

namespace com.character;

/// <summary>The card that announces a new character, with its thumbnail on it.</summary>
public sealed class GetScreenshotScene : thumbnail.RenderScene
{
    const string kThumbnailNodeName = "pic_rotate";

    Texture? _thumbnailTexture;

    public bool InitializeCharacterThumbnail(Texture? texture)
    {
        if (!InitializeComponent()) return Refuse("failed to init");
        _thumbnailTexture = texture;
        return texture != null;
    }

    protected override string GetSceneFilename() => "ui/share/skin_get";

    protected override bool AfterLoadScenePhase(float timeStep, out bool completed) =>
        completed = player != null && _thumbnailTexture != null && (AttachThumbnail() || Refuse("failed to attach character thumbnail"));

    bool AttachThumbnail()
    {
        // Only the first sequence is searched, and it needs at least one node.
        if (player!.asms is not [{ nodes.Count: > 0 } sequence, ..]) return Refuse("asm not initialized");
        foreach (var node in sequence.nodes)
        {
            // A node of the right name but without a TextureImage is passed over, and the search
            // goes on.
            if (node.Name != kThumbnailNodeName || !node.TryGet<TextureImage>(out var image)) continue;
            image.Texture = _thumbnailTexture;
            image.Colour = Colour.White;
            return true;
        }
        return Refuse("character thumbnail node not found");
    }
}
