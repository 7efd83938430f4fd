/*
 * Draws a character's thumbnail and puts it on an image that the caller provides. Setup prepares
 * the renderer and waits until it is ready; then SetView takes the image and SetCharacterId orders
 * a picture, which OnFinished puts on that image. _state allows one order at a time: None before
 * setup ends and after Term, Waiting when free, Creating until the answer.
 */
using com.gui;
using Zarvo.Engine;

namespace com.outgame.charaselect;

/// <summary>Shows the thumbnail of the character with whom the player plays.</summary>
public sealed class SelectingCharacterRender : Component
{
    readonly character.ThumbnailRender _thumbnailRender = new();
    TextureImage? _image;
    State _state;

    public enum State { None, Waiting, Creating }

    public bool SetView(TextureImage? image)
    {
        if (!IsInitialized() || image == null) return false;
        _image = image;
        return true;
    }

    /// <summary>False while another thumbnail is being made.</summary>
    public bool SetCharacterId(int id)
    {
        // Also false before setup ends and when the renderer refuses. The state then stays as it
        // was, so the caller can ask again.
        if (_state != State.Waiting || !_thumbnailRender.RequestCreatingThumbnail(id, OnFinished)) return false;
        _state = State.Creating;
        return true;
    }

    protected override bool SetupPhase() =>
        _thumbnailRender.InitializeComponent() && (_thumbnailRender.SetKernelThumbnailFactory() || UiLog.Fail("Failed to set factory"))
        && AddPhase(PhaseCategories.Initialize, WaitPhase);

    protected override void Term()
    {
        _image?.Texture = null;
        _thumbnailRender.Shutdown();
        _image = null;
        _state = State.None;
    }

    bool WaitPhase(float time_step, out bool completed)
    {
        _thumbnailRender.UpdateCOM();
        completed = _thumbnailRender.IsInitialized();
        if (completed) _state = State.Waiting;
        return true;
    }

    void OnFinished(bool success, Texture? texture)
    {
        // The screen has been left meanwhile.
        if (_state == State.None) return;
        // Set before the result is checked, so that a failed picture does not block the next
        // order.
        _state = State.Waiting;
        if (!success || texture == null)
        {
            UiLog.Error("Failed to create thumbnail");
        }
        else if (_image == null)
        {
            UiLog.Error("Image not set");
        }
        else
        {
            _image.Texture = texture;
            _image.Colour = Colour.White;
        }
    }
}
