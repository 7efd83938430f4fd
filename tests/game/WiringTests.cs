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
    const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Assembly game = typeof(Stream).Assembly;

    static readonly ILookup<string, string> rows = (
        from line in new StreamReader(typeof(WiringTests).Assembly.GetManifestResourceStream("wiring.txt")!).ReadToEnd().Split('\n')
        where line is not ("" or ['#', ..])
        from row in line.Split(": ")[1].Split(", ")
        select (Stream: line.Split(':')[0], row)).ToLookup(entry => entry.Stream, entry => entry.row);

    public static TheoryData<string> Streams => [.. rows.Select(stream => stream.Key)];

    [Theory, MemberData(nameof(Streams))]
    public void Each_event_gives_exactly_its_command(string name)
    {
        using var log = new LogLines();
        var stream = (Stream)Activator.CreateInstance(game.GetType("com.tessarunvald.command.stream." + name, throwOnError: true)!)!;
        var kind = stream.GetType().BaseType!.GenericTypeArguments[0];
        var source =
            Activator.CreateInstance(game.GetTypes().First(type => type == kind && !type.IsAbstract || kind.IsAbstract && type.BaseType == kind))!;
        List<Command> pushed = [];
        stream.Setup(new Set(), pushed.Add);
        Assert.True((bool)typeof(Stream).GetMethod("SetupCommandStream", Any)!.Invoke(stream, [source])!);

        foreach (var words in rows[name].Select(row => row.Replace("[", "").Replace("]", "").Split(' ')))
        {
            var raise = Handlers(source, words[0]);
            object?[] arguments = [.. raise.Method.GetParameters().Select((parameter, i) => Sample(parameter.ParameterType, i + 1))];
            pushed.Clear();
            raise.DynamicInvoke(arguments);

            var command = Assert.Single(pushed);
            var fields = command.GetType().GetConstructors()[0].GetParameters()
                .Select(field => command.GetType().GetProperty(field.Name!)!.GetValue(command));
            var expected = words.Length == 2
                ? arguments.Select(Print) : words[2..].Select(word => word[0] == '=' ? word[1..] : Print(arguments[int.Parse(word) - 1]));
            Assert.Equal($"{words[0]} {words[1]}: {string.Join(' ', expected)}",
                $"{words[0]} {(int)command.id}: {string.Join(' ', fields.Select(Print))}");
        }
    }

    [Theory]
    [InlineData("StartGame", "190 148 174")]
    [InlineData("StartATurn", "186 192 76 80 14")]
    [InlineData("StartAiming", "191 175 277 279 275 278 280 272 127 167 104 44 301 17")]
    [InlineData("StartSimulate", "113 193 89 155 109 100 111 97 180 146 79 59 121 178 151 168")]
    [InlineData("SimulationBall",
        "103 119 110 117 266 112 90 60 61 124 142 125 118 89 64 65 115 106 84 83 82 67 81 69 68 70 66 63 86 62 75 94 325 326 52 53")]
    [InlineData("SimulationCup", "139 123 163 162 310 311 215 208 164")]
    [InlineData("SimulationWind", "187 132")]
    [InlineData("SimulationPlayer", "131 130 133 122")]
    [InlineData("SimulationLevel", "265 128")]
    [InlineData("GameItem", "303 304 126 302 305 310 311 319 175")]
    [InlineData("GameCheat", "313 314 312 322 321 323 320 317 318 315 316")]
    [InlineData("GamePlayContinue", "78")]
    [InlineData("GameContinue", "177 157 161 160")]
    [InlineData("GameOver", "188 169 171 147")]
    [InlineData("OB", "182 170 149 91")]
    [InlineData("Retry", "37 39 55 184 165 49 32 3 4 51 172 327")]
    [InlineData("SaveGame", "185")]
    [InlineData("CompletedGame", "145")]
    [InlineData("GameScore", "229")]
    [InlineData("GamePlayer", "150 35 195 196")]
    [InlineData("ModeSelector", "24 173")]
    [InlineData("GameReplay", "328 329 331 330")]
    [InlineData("UIGameHUD00", "275 277 276 274 273 283 213 210 214 204 220 202 218 206 207 217 215 282 189 102 101 74 119 179 176 168 151 154 153 36"
        + " 284 269 268 285 286 270 271 211 212")]
    [InlineData("RenderBall", "298 300 93 114 87 72 143 95 99 85 105 116")]
    [InlineData("RenderTarget", "137 134 136 141 138 135 140 194 152 156")]
    [InlineData("RenderObstacle", "129")]
    [InlineData("GameAbility", "93 71")]
    [InlineData("GameCamera", "144 228 224 225 222 227 226 223 91 92 183 332 54")]
    [InlineData("Tutorial", "197 198 199 200 201")]
    [InlineData("SlidePad", "205 221 203 219")]
    [InlineData("Level", "107 108")]
    [InlineData("LevelAddBumper", "236 247 244 252 257")]
    [InlineData("LevelAddConveyor", "237 248 245 253 258")]
    [InlineData("LevelAddWay", "246 254 261")]
    [InlineData("LevelAddObstacle", "238 249 242 255 262 259 263")]
    [InlineData("LevelAddTarget", "239 250 243 256 260 264")]
    [InlineData("LevelUpdateLandCollision", "267")]
    public void Each_observer_takes_exactly_its_commands(string name, string ids)
    {
        Subject bus = new();
        bus.Initialize();
        bus.Process(0);
        var observer = (Observer)Activator.CreateInstance(game.GetType("com.tessarunvald.observer." + name, throwOnError: true)!)!;
        observer.Setup(new Set(), bus);
        typeof(Observer).GetMethod("SetupObserverCommands", Any)!.Invoke(observer, null);

        var takers = (ICollection[])typeof(Subject).GetField("on_commands_", Any)!.GetValue(bus)!;
        Assert.Equal(ids.Split(' ').Select(int.Parse).Order(), takers.SelectMany((callbacks, id) => Enumerable.Repeat(id, callbacks.Count)));
    }

    /// <summary>The handlers of an event or delegate field of a component, whichever class declares it.</summary>
    static Delegate Handlers(object source, string name)
    {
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

    static string Print(object? value) => value switch
    {
        Enum member => member.ToString("D"),
        kx.core.math.Vector3 vector => $"{vector.x}",
        kx.core.math.Quat turn => $"{turn.x}",
        Array array => $"{array.Length}",
        _ => $"{value}",
    };
}
