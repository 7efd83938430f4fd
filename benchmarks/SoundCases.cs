/*
 * Starts the whole game without a window and hands a single step of it to Measure.Garbage, once
 * with a sound effect and once with a playing sequence. Time.Rate steps run first, so that the
 * work of starting up stays out of the figure.
 */
using kx.frontend.asm;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

static class SoundCases
{
    public static IEnumerable<Case> All =>
    [
        new("sound", "starting an effect, garbage", 1000, "bytes", StartingAnEffect),
        new("sequences", "a step of a sequence with motion, effect and event, garbage", 0, "bytes", RunningSequence),
    ];

    static double StartingAnEffect()
    {
        using var app = App.WithoutWindow(() => Game.Start(() => { }));
        app.Step(Time.Rate);
        return Measure.Garbage(() => app.Step(), kernel.Sound.NotifyFocus);
    }

    static double RunningSequence()
    {
        using var app = App.WithoutWindow(() => Game.Start(() => { }));
        app.Step(Time.Rate);
        var sequence = Recipe.Loop(0.2f).Placeholder("character_00").Move("character_00/trans", Animated.X, (0, 0), (0.2f, 1))
            .Motion(0, "character_00", "win_loop").Effect(0, "effect/ingame/burn").Event(0.1f, "cup=leave").Build().Create().Get<ASM>();
        var sequences = kernel.Global.asmmanager!;
        // A refusal throws, because a step without the sequence would make less garbage and its
        // figure would look like a good result.
        if (!sequences.AddASM(sequence, active: false) || !sequences.RequestPlayASM([sequence], null, out _))
            throw new InvalidOperationException("The sequence did not start.");
        return Measure.Garbage(() => app.Step());
    }
}
