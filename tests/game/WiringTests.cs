/*
 * Holds the wiring between components, commands and observers against two tables embedded in the
 * test assembly, `streams.txt` and `observers.txt`. Each name in a table becomes one test case,
 * and its class is found and created by reflection. For a stream, the test raises the source's
 * events with recognizable arguments and compares the pushed command with the row. For an
 * observer, it lets the class subscribe to a fresh `Subject` and compares the subscriptions with
 * the listed commands. New or changed wiring therefore needs its row in the table.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using com.tessarunvald;
using com.tessarunvald.command;
using Stream = com.tessarunvald.command.Stream;

namespace Zarvo.Tests.game;

/// <summary>Checks which event leads to which command, and which observers handle it.</summary>
public class WiringTests
{
    /// <summary>
    /// `DeclaredOnly` hides inherited members, so `Handlers` has to walk up the base classes
    /// itself.
    /// </summary>
    const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Assembly game = typeof(Stream).Assembly;

    /// <summary>
    /// Rows have the form `name: rest`; empty lines and those starting with # are skipped. A name
    /// may have several rows, which the lookup groups. Lines are split at the line feed alone.
    /// </summary>
    static readonly ILookup<string, string> streams = Read("streams.txt"), observers = Read("observers.txt");

    public static TheoryData<string> Streams => [.. streams.Select(stream => stream.Key)];
    public static TheoryData<string> Observers => [.. observers.Select(observer => observer.Key)];

    [Theory, MemberData(nameof(Streams))]
    public void Each_event_gives_exactly_its_command(string name)
    {
        using var log = new LogLines();
        var stream = (Stream)Activator.CreateInstance(game.GetType("com.tessarunvald.command.stream." + name, throwOnError: true)!)!;
        // The generic argument of the stream's base class is the component type that it listens
        // to.
        var kind = stream.GetType().BaseType!.GenericTypeArguments[0];
        // An abstract component type cannot be created, so the first class directly derived from
        // it stands in.
        var source =
            Activator.CreateInstance(game.GetTypes().First(type => type == kind && !type.IsAbstract || kind.IsAbstract && type.BaseType == kind))!;
        List<Command> pushed = [];
        stream.Setup(new Set(), pushed.Add);
        Assert.True((bool)typeof(Stream).GetMethod("SetupCommandStream", Any)!.Invoke(stream, [source])!);

        // A row reads: event, command, then the command's fields. A number picks the event's
        // argument counted from 1, and `=` starts a literal value. For example, `2 =0` expects the
        // second argument and then 0. With no fields given, all the arguments are expected in
        // their order.
        foreach (var words in streams[name].Select(row => row.Replace("[", "").Replace("]", "").Split(' ')))
        {
            var raise = Handlers(source, words[0]);
            // The place becomes the value: a third argument is 3 as an int, (3, 0, 0) as a vector
            // and three elements long as an array. Swapped arguments of such types are thus
            // noticed.
            object?[] arguments = [.. raise.Method.GetParameters().Select((parameter, i) => Sample(parameter.ParameterType, i + 1))];
            // Cleared before each event, so that `Assert.Single` counts only what this event
            // pushed.
            pushed.Clear();
            raise.DynamicInvoke(arguments);

            var command = Assert.Single(pushed);
            // Relies on each constructor parameter having a property of exactly the same name;
            // otherwise the lookup gives null and the test throws.
            var fields = command.GetType().GetConstructors()[0].GetParameters()
                .Select(field => command.GetType().GetProperty(field.Name!)!.GetValue(command));
            var expected = words.Length == 2
                ? arguments.Select(Print) : words[2..].Select(word => word[0] == '=' ? word[1..] : Print(arguments[int.Parse(word) - 1]));
            Assert.Equal($"{words[0]} {words[1]}: {string.Join(' ', expected)}",
                $"{words[0]} {command.id}: {string.Join(' ', fields.Select(Print))}");
        }
    }

    [Theory, MemberData(nameof(Observers))]
    public void Each_observer_takes_exactly_its_commands(string name)
    {
        Subject bus = new();
        bus.Initialize();
        bus.Process(0);
        var observer = (Observer)Activator.CreateInstance(game.GetType("com.tessarunvald.observer." + name, throwOnError: true)!)!;
        observer.Setup(new Set(), bus);
        typeof(Observer).GetMethod("SetupObserverCommands", Any)!.Invoke(observer, null);

        // The array index is the command's id, and each entry holds the callbacks for it.
        var takers = (ICollection[])typeof(Subject).GetField("on_commands_", Any)!.GetValue(bus)!;
        // A command's name is repeated once per callback, so a double subscription fails too.
        // Sorting makes the order of subscription irrelevant.
        Assert.Equal(observers[name].SelectMany(line => line.Split(' ')).Order(),
            takers.SelectMany((callbacks, id) => Enumerable.Repeat($"{(IDs)id}", callbacks.Count)).Order());
    }

    /// <summary>The lines of a table, by the name before the colon.</summary>
    static ILookup<string, string> Read(string table) => (
        from line in new StreamReader(typeof(WiringTests).Assembly.GetManifestResourceStream(table)!).ReadToEnd().Split('\n')
        where line is not ("" or ['#', ..])
        select line.Split(": ")).ToLookup(parts => parts[0], parts => parts[1]);

    /// <summary>The handlers of an event or delegate field of a component, whichever class declares it.</summary>
    static Delegate Handlers(object source, string name)
    {
        // A field-like event keeps its handlers in a field of its own name, an auto-property in a
        // backing field. Null fields are passed over.
        for (var type = source.GetType(); type != null; type = type.BaseType)
            if ((type.GetField(name, Any) ?? type.GetField($"<{name}>k__BackingField", Any))?.GetValue(source) is Delegate handlers) return handlers;
        throw new InvalidOperationException($"Nothing listens to {name}");
    }

    /// <summary>A value that differs from those of other arguments of the same type.</summary>
    static object? Sample(Type type, int place) =>
        type == typeof(bool) ? place % 2 == 1
        : type == typeof(kx.core.math.Vector3) ? new kx.core.math.Vector3(place, 0, 0)
        : type == typeof(kx.core.math.Quat) ? new kx.core.math.Quat { x = place }
        : type.IsEnum ? Enum.ToObject(type, place)
        : type.IsPrimitive || type == typeof(string) ? Convert.ChangeType(place, type)
        : type.IsArray ? Array.CreateInstanceFromArrayType(type, place)
        : RuntimeHelpers.GetUninitializedObject(type);

    /// <summary>
    /// Reduces a value to the place number that `Sample` put into it: an enum to its number, a
    /// vector or quaternion to `x`, an array to its length.
    /// </summary>
    static string Print(object? value) => value switch
    {
        Enum member => member.ToString("D"),
        kx.core.math.Vector3 vector => $"{vector.x}",
        kx.core.math.Quat turn => $"{turn.x}",
        Array array => $"{array.Length}",
        _ => $"{value}",
    };
}
