using kx.gameplay.language;
using static kx.gameplay.language.MessageDefine.TypeLanguage;

namespace state;

/// <summary>The player's own settings on this device: volumes, language, notifications.</summary>
public class SystemSettings
{
    readonly rna.localdata.UserSettings _systemSettings = new();

    public dna.localdata.SystemSettings Load() => _systemSettings.LoadData();

    public void Save(dna.localdata.SystemSettings settings)
    {
        _systemSettings.SaveData(settings);
        kernel.DataMining.Mark(com.datamining.MarkType.ChangeLanguage, settings.languageId);
    }

    /// <summary>Applies the saved settings. At the first start the language is that of the device.</summary>
    public void Init()
    {
        var settings = Load();
        kernel.Global.soundmanager?.BGM.ChangeMasterVolume(settings.bgmVolume);
        // Jingles share the volume of effects.
        kernel.Global.soundmanager?.SE.ChangeMasterVolume(settings.seVolume);
        if (settings.languageId == 0)
        {
            settings.languageId = (int)(Zarvo.Engine.Platform.Language == "ja" ? e_LanguageJapanese : e_LanguageEnglish);
            Save(settings);
        }
        AppText.SetLanguage(settings.languageId);
    }
}
