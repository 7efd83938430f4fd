/*
 * Keeps the texts in AppText and the saved version of each language in step with the server.
 * VersionCheck and UpdateLanguageFile first set the language, then go through Download, which
 * fetches the list of text types, loads them by DownloadTexts and saves the version reached.
 * ChangeLanguage takes that path just for a language without a saved version. The caller's
 * callback waits in a field until CallBackFinish or CallBackMakeFileFinish takes it.
 */
using kx.gameplay.language;

namespace apinetwork.logic;

/// <summary>Switches the language and keeps its texts at the server's version. Every operation reports once.</summary>
public sealed class LanguageUpdate
{
    const int kAsyncProcessMax = 2;

    /// <summary>
    /// VersionCheck and UpdateLanguageFile have a slot each, so both may wait at once. A second
    /// call of the same kind replaces the waiting callback, so let the first one report before
    /// starting it.
    /// </summary>
    FinishedDelegate? onDone_, onMakeFileFinish_;

    public delegate void FinishedDelegate(bool success);

    static state.LanguageVersion Versions => ActiveSession.System.langageVer;

    /// <summary>Changes the language. The server is asked only for one that this device has never used.</summary>
    public void ChangeLanguage(int languageId, FinishedDelegate onDone)
    {
        if (!Versions.GetData().languageVersionDict.TryGetValue(languageId, out var version))
        {
            VersionCheck(languageId, 0, onDone);
            return;
        }
        if (languageId != AppText.GetLanguage()) SaveLanguage(languageId, version);
        onDone(true);
    }

    /// <param name="version">The version to reach; with 0 the server is asked, whatever version is saved.</param>
    public void VersionCheck(int languageId, int version, FinishedDelegate onDone)
    {
        // Stored first, because CallBackFinish runs within this very call when no update is
        // needed.
        onDone_ = onDone;
        AppText.SetLanguage(languageId);
        if (Versions.IsNeedVersionUpMaster(languageId, version)) Download(languageId, Versions.GetVersion(languageId), version, CallBackFinish);
        else CallBackFinish(true);
    }

    /// <summary>Downloads all texts of a language.</summary>
    public void UpdateLanguageFile(int languageId, FinishedDelegate onDone)
    {
        onMakeFileFinish_ = onDone;
        AppText.SetLanguage(languageId);
        Download(languageId, 0, 0, CallBackMakeFileFinish);
    }

    /// <summary>Makes the language current, and lets the next check download all its texts.</summary>
    public void ResetLanguageVersion(int languageId) => SaveLanguage(languageId, 0);

    /// <summary>
    /// Taking and clearing the callback is one atomic step, so of two calls, even on two threads,
    /// one reports.
    /// </summary>
    public void CallBackFinish(bool success) => Interlocked.Exchange(ref onDone_, null)?.Invoke(success);
    public void CallBackMakeFileFinish(bool success) => Interlocked.Exchange(ref onMakeFileFinish_, null)?.Invoke(success);

    static void SaveLanguage(int languageId, int version)
    {
        AppText.SetLanguage(languageId);
        var data = Versions.GetData();
        data.currentLanguageId = languageId;
        data.languageVersionDict[languageId] = version;
        Versions.SetData(data);
    }

    static void Download(int languageId, int savedVersion, int wantedVersion, Action<bool> onDone) =>
        new APILanguageVersionUpList().Send(new() { userLanguageVersion = savedVersion }, list =>
            DownloadQueue.Run(list.updateTextTypeList, kAsyncProcessMax, DownloadTexts, success =>
            {
                // After a failure the old version stays saved, although types that did arrive are
                // already in AppText.
                if (success)
                {
                    var data = Versions.GetData();
                    // If the server names 12 and 10 was wanted, 12 is saved; if it names 0, 10 is.
                    data.languageVersionDict[languageId] = list.common!.latestLanguageVersion is > 0 and var latest ? latest : wantedVersion;
                    Versions.SetData(data);
                }
                onDone(success);
            }), _ => onDone(false));

    /// <summary>
    /// The request names no language: the texts are filed under the language and type in the
    /// answer.
    /// </summary>
    static void DownloadTexts(int textType, Action<bool> report) => new APILanguageDownload().Send(new() { textType = textType }, response =>
    {
        // An answer without a list leaves the texts alone and still counts as success.
        if (response.textDataList is { } list)
        {
            // Null entries are skipped, and of two with the same id the later wins.
            var texts = new Dictionary<int, string>();
            foreach (var entry in list.OfType<TextDataInfo>()) texts[entry.textId] = entry.text;
            AppText.SetMessageDict(response.languageId, (MessageDefine.TypeDefine)response.textType, texts);
        }
        report(true);
    }, _ => report(false));
}
