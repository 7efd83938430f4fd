using com.tessarunvald.game.tutorial;

namespace com.tessarunvald.game.cup;

/// <summary>Holds the shot of a free play for a message when the cup has come up. After a retry the cup passes without one.</summary>
public class AppearCupCheckerHelper : AppearCupChecker
{
    bool _hasTalked;

    protected override void PlayResumeSimulate()
    {
        var data = _hasTalked ? null : FreePlayData.Current;
        _hasTalked = true;
        FreePlayData.Say(data?.StartAimingForAppearedCupTextTypes, data?.StartAimingForAppearedCupTextIds, DoCompletedAppearedCup);
    }
}
