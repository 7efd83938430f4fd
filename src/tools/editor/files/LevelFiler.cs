using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>The panel that saves and loads the course, on the device and in the cloud, and says how each attempt went.</summary>
public sealed class LevelFiler() : EditPanel("filer")
{
    readonly com.file.CloudStrage cloud_ = new();
    TextField input_field_ = null!;
    Node yesno_filter_ = null!;
    Text yesno_text_ = null!, outcome_ = null!;
    Action? yes_callback_;
    bool run_cloud_storage_;
    /// <summary>A level file that is loaded in the next update.</summary>
    byte[]? request_binary_;
    /// <summary>The course as it was opened, or last saved.</summary>
    byte[]? kept_binary_;
    /// <summary>The file from which the course was opened, or to which it was last saved. Saving may replace it.</summary>
    byte[]? own_file_;

    public event Action? RequestOpenViewerEvent, CloseEvent, CompletedLoadLevelFileEvent;

    public override bool In()
    {
        outcome_?.Content = "";
        return base.In();
    }

    /// <param name="filename">A key of the level folder.</param>
    public bool NotifyRequestLoadLevel(string filename)
    {
        if (!IsInitialized()) return false;
        if (LevelFolder.Read(filename) is not { } binary)
        {
            Tell(EditorText.NoFile);
            return false;
        }
        // The folder stays in the name, or saving would write over another file of the same name.
        request_binary_ = binary;
        input_field_.Content = Path.ChangeExtension(filename, null);
        return true;
    }

    /// <summary>The same, but asks first when that would lose unsaved work.</summary>
    public void RequestOpenLevel(string filename)
    {
        if (HasUnsavedWork()) Ask(EditorText.AskDropChanges.ToText(), () => NotifyRequestLoadLevel(filename));
        else NotifyRequestLoadLevel(filename);
    }

    /// <summary>Whether the course has changed since it was opened or saved. Pieces that are being placed count too.</summary>
    public bool HasUnsavedWork() =>
        kept_binary_ != null && !(workspace.IsEmpty() && CreateBinary(out var binary) && binary.AsSpan().SequenceEqual(kept_binary_));

    /// <summary>The course as a level file. This drops the selection, whose tint would be saved with the lands.</summary>
    public bool CreateBinary([NotNullWhen(true)] out byte[]? binary)
    {
        binary = null;
        return IsInitialized() && course.SetSelect(false) && course.Update() && course.CreateDocument(out var document)
            && Get<renderer.level.WayRender>(COMs.RendererLevelWay).ExportBinary(out document!.mesh.way_mesh)
            && new level.file.Exporter().DocumentToBinary(document, out binary);
    }

    /// <summary>Replaces the course. A file that cannot be read or built leaves the old one.</summary>
    public bool LoadBinary(byte[] binary)
    {
        if (!IsInitialized() || !new level.file.Importer().ImportWithBinary(binary, out var document)) return false;
        var before = course.GetPieces();
        if (!course.Clear() || !course.Update() || !course.CreateLevelWithDocument(document))
        {
            course.Restore(before);
            return false;
        }
        workspace.RemoveAll();
        CompletedLoadLevelFileEvent?.Invoke();
        CreateBinary(out var loaded);
        Keep(loaded, binary);
        return true;
    }

    /// <summary>Answers an open question with no, or else closes the panel.</summary>
    public override bool HandleBackKey(out bool handled)
    {
        if (!yesno_filter_.Active) return base.HandleBackKey(out handled);
        Answer(null);
        return handled = true;
    }

    protected override bool SetupPhase() => base.SetupPhase() && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => LoadRequested());

    protected override bool Connect() =>
        GetWidget("InputField", out input_field_) && TakeName() && GetWidget("outcome", out outcome_)
        && GetWidget("yesno_filter", out yesno_filter_) && GetWidget("yesno_filter/popup/text", out yesno_text_)
        && OnClick("yesno_filter/popup/yes", () => Answer(yes_callback_)) && OnClick("yesno_filter/popup/no", () => Answer(null))
        && OnClose(() => CloseEvent?.Invoke()) && OnClick("viewer", () => RequestOpenViewerEvent?.Invoke())
        && OnClick("save_local", () => WithName(key => Ask(QuestionBeforeSaving(), () => Save(key))))
        && OnClick("load_local", () => WithName(key => Ask(QuestionBeforeLoading(EditorText.AskLoad), () => NotifyRequestLoadLevel(key))))
        && OnClick("save_cloud", () => WithName(key => Ask(EditorText.AskUpload.ToText(), () => Upload(key))))
        && OnClick("load_cloud", () => WithName(key => Ask(QuestionBeforeLoading(EditorText.AskDownload), () => Download(key))))
        && OnClick("update_replay", () => Ask(EditorText.AskExample.ToText(), KeepExample));

    /// <summary>Takes over the file with which the editor was started, and its name. A new course has neither.</summary>
    bool TakeName()
    {
        ref var level = ref gameplay_parameter.level;
        own_file_ = level.file_binary;
        if (own_file_ != null) input_field_.Content = level.placement.stage_text ?? "";
        return true;
    }

    string QuestionBeforeLoading(EditorText usual) => (HasUnsavedWork() ? EditorText.AskDropChanges : usual).ToText();

    /// <summary>Names the course that would be replaced, if the typed name is that of another one.</summary>
    string QuestionBeforeSaving()
    {
        var name = input_field_.Content;
        var there = LevelFolder.KeyOf(name) is { } key ? LevelFolder.Read(key) ?? Assets.ReadNow(LevelFolder.kName + name) : null;
        return there == null || there.AsSpan().SequenceEqual(own_file_) ? EditorText.AskSave.ToText() : EditorText.AskReplace.ToText(name);
    }

    void Ask(string question, Action yes)
    {
        yesno_filter_.Active = true;
        yesno_text_.Content = question;
        yes_callback_ = yes;
    }

    void Answer(Action? action)
    {
        yesno_filter_.Active = false;
        yes_callback_ = null;
        action?.Invoke();
    }

    void Tell(EditorText outcome) => outcome_.Content = outcome.ToText();

    void WithName(Action<string> action)
    {
        if (LevelFolder.KeyOf(input_field_.Content) is { } key) action(key);
        else Tell(EditorText.BadName);
    }

    void Save(string key)
    {
        var is_saved = CreateBinary(out var binary) && LevelFolder.Write(key, binary);
        if (is_saved) Keep(binary, binary!);
        Tell(is_saved ? EditorText.Saved : EditorText.NotSaved);
    }

    /// <summary>From now on the course has this file and the typed name.</summary>
    void Keep(byte[]? course, byte[] file)
    {
        kept_binary_ = course;
        own_file_ = file;
        gameplay_parameter.level.placement.stage_text = input_field_.Content;
    }

    void Upload(string key)
    {
        if (CreateBinary(out var binary))
            AskCloud(() => cloud_.WriteAsync(LevelFolder.kName + key, binary, success =>
            {
                run_cloud_storage_ = false;
                if (success) kept_binary_ = binary;
                Tell(success ? EditorText.Uploaded : EditorText.NotSaved);
            }));
        else Tell(EditorText.NotSaved);
    }

    void Download(string key) => AskCloud(() => cloud_.ReadAsync(LevelFolder.kName + key, binary =>
    {
        run_cloud_storage_ = false;
        if (binary is { Length: > 0 }) request_binary_ = binary;
        else Tell(EditorText.NoFile);
    }));

    /// <summary>Makes a request to the cloud, unless one is running.</summary>
    void AskCloud(Func<bool> request)
    {
        if (run_cloud_storage_) return;
        run_cloud_storage_ = true;
        if (request()) return;
        run_cloud_storage_ = false;
        Tell(EditorText.NoCloud);
    }

    void KeepExample()
    {
        Get<tessarunvald.game.BackupReplay>(COMs.GameBackupReplay).GetBackupReplayBinary(out var replay);
        Tell(replay is { Length: > 0 } && course.SetExampleReplay(replay) ? EditorText.ExampleKept : EditorText.NoExample);
    }

    void LoadRequested()
    {
        if (kept_binary_ == null && !course.IsEmpty()) CreateBinary(out kept_binary_);
        if (request_binary_ is not { } binary) return;
        request_binary_ = null;
        Tell(LoadBinary(binary) ? EditorText.Loaded : EditorText.NotLoaded);
    }
}
