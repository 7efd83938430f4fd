using view.common;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace Zarvo.Content;

public static partial class Kit
{
    /// <summary>A button that shows a player's character in "RawImageUserIcon" and flag in "CountryIcon".</summary>
    public static RectNode PlayerButton(string name, float size) => Pill(name, size, size, Palette.Edge).AsButton().WithChildren(
        Pill("", size - 6, size - 6, "#DDF1FD"), TextureSlot("RawImageUserIcon", size + 4, size + 4).Shifted(down: -2),
        Plate("", 41, 32, 6, Colour.White).WithShadow(2).AtBottomRight(-4, -4)
            .WithChildren(Picture("CountryIcon", null, 35, 26).With(new NationalFlagView())));

    /// <summary>A number followed by its unit, which is called "NAMESuffix". They are centred together.</summary>
    public static RectNode Figure(string name, float size, Words unit)
    {
        var number = Label(name, "", Heavy(size), 60);
        return Area("").With(new Sentence { Alignment = 0.5f }).WithChildren(
            number, Unit($"{name}Suffix", unit, number, Heavy(22).Muted, 60).Shifted(down: (size - 22) / 3));
    }

    /// <summary>The word behind a number.</summary>
    public static RectNode Unit(string name, Words unit, RectNode number, TextStyle style, float width)
    {
        var label = Label(name, unit, style, width);
        return unit == TypeCommon.e_Common_Shot_Count ? label.With(new ShotWord { Number = number.Get<Text>() }) : label;
    }
}
