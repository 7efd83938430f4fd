/*
 * Lists the entries of a folder, taken either from the disk or from a table of paths. Open stores
 * a snapshot, which GetCurrentEntries hands out until Close drops it, so later changes show only
 * after another Open. PathTable needs Init before Open, and Term before a second Init.
 * LocalStorage lists entries with the folder's path in front, PathTable bare names.
 */
namespace kx.core.directory;

public interface IDirectory
{
    bool Open(string path);
    void Close();
    /// <summary>
    /// False with null when nothing is open; an opened empty folder gives true and an empty array.
    /// </summary>
    bool GetCurrentEntries([NotNullWhen(true)] out string[]? entries);
    bool GetFileAttribute(string filename, out FileAttributes file_attribute);
}

/// <summary>A folder on the disk. The copies and temporary files that saving leaves beside a file are not listed.</summary>
public sealed class LocalStorage : IDirectory
{
    string[]? current_entries_;

    public bool Open(string path)
    {
        Morsk.Assert(path != null, "invalid variables");
        // A missing folder makes this throw before the assignment, so the former entries stay.
        current_entries_ = [.. Directory.GetFileSystemEntries(path).Where(entry => !entry.EndsWith('~'))];
        return true;
    }

    public void Close() => current_entries_ = null;

    public bool GetCurrentEntries([NotNullWhen(true)] out string[]? entries) => (entries = current_entries_) != null;

    public bool GetFileAttribute(string filename, out FileAttributes file_attribute)
    {
        Morsk.Assert(filename != null, "invalid variable");
        file_attribute = File.GetAttributes(filename);
        return true;
    }
}

/// <summary>Folders made up from a list of paths. The empty path is the root.</summary>
public sealed class PathTable : IDirectory
{
    string[]? files_, current_entries_;

    public bool Init(string[] files)
    {
        Morsk.Assert(files != null, "invalid variables");
        Morsk.Assert(files_ == null, "not closed");
        // Keeps the caller's array itself, so changes to its elements show at the next Open.
        files_ = files;
        return true;
    }

    public void Term() => files_ = current_entries_ = null;

    public bool Open(string path)
    {
        Morsk.Assert(path != null, "invalid variables");
        Morsk.Assert(files_ != null, "not initialized");
        // The added slash keeps "a" from matching "ab/x". With "a/b.txt", "a/c/d" and "a/c/e",
        // opening "a" lists "b.txt" and "c", the latter once thanks to Distinct.
        var folder = path == "" ? "" : path + "/";
        current_entries_ =
        [
            .. files_.Where(file => file.StartsWith(folder, StringComparison.Ordinal) && file.Length > folder.Length)
                .Select(file => file[folder.Length..].Split('/')[0]).Distinct(),
        ];
        return true;
    }

    public void Close() => current_entries_ = null;

    public bool GetCurrentEntries([NotNullWhen(true)] out string[]? entries) => (entries = current_entries_) != null;

    /// <summary>A name with an extension counts as a file, any other as a folder.</summary>
    public bool GetFileAttribute(string filename, out FileAttributes file_attribute)
    {
        Morsk.Assert(filename != null, "invalid variable");
        var dot = filename.LastIndexOf('.');
        // The dot must be in the last part with something after it: "a.b/c" and "a." are folders,
        // ".x" is a file.
        var isFile = dot > filename.LastIndexOf('/') && dot < filename.Length - 1;
        file_attribute = isFile ? FileAttributes.Normal : FileAttributes.Directory;
        return true;
    }
}
