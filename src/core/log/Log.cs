/*
 * Filters messages by two static masks, one for levels and one for channels, which the whole
 * program shares. The written levels go through Write, which asks Passes and then hands the text
 * to the engine's log. The levels from Warning down call Passes alone, for the exception it throws
 * when the halt mask holds their level. Their text travels in Unwritten, which skips the work of
 * composing it while no such halt is set.
 */
using System.Runtime.CompilerServices;

namespace kx;

/// <summary>
/// Reports by level and channel. Fatal, Critical, Error and LogFile lines are written; the levels below only serve to stop
/// the program where they are logged, when the halt mask says so.
/// </summary>
public static class Log
{
    [Flags]
    public enum Levels
    {
        Unknown = 0,
        Fatal = 1,
        Critical = 2,
        Error = 4,
        /// <summary>
        /// The value is 2 | 4 = 6, so these lines pass while either Critical or Error is active,
        /// and a halt on Error alone stops at them too. Deactivating LogFile switches off both of
        /// the others.
        /// </summary>
        LogFile = Critical | Error,
        Warning = 8,
        Notice = 16,
        Info = 32,
        Debug = 64,
        All = 255,
    }

    public const uint kResourceChannel = 0x1;
    public const uint kPlatformChannel = 0x2;
    public const uint kPhysicsChannel = 0x4;
    public const uint kMultiplayChannel = 0x8;
    public const uint kLowLevelRendererChannel = 0x10;
    public const uint kHIDChannel = 0x20;
    public const uint kGameplayChannel = 0x40;
    public const uint kFrontEndChannel = 0x80;
    public const uint kCoreChannel = 0x100;
    public const uint kKernelChannel = 0x200;
    public const uint kStartChannel = 0x400;
    public const uint kInternChannel = 0x800;
    public const uint kExternChannel = 0x1000;
    public const uint kAllChannel = 0xFFFFFFFF;

    /// <summary>
    /// Warning and the levels below it are missing at the start. To halt at one of them, its bit
    /// must be set here as well as in the halt mask, because Passes tests this mask first.
    /// </summary>
    static Levels mask_level_ = Levels.Fatal | Levels.Critical | Levels.Error;
    static Levels use_halt_level_;
    static uint mask_channel_ = kAllChannel;

    /// <summary>
    /// Bits are only added. To narrow a mask, remove bits with the Deactive methods; activating
    /// Error does not switch Fatal off.
    /// </summary>
    public static void ActiveMaskLevel(Levels mask_level) => mask_level_ |= mask_level;
    public static void DeactiveMaskLevel(Levels mask_level) => mask_level_ &= ~mask_level;
    public static void ActiveUseHaltLevel(Levels mask_level) => use_halt_level_ |= mask_level;
    public static void DeactiveUseHaltLevel(Levels mask_level) => use_halt_level_ &= ~mask_level;
    public static void ActiveMaskChannel(uint mask_channel) => mask_channel_ |= mask_channel;
    public static void DeactiveMaskChannel(uint mask_channel) => mask_channel_ &= ~mask_channel;

    public static void Fatal(uint channel, string message) => Write(Levels.Fatal, channel, message);
    /// <summary>
    /// With all channel bits set, the line passes as long as one bit is left in the channel mask.
    /// </summary>
    public static void Fatal(string message) => Fatal(kAllChannel, message);
    public static void Critical(uint channel, string message) => Write(Levels.Critical, channel, message);
    public static void Critical(string message) => Critical(kAllChannel, message);
    public static void Error(uint channel, string message) => Write(Levels.Error, channel, message);
    public static void Error(string message) => Error(kAllChannel, message);
    public static void LogFile(uint channel, string message) => Write(Levels.LogFile, channel, message);
    public static void LogFile(string message) => LogFile(kAllChannel, message);

    /// <summary>
    /// The result of Passes is dropped, since only its exception matters here. The text is taken
    /// before the masks are tested.
    /// </summary>
    public static void Warning(uint channel, Unwritten message) => Passes(Levels.Warning, channel, message.Text);
    public static void Notice(uint channel, Unwritten message) => Passes(Levels.Notice, channel, message.Text);
    public static void Info(uint channel, Unwritten message) => Passes(Levels.Info, channel, message.Text);
    public static void Debug(uint channel, Unwritten message) => Passes(Levels.Debug, channel, message.Text);

    // Without a channel these do not even halt the program.
    public static void Warning(Unwritten message) { }
    public static void Notice(Unwritten message) { }
    public static void Info(Unwritten message) { }
    public static void Debug(Unwritten message) { }

    public static void NotInitialized(uint channel) => Error(channel, "NOT INITIALIZED");
    public static void NotInitialized(uint channel, string message) => Error(channel, "NOT INITIALIZED: " + message);
    public static void InvalidVariable(uint channel) => Error(channel, "INVALID VARIABLE");
    public static void InvalidVariable(uint channel, string message) => Error(channel, "INVALID VARIABLE: " + message);
    public static void OutOfRange(uint channel) => Error(channel, "OUT OF RANGE");
    public static void OutOfRange(uint channel, string message) => Error(channel, "OUT OF RANGE: " + message);
    public static void DoAlready(uint channel) => Error(channel, "DO ALREADY");
    public static void DoAlready(uint channel, string message) => Error(channel, "DO ALREADY: " + message);
    public static void OutOfResource(uint channel) => Error(channel, "OUT OF RESOURCE");
    public static void OutOfResource(uint channel, string message) => Error(channel, "OUT OF RESOURCE: " + message);

    static void Write(Levels level, uint channel, string message)
    {
        // A halt throws inside Passes, before the engine's log gets the line, so the message is
        // then found only in the exception.
        if (!Passes(level, channel, message)) return;
        // The comparison must be exact. A test for shared bits would also send Critical and Error
        // lines to Info.
        if (level == Levels.LogFile) Zarvo.Engine.Log.Info(message);
        else Zarvo.Engine.Log.Error(message);
    }

    static bool Passes(Levels level, uint channel, string? message)
    {
        // One common bit is enough for each mask: channel 0x300 passes a mask of 0x100. A line
        // filtered out here cannot halt the program either.
        if ((mask_level_ & level) == 0 || (mask_channel_ & channel) == 0) return false;
        if ((use_halt_level_ & level) != 0) throw new Exception($"{message} : {Environment.StackTrace}");
        return true;
    }

    /// <summary>The text of a line that is never written. It is only composed while the halt mask stops at one of the unwritten levels.</summary>
    [InterpolatedStringHandler]
    public ref struct Unwritten
    {
        /// <summary>
        /// Must not be readonly: the appends would then work on a copy and their text would be
        /// lost.
        /// </summary>
        DefaultInterpolatedStringHandler text;
        string? plain;

        /// <summary>
        /// The compiler calls this for an interpolated string. When isNeeded comes back false, it
        /// skips the appends, and the expressions in the braces are not evaluated, so they must not
        /// have needed side effects.
        /// </summary>
        public Unwritten(int literalLength, int formattedCount, out bool isNeeded)
        {
            // Compares numbers, not bits. Fatal, Critical and Error together make 7, below Warning
            // with 8, so a bit from Warning upwards is needed. A halt on Info alone (32) also
            // composes the texts of Warning.
            isNeeded = use_halt_level_ >= Levels.Warning;
            if (isNeeded) text = new(literalLength, formattedCount);
        }

        /// <summary>
        /// Takes strings that exist already; they are kept as they are, and the handler stays
        /// unused.
        /// </summary>
        public static implicit operator Unwritten(string? message) => new() { plain = message };

        public void AppendLiteral(string value) => text.AppendLiteral(value);
        public void AppendFormatted<T>(T value) => text.AppendFormatted(value);
        public void AppendFormatted<T>(T value, string? format) => text.AppendFormatted(value, format);

        /// <summary>
        /// ToStringAndClear empties the handler and gives its buffer back, so an interpolated text
        /// can be read only once.
        /// </summary>
        internal string Text => plain ?? text.ToStringAndClear();
    }
}
