/*
 * Puts one text widget on a rectangle of its own, with a default size, colour and wrapping. The
 * setters go through the base's Set and return false while no rectangle exists; some also refuse
 * bad input before they touch the text.
 */
using Zarvo.Engine;

namespace kx.frontend.gui.dynamic;

/// <summary>A text that is built in code.</summary>
public class TextBase : ComponentBase
{
    public const string TEXT_GAME_OBJECT_NAME = "dynamic_text";
    /// <summary>
    /// The grey is 50 / 255, about 0.196 for each colour channel.
    /// </summary>
    public const float DEFAULT_TEXT_WIDTH = 160, DEFAULT_TEXT_HEIGHT = 30, DEFAULT_TEXT_RGB = 50 / 255f;
    public const int DEFAULT_FONT_SIZE = 14;

    /// <summary>
    /// The values are bits: BoldAndItalic is 1 | 2 = 3, so a test for either flag succeeds.
    /// </summary>
    [Flags]
    public enum FontStyle { Normal = 0, Bold = 1, Italic = 2, BoldAndItalic = 3 }
    public enum HorizontalWrapMode { Wrap, Overflow }

    public override bool Create(Node? parent) => CreateGameObject(parent, TEXT_GAME_OBJECT_NAME, new(DEFAULT_TEXT_WIDTH, DEFAULT_TEXT_HEIGHT),
        new Text
        {
            Size = DEFAULT_FONT_SIZE, Colour = new(DEFAULT_TEXT_RGB, DEFAULT_TEXT_RGB, DEFAULT_TEXT_RGB), Align = TextAlign.TopLeft, Wrap = true,
        });

    public virtual bool SetString(string content) => Set<Text>(text => text.Content = content);
    public virtual bool SetColor(float r, float g, float b, float a) => Set<Text>(text => text.Colour = new(r, g, b, a));
    /// <summary>
    /// A size of 0 or less returns false and leaves the current size.
    /// </summary>
    public virtual bool SetFontSize(int size) => size >= 1 && Set<Text>(text => text.Size = size);
    public virtual bool SetFontAlignment(TextAlign alignment) => Set<Text>(text => text.Align = alignment);
    public virtual bool SetHorizontalOverflow(HorizontalWrapMode mode) => Set<Text>(text => text.Wrap = mode == HorizontalWrapMode.Wrap);
    public virtual bool SetFont(Font? font) => font != null && Set<Text>(text => text.Font = font);
    public virtual bool SetRaycastTarget(bool target) => Set<Text>(text => text.TakesTouches = target);

    public virtual bool SetFontStyle(FontStyle style) =>
        Set<Text>(text =>
        {
            // Both properties are written on each call, so Italic (2) also switches bold off and
            // Normal clears both.
            text.Bold = style.HasFlag(FontStyle.Bold);
            text.Italic = style.HasFlag(FontStyle.Italic);
        });
}
