using com.gui;
using languagestring;
using Zarvo.Engine;

namespace com.popup;

/// <summary>A content of the small popup that finds its widgets by their names. One that lacks a widget or a label never becomes ready.</summary>
public abstract class NamedContent(string prefabName) : ContentBasic
{
    readonly List<Button> buttons_ = [];
    bool is_complete_;

    /// <summary>Finds and wires the widgets.</summary>
    protected abstract void Setup();

    /// <summary>The widget on the node of that name. A missing one is replaced by one that is never shown, and fails the set-up.</summary>
    protected T Find<T>(string name) where T : Behaviour, new()
    {
        if (instance_!.TryFindAny<T>(name, out var widget)) return widget;
        is_complete_ = false;
        return new RectNode(name, 0, 0).Add(new T());
    }

    /// <summary>Writes the labels of a category into the texts of these names.</summary>
    protected void SetLabels(Category category, params string[] names) =>
        is_complete_ &= languagestring.Manager.SetLanguageString(category, Array.ConvertAll(names, Find<Text>));

    protected Button Wire(string name, Action onClick)
    {
        var button = Find<Button>(name);
        button.RemoveListeners();
        button.Clicked += onClick;
        if (!buttons_.Contains(button)) buttons_.Add(button);
        return button;
    }

    protected override bool BeforeLoad()
    {
        prefab_path_ = prefabName;
        return true;
    }

    protected sealed override bool InternalSetup()
    {
        is_complete_ = true;
        Setup();
        return is_complete_;
    }

    protected override void Process() => InternalProcess();

    protected override void Term()
    {
        foreach (var button in buttons_) button.RemoveListeners();
        buttons_.Clear();
        InternalTerm();
    }
}
