using com.file;

namespace Zarvo.Tests;

/// <summary>Builds files in the format in which the game stores levels, tables and records.</summary>
static class Container
{
    public static byte[] Of(string format, Action<BinaryExporter> add, short version = 0)
    {
        var file = new BinaryExporter();
        file.Init();
        file.SetHeader(format, version);
        add(file);
        file.CreateBinary(out var binary);
        return binary;
    }
}
