/*
 * Holds an engine text from Initialize until Term and replaces its content in between.
 */
using Engine = Zarvo.Engine;

namespace com.hud.component;

/// <summary>A text whose content can be replaced.</summary>
public class Text() : Component(ComponentType.Text)
{
    Engine.Text? text_;

    public bool Initialize(Engine.Text? text)
    {
        if (text_ != null) return false;
        // A null text leaves the wrapper empty, so Initialize may be tried again.
        text_ = text;
        return text != null;
    }

    public bool SetContent(string content)
    {
        text_?.Content = content;
        return text_ != null;
    }

    public override void Term() => text_ = null;
}
