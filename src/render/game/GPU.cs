namespace com.tessarunvald.renderer;

/// <summary>A place for settings of the graphics card. There are none.</summary>
public sealed class GPU : COM
{
    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, SettingGraphicsPhase);

    static bool SettingGraphicsPhase(double time_step, out bool completed) => completed = true;
}
