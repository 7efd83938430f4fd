/*
 * Binds one scoreboard row's widgets to the data of a stage. The constructor sets the fixed labels
 * and the replay button, SetCellData may then be called again for other stages, and Shutdown takes
 * the button's handler off. The character's picture arrives later and is shown only if the row
 * still wants it.
 */
using com.character;
using com.gui;
using com.outgame.ranking;
using dna.outgame;
using kx.frontend.gui;
using Zarvo.Engine;

namespace com.outgame.scoreboard;

/// <summary>The labels that all rows of a scoreboard share.</summary>
public readonly record struct ScoreboardCellTextSet(string Stage, string ShotCountSuffix, string TechnicalPointSuffix);

/// <summary>Shows one stage of a scoreboard and reports its replay button.</summary>
public sealed class CellView
{
    readonly OutGamePopupScoreboardCellView _ui;
    readonly ThumbnailRender _chara_thumb;
    /// <summary>
    /// Until SetCellData this is the default value, whose missing replay path makes Replay.Enable
    /// false.
    /// </summary>
    ScoreboardCellInfo _cell_info;

    public CellView(OutGamePopupScoreboardCellView ui, ScoreboardCellTextSet texts, ThumbnailRender chara_thumb)
    {
        _ui = ui;
        _chara_thumb = chara_thumb;
        (ui.TextStage.Content, ui.TextShotCountSuffix.Content, ui.TextTechnicalPointSuffix.Content) = texts;
        GuiUtility.AddButtonClickEvent(ui.ButtonReplay, OnPressedReplay);
    }

    public Action<ScoreboardCellInfo>? OnRequestOpenPopupReplay { get; set; }

    public void SetCellData(ScoreboardCellInfo cell_info)
    {
        _cell_info = cell_info;
        _ui.TextStageNumber.Content = $"{cell_info.OrderNo}";
        _ui.TextShotCount.Content = ScoreText.Of(cell_info.Result.ShotCount);
        _ui.TextTechnicalPoint.Content = ScoreText.Of(cell_info.Result.TechnicalPoint);
        _ui.ButtonReplay.Interactable = cell_info.Replay.Enable;
        // The lambda reads the field and not the parameter, so it names the character of whichever
        // stage is shown on arrival.
        ShowCharacter(_chara_thumb, cell_info.UseCharaId, _ui.RawImageUserIcon, () => _cell_info.UseCharaId);
    }

    public void SetActive(bool active) => _ui.Node.Active = active;
    public void Shutdown() => GuiUtility.RemoveButtonClickEvent(_ui.ButtonReplay);

    /// <summary>Empties an icon and fills it when the character's thumbnail arrives.</summary>
    /// <param name="wantedCharaId">Asked on arrival, since the icon may stand for another character by then.</param>
    internal static void ShowCharacter(ThumbnailRender thumbnails, int charaId, TextureImage icon, Func<int?> wantedCharaId)
    {
        icon.Show(null);
        thumbnails.RequestCreatingThumbnail(charaId, (success, texture) =>
        {
            // The icon may be gone when the thumbnail comes, so Exists is asked first. A null from
            // wantedCharaId equals no id and drops the picture.
            if (!success) UiLog.Error("サムネイルがロードできませんでした。");
            else if (icon.Exists() && wantedCharaId() == charaId) icon.Show(texture);
        });
    }

    void OnPressedReplay()
    {
        // A press that opens nothing resets the button control itself, since no popup follows it.
        if (_cell_info.Replay.Enable && OnRequestOpenPopupReplay is { } open) open(_cell_info);
        else kernel.SceneManager.ResetButtonControl();
    }
}
