using Zarvo.Engine;

namespace Zarvo.Content;

public static partial class Kit
{
    /// <summary>A character with its shadow. The piece is as large as the character's body, with the feet on its lower edge.</summary>
    /// <param name="turn">How far it looks to the right, in degrees.</param>
    /// <param name="hopDelay">Makes it hop on the spot, this many seconds after those with a delay of 0.</param>
    public static RectNode Character(int modelId, float diameter, float turn = 0, float? hopDelay = null)
    {
        var side = diameter * Portrait.Side;
        var picture = TextureSlot("", side, side).With(new Portrait { ModelId = modelId, Turn = turn });
        picture.Pivot = new(0.5f, 0);
        if (hopDelay is { } delay) picture.With(new Hopping { Delay = delay, Height = 0.05f });
        var shadow = Shapes.Draw("""<ellipse cx="50" cy="13" rx="50" ry="13" fill="#22304A" fill-opacity="0.2"/>""", 100, 26);
        return Area("", diameter, diameter).WithChildren(
            Picture("", shadow, diameter * 0.95f, diameter * 0.25f).AtBottom(-diameter * 0.08f), picture.AtBottom(-diameter * Portrait.Ground));
    }
}
