using System.Runtime.InteropServices;

namespace Zarvo.Engine;

/// <summary>Knows whether somebody reads what the program prints, or whether a double click started it.</summary>
static partial class Terminal
{
    const int LowestStream = -12, HighestStream = -10;

    /// <summary>Whether a double click on Windows or macOS started the program.</summary>
    // Windows opens a console for it, in which it is alone. On macOS it is a child of the first process.
    public static bool IsMissing { get; } = OperatingSystem.IsWindows() ? GetConsoleProcessList(new uint[2], 2) == 1
        : OperatingSystem.IsMacOS() && getppid() == 1;

    /// <summary>Closes the console that a double click has opened; otherwise the program would end with it.</summary>
    public static void Close()
    {
        if (!OperatingSystem.IsWindows() || !IsMissing) return;
        FreeConsole();
        // Files may get the numbers of the closed streams.
        for (var stream = LowestStream; stream <= HighestStream; stream++) SetStdHandle(stream, 0);
    }

    [LibraryImport("kernel32")]
    private static partial uint GetConsoleProcessList(uint[] ids, uint count);
    [LibraryImport("kernel32")]
    private static partial int FreeConsole();
    [LibraryImport("kernel32")]
    private static partial int SetStdHandle(int stream, nint handle);
    [LibraryImport("libc")]
    private static partial int getppid();
}
