using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The three trophies of an area: the one that is not earned yet, the one for clearing it, and the one for all its stars.</summary>
static class Trophies
{
    [Template("texture/trophy/area_01")]
    public static Sprite Open() => Art.Drawing("trophy_empty");

    [Template("texture/trophy/area_02")]
    public static Sprite Cleared() => Art.Drawing("trophy_silver");

    [Template("texture/trophy/area_03")]
    public static Sprite Complete() => Art.Drawing("trophy_gold");
}
