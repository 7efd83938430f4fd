namespace com.tessarunvald.renderer;

/// <summary>Registers the balls of a game as the characters on which sequences act, each under its ball index.</summary>
public sealed class ASM : COM
{
    asm.Manager? asm_;
    List<int>? balls_;

    /// <summary>False while the component starts, and when the index is taken.</summary>
    public bool AddBall(int ball_index, com.character.Render? render)
    {
        if (!CheckInitialized() || asm_ == null || !asm_.AddCharacter(ball_index, render)) return false;
        balls_!.Add(ball_index);
        return true;
    }

    public bool RemoveBall(int ball_index)
    {
        if (!CheckInitialized()) return false;
        asm_?.RemoveCharacter(ball_index);
        balls_?.Remove(ball_index);
        return true;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, SettingASMPhase) && AddPhase(PhaseCategories.Initialize, SettingBallsPhase);

    protected override void Shutdown()
    {
        foreach (var ball_index in balls_ ?? []) asm_?.RemoveCharacter(ball_index);
        asm_ = null;
        balls_ = null;
    }

    bool SettingASMPhase(double time_step, out bool completed)
    {
        asm_ = kernel.Global.asmmanager;
        return completed = true;
    }

    bool SettingBallsPhase(double time_step, out bool completed)
    {
        balls_ = [];
        return completed = true;
    }
}
