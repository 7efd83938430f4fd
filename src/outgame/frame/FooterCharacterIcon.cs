using com.gui;
using Zarvo.Engine;

namespace com.outgame.basic;

/// <summary>The picture on a footer's character button: a spinner while it is made, and a stand-in when it cannot be.</summary>
sealed class FooterCharacterIcon
{
    const float kIndicatorScale = 0.5f;

    readonly Indicator _indicator = new();
    readonly TextureImage _picture;
    readonly Node _standIn;

    public FooterCharacterIcon(TextureImage picture, Node standIn)
    {
        _picture = picture;
        _standIn = standIn;
        _indicator.SetParent(picture.Rect);
        _indicator.SetScale(kIndicatorScale);
    }

    public bool IsWaiting => _indicator.start;

    public void Wait()
    {
        _indicator.Start();
        _picture.Texture = null;
        _picture.Enabled = false;
        _standIn.Active = false;
    }

    /// <summary>Null shows the stand-in.</summary>
    public void Show(Texture? texture)
    {
        _indicator.Stop();
        _picture.Texture = texture;
        _picture.Colour = Colour.White;
        _picture.Enabled = texture != null;
        _standIn.Active = texture == null;
    }

    public void Process() => _indicator.UpdateCOM();

    public void Term()
    {
        _indicator.Shutdown();
        _picture.Texture = null;
    }
}
