using com.ingame.command;
using multiplay.turnmanager.fix.turnbased;

namespace com.ingame.replay;

/// <summary>Lists the commands of a log, for the marks and descriptions of the replay controls.</summary>
public sealed class CommandConverter : Component
{
    List<Command>? commands_;

    /// <summary>Reads the commands of a log; false when that was done already.</summary>
    public bool Initialize(Generator? generator, Logger? logger)
    {
        if (generator == null || logger == null || commands_ != null) return false;
        commands_ = [.. logger.batches.SelectMany(batch => generator.CreateCommands(batch.command_binary, batch.command_binary_length)!)
            .Cast<Command>()];
        return true;
    }

    public bool IsCompletedInitialization() => commands_ != null;

    /// <summary>The commands of one class, in the order of the log.</summary>
    public bool GetCommand<T>([NotNullWhen(true)] out List<T>? commands) where T : Command => (commands = commands_?.OfType<T>().ToList()) != null;

    protected override void Term() => commands_ = null;
}
