/*
 * Shows a row per language from MLanguageData and lets the player pick one before confirming.
 * InitializeView copies the rows and remembers the one in use, NotifyCompletedLoadContent
 * highlights it, and a tap on another row moves the highlight and the pending id. Confirming
 * closes the popup when nothing changed; otherwise it switches the language and opens a message,
 * whose callback saves and restarts.
 */
using com.gui;
using database.table;
using kx.gameplay.language;
using view.popup.language;
using view.popup.option;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.popup.language;

/// <summary>Lists the languages. Confirming another one restarts the game, since texts on screen are not written again.</summary>
public sealed class List() : ViewContent<PopupLanguageListView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_select_language";
    const string uiAnimInName = "ui_in", uiAnimOutName = "ui_out";

    /// <summary>
    /// Stays at the language in use when the popup was made, so that confirming can tell a real
    /// change from a tap away and back.
    /// </summary>
    readonly int _currentLanguageId = AppText.GetLanguage();
    int _newLanguageId = AppText.GetLanguage();
    PopupOptionCellView? _currentCell;

    public static void Open() => PopupOpener.Cute<List>(TypeTitle.e_LangBtn, PopupOpener.Ok, null);

    /// <summary>
    /// If no row matched the language in use, _currentCell is null and nothing is highlighted.
    /// </summary>
    public override void NotifyCompletedLoadContent() => _currentCell?.FocusAnim!.Trigger(uiAnimInName);

    public override void NotifyClickPositiveButton()
    {
        if (_newLanguageId == _currentLanguageId)
        {
            kernel.Popup.RequestPlayOut();
            return;
        }
        AppText.SetLanguage(_newLanguageId);
        PopupMessage.Open(TypeTitle.e_LangBtn, TypeProfile.e_ProfileSettingsLanguageUpdate, SaveAndRestart);
    }

    protected override void InitializeView(PopupLanguageListView view)
    {
        foreach (var language in MLanguageData.GetMLanguageData().GetDNAInfoDict().Values)
        {
            var cell = view.CellTemplate.Node.Copy(view.CellRoot).Get<PopupOptionCellView>();
            cell.Node.Active = true;
            cell.CellApplicationText.SetTextId(e_Language, language.languageId);
            cell.CellButton.Clicked += () => OnClickCell(cell, language.languageId);
            if (language.languageId == _currentLanguageId) _currentCell = cell;
        }
    }

    void OnClickCell(PopupOptionCellView cell, int languageId)
    {
        kernel.SceneManager.ResetButtonControl();
        if (languageId == _newLanguageId) return;
        _currentCell?.FocusAnim!.Trigger(uiAnimOutName);
        _currentCell = cell;
        _newLanguageId = languageId;
        cell.FocusAnim!.Trigger(uiAnimInName);
    }

    void SaveAndRestart()
    {
        kernel.Popup.RequestPlayOut();
        var store = apinetwork.ActiveSession.System.systemSettings;
        // Loads the stored settings first and replaces only languageId, so the other values
        // survive the save.
        var settings = store.Load();
        settings.languageId = _newLanguageId;
        store.Save(settings);
        kernel.Global.entrypoint?.RequestRestart();
    }
}
