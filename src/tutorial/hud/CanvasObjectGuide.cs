namespace com.tutorial.hud;

/// <summary>Lets only the button through that a script names, and resumes the script when it is clicked.</summary>
public class CanvasObject : Guide
{
    public bool InitializeCanvas(Player? player) => Bind(player);

    protected override void Register(Player player) => player.SetLockCanvasObjectCallback((canvas, target) =>
    {
        if (player.FilteringWithCanvas(canvas, target)) player.SetClickFilteringObjectCallback(OnClick);
    });

    protected override void Finish() => tutorial_player_?.SetClickFilteringObjectCallback(null);

    void OnClick()
    {
        tutorial_player_.SetClickFilteringObjectCallback(null);
        tutorial_player_.RequestDetachFilter();
        tutorial_player_.Resume();
    }
}
