/*
 * Pins the binary layout of commands, relay messages and logs by exact sizes, a few exact bytes
 * and round trips. `Bytes` writes commands one after another into a buffer of exactly their
 * declared length; the command and log tests build on it, and so do the turn manager tests.
 * Reading goes through `Generator` for commands, `Message.CreateMessage` for messages and
 * `Logger.ImportBinary` for logs. A change to a number here means that the stored format has
 * changed.
 */
using com.ingame.command;
using kx.core;
using kx.core.math;
using multiplay.matchmake.replication.network.message;
using multiplay.matchmake.replication.network.message.fix;
using multiplay.turnmanager.fix.turnbased;
using Batch = multiplay.matchmake.replication.network.message.fix.SimulationMessage;

namespace Zarvo.Tests.game;

/// <summary>The binary format of commands, relay messages and logs. Stored files and other clients depend on it.</summary>
public class TurnWireTests
{
    /// <summary>
    /// 0.1, -2.7 and 0.001 have no exact binary form, so a loss of precision between the posted and
    /// the read value would show.
    /// </summary>
    static readonly Vector3 Odd = new(0.1, -2.7, 1e-3);

    public static byte[] Bytes(params Command[] commands)
    {
        var writer = new BinaryStream();
        writer.SetBinary(new byte[commands.Sum(command => command.GetBinaryLength())]);
        foreach (var command in commands) command.WriteBinary(writer);
        // The position has to stop at the very end: a command that writes less than
        // `GetBinaryLength` says would leave a gap before the next one.
        Assert.Equal(writer.binary!.Length, writer.position);
        return writer.binary;
    }

    [Fact]
    public void Every_command_comes_back_from_its_bytes_with_the_very_values_that_its_poster_applies()
    {
        (Command command, int length)[] cases =
        [
            (new Command(Commands.EndUserShot), 24), (new UseComeOnCommand(), 24), (new StartNextUserCommand(Commands.CupIn, 1L << 40), 32),
            (new UserShotCommand(Odd, Odd, 0.3f, -2, 3, 7), 58), (new CompletedUserShot(true), 25), (new UserTouchWorldCommand(Odd), 37),
            (new ChangeWindCommand(90, 2, 1.5f), 32), (new CameraWorkCommand(Odd, -Odd), 48), (new PlaySelectedItemsCommand(2, [5, 9]), 44),
            (new PlayItemCommand(4), 28), (new PlayContinueCommand(4), 28), (new PlayAdvertisementContinueCommand(1), 28),
            (new AimChangeDirectionCommand(Odd, 0.5f), 40), (new AimChangeSpinPowerCommand(-1, 6), 26), (new AimChangeShotTypeCommand(2), 28),
            (new AimSwitchSpinPowerCommand(true), 25), (new AimSwitchShotPowerCommand(true), 25),
        ];
        // A command without fields of its own takes 24 bytes. A user shot adds two vectors of 12
        // bytes, a float of 4, two single bytes and an int of 4: 24 + 24 + 4 + 2 + 4 = 58.
        foreach (var (command, length) in cases)
        {
            command.turn = 9;
            command.clientid = 7;
            command.userid = 100;
            Assert.Equal(length, Bytes(command).Length);
        }

        // There is no separator between commands, so each one has to be read to its exact end for
        // the next to be recognized.
        var run = Bytes([.. cases.Select(one => one.command)]);
        Assert.All(new Generator().CreateCommands(run, run.Length)!, (read, i) =>
        {
            Assert.IsType(cases[i].command.GetType(), read);
            // Compares without tolerance. The posted command must therefore already hold the value
            // rounded to what the wire can carry, or poster and receiver would simulate different
            // shots.
            foreach (var property in read.GetType().GetProperties()) Assert.Equal(property.GetValue(cases[i].command), property.GetValue(read));
        });
        // Bytes 52 and 53 follow the header, both vectors and the float. They hold -2 as a signed
        // byte, 0xFE, and 3.
        Assert.Equal([0xFE, 0x03], Bytes(cases[3].command)[52..54]);
        Assert.True(Vector3.FuzzyEqual(Vector3.right, new ChangeWindCommand(90, 2, 1).direction, 1e-6));
    }

    [Fact]
    public void Bytes_that_no_game_posts_are_no_commands()
    {
        var too_many_items = Bytes(new PlaySelectedItemsCommand(3, [0, 1, 2]));
        // Byte 24 is the first one after the common part. It is raised from 3 to 4 while the rest
        // stays as written.
        too_many_items[24] = 4;
        byte[][] cases =
        [
            Bytes(new UserAbilityOperationCommand(true)), Bytes(new PlayItemCommand(1))[..^1], too_many_items,
            Bytes(new UserShotCommand(new(double.NaN), Odd, 1, 0, 0, 1)),
        ];
        // Bad bytes have to raise an exception; a null or a partial list would not pass.
        Assert.All(cases, bytes => Assert.ThrowsAny<Exception>(() => new Generator().CreateCommands(bytes, bytes.Length)));
    }

    [Fact]
    public void Messages_have_their_sizes_and_are_read_back_to_back()
    {
        (Message message, int length)[] cases =
        [
            (new Ready(), 8), (new GameSetup { order = [2, 1] }, 28), (new EndCommandBatch { clientid = 1, turn = 120, turn_length = 200 }, 24),
            (new UserAssignment { name = "Mayo", clientid = 2, userid = 3, rank = 4, rating = -5, nationalflag = 44, temporary4 = 6 }, 64),
            (new RoomInformation { name = "r", playercnt = 2, seed = 9, clientidlist = [1, 2], userstate = [0, 0x80] }, 52),
            (new StartATurn { clientid = 7, turn = 3, skip = true }, 21), (new Batch { turn = 1, end_turn = 60, command_binary = [1, 2] }, 38),
            (new StartARejoin { start_turn = 1 }, 12), (new StartRejoinSimulation { start_turn = 1, end_turn = 2 }, 16),
            (new RejoinSimulationMessage { end_turn = 5, binary = [1, 2, 3], binary_message_length = 2 }, 23), (new Takeover { last_turn = 8 }, 12),
        ];
        var reader = new BinaryStream();
        // All the messages share one buffer and one reader, so a message that reads too much or
        // too little spoils the one after it.
        reader.SetBinary([.. cases.SelectMany(one => one.message.ToBinary())]);
        foreach (var (message, length) in cases)
        {
            Assert.Equal(length, message.ToBinary().Length);
            Assert.Equivalent(message, Message.CreateMessage(reader), strict: true);
        }
        // After the first 8 bytes come the client id 7 in eight bytes, the turn 3 in four and
        // `skip` in one, with the lowest byte first: 8 + 8 + 4 + 1 = 21.
        Assert.Equal("DEC0ADDE" + "19000000" + "0700000000000000" + "03000000" + "01", Convert.ToHexString(cases[5].message.ToBinary()));
    }

    [Fact]
    public void A_log_stores_its_batches_and_nothing_else()
    {
        Logger log = new(), read = new();
        Assert.True(log.Init() && read.Init());
        Assert.True(log.CreateBinary(out var empty));
        Assert.Equal(18, empty.Length);

        // This message is not a batch, so it must leave no trace in the stored size.
        log.AddMessage(new EndCommandBatch());
        log.AddMessage(new Batch { turn = 1, end_turn = 60 });
        log.AddMessage(new Batch { turn = 61, end_turn = 70, command_binary = Bytes(new UserShotCommand(Odd, Odd, 1, 0, 0, 1)) });
        Assert.True(log.CreateBinary(out var binary));
        // An empty log takes 18 bytes. The batches take 36 and 36 + 58 = 94, and the remaining 12
        // bytes are what the log adds for storing the two.
        Assert.Equal(160, binary.Length);
        Assert.True(read.ImportBinary(binary));
        Assert.Equal(log.batches.Select(batch => batch.ToBinary()), read.batches.Select(batch => batch.ToBinary()));
    }
}
