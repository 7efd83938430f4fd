using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.tessarunvald.game.tutorial;

/// <summary>The messages of a free play, on the root of its script. An interval is the start of aiming from which its message is shown.</summary>
public class FreePlayData : Behaviour
{
    public int MessageAppearanceIntervalAtAimingStartForTargetIsZero { get; set; }
    public TypeDefine[] StartAimingForTargetIsZeroTextTypes { get; set; } = [];
    public int[] StartAimingForTargetIsZeroTextIds { get; set; } = [];

    public int MessageAppearanceIntervalAtAimingStartForHaveTargets { get; set; }
    public TypeDefine[] StartAimingForHaveTargetsTextTypes { get; set; } = [];
    public int[] StartAimingForHaveTargetsTextIds { get; set; } = [];

    public int MessageAppearanceIntervalAtAimingStartForAppearedCup { get; set; }
    /// <summary>Also shown when the cup appears.</summary>
    public TypeDefine[] StartAimingForAppearedCupTextTypes { get; set; } = [];
    public int[] StartAimingForAppearedCupTextIds { get; set; } = [];

    public TypeDefine[] TargetIntroductionTextTypes { get; set; } = [];
    public int[] TargetIntroductionTextIds { get; set; } = [];

    /// <summary>The line of the tutorial's texts for a pull that was too short to be a shot; 0 for none.</summary>
    public int ShortPullTextId { get; set; }

    /// <summary>The messages of the script that is running; null when none runs, or it has none.</summary>
    public static FreePlayData? Current =>
        kernel.SceneManager.GetTutorialActivePlayer(out var player) && player != null && player.GetRoot(out var root)
        && root.TryGet<FreePlayData>(out var data) ? data : null;

    /// <summary>Shows a message in the script's balloon and closes it when it has been read. Without pages it completes at once.</summary>
    internal static void Say(TypeDefine[]? textTypes, int[]? textIds, Action onCompleted)
    {
        if (textIds is not [_, ..]) onCompleted();
        else kernel.tutorial.Talk.RequestPlay(textTypes, textIds, Balloon.Locales.Top, Balloon.Options.Default, () =>
        {
            kernel.tutorial.Talk.RequestClose();
            onCompleted();
        });
    }
}
