using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Starts a game afresh, or changes between playing and editing.</summary>
public sealed class ModeSelector : TableObserver
{
    protected override void Subscribe()
    {
        Always<ModeSelection>(selection =>
        {
            var mode = selection.mode;
            coms.InitialState();
            if (camera_changer?.PlayMode(mode) == false) return;
            if (fsm?.PlayMode(mode) == false) return;
            ball?.NotifyPlayMode(mode);
            render_grid?.PlayMode(mode);
            music?.PlayMode(mode);
            hud_pull?.NotifyPlayMode(mode);
            simulator?.NotifyPlayMode(mode);
        });
        Always<GameReallyPlayRetry>(_ =>
        {
            coms.Retry();
            hud_pause?.NotifyRequestPlayRetry();
            retry?.NotifyRequestPlayRetry();
            hud?.NotifyRequestPlayRetry();
            continue_offer?.NotifyRequestPlayRetry();
        });
    }
}
