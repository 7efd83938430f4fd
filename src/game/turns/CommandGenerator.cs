/*
 * Turns the bytes of a batch back into command objects, for example when the Client checks a
 * batch. The type number at the front of a command picks the class, an empty object of it is made,
 * and that object then reads itself from the same bytes. CreateCommands repeats this from one
 * command to the next, since each read leaves the stream where the following command begins.
 */
using kx.core;
using multiplay.matchmake.replication.network.simulation;
using Header = multiplay.matchmake.replication.network.simulation.Command;

namespace com.ingame.command;

/// <summary>Makes turn commands from their bytes. It throws for bytes that are no command.</summary>
public sealed class Generator : IGenerator
{
    /// <summary>An empty command of the class that belongs to the type; null when there is none.</summary>
    public Command? CreateCommand(int command_type) => (Commands)command_type switch
    {
        Commands.EndRule or Commands.StartUserOperation or Commands.CupIn => new StartNextUserCommand(),
        Commands.StartUserShot or Commands.PlayUserShot => new UserShotCommand(),
        Commands.EndUserAim or Commands.EndUserShot or Commands.SleepUserMotion or Commands.OB => new Command(),
        Commands.CompletedUserShot => new CompletedUserShot(),
        Commands.UseComeOn => new UseComeOnCommand(),
        Commands.UserTouchWorld => new UserTouchWorldCommand(),
        Commands.ChangeWind => new ChangeWindCommand(),
        Commands.CameraWork => new CameraWorkCommand(),
        Commands.PlaySelectedItems => new PlaySelectedItemsCommand(),
        Commands.PlayItem => new PlayItemCommand(),
        Commands.PlayContinue => new PlayContinueCommand(),
        Commands.PlayAdvertisementContinue => new PlayAdvertisementContinueCommand(),
        Commands.AimChangeDirection => new AimChangeDirectionCommand(),
        Commands.AimChangeSpinPower => new AimChangeSpinPowerCommand(),
        Commands.AimChangeShotType => new AimChangeShotTypeCommand(),
        Commands.AimSwitchSpinPower => new AimSwitchSpinPowerCommand(),
        Commands.AimSwitchShotPower => new AimSwitchShotPowerCommand(),
        _ => null,
    };

    /// <summary>The command at the start of the bytes.</summary>
    public Command CreateCommand(byte[] binary, int binary_length)
    {
        var reader = new BinaryStream();
        reader.SetBinary(binary);
        return Take(reader);
    }

    /// <summary>
    /// Null bytes give null and a length of zero gives an empty array. One bad command throws, so a
    /// caller never gets part of a list.
    /// </summary>
    public Header[]? CreateCommands(byte[]? binary, int binary_length)
    {
        if (binary == null) return null;
        var reader = new BinaryStream();
        reader.SetBinary(binary);
        List<Header> commands = [];
        while (reader.position < binary_length) commands.Add(Take(reader));
        return [.. commands];
    }

    Command Take(BinaryStream reader)
    {
        var type = reader.TakeInt32();
        var command = CreateCommand(type) ?? throw new InvalidDataException($"Failed to CreateCommand: type = {type}");
        // The type was only peeked at: ReadBinary takes it again as the first field of the header.
        // For a command at position 24, TakeInt32 moves to 28 and this goes back to 24. Without it
        // the type would be lost and each later field read four bytes off.
        reader.Seek(-sizeof(int), BinaryStream.SeekOrigins.Current);
        return command.ReadBinary(reader) ? command : throw new InvalidDataException($"failed to read command binary: type = {type}");
    }
}
