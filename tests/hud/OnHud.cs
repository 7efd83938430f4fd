using com.tessarunvald;
using com.tessarunvald.ui.game.hud00;
using rna.ingame.database.rule;
using Zarvo.Engine;
using Zarvo.Fixtures;
using Zarvo.Tests.simulation;

namespace Zarvo.Tests.hud;

/// <summary>Tests of one version of the HUD, with a player who is about to aim.</summary>
public abstract class OnHud : IDisposable
{
    private protected readonly Match match;
    protected readonly HudRig hud;
    protected readonly List<string> heard = [];

    protected OnHud(int version, int lives = 3)
    {
        match = new(prepare: match =>
        {
            match.Game.user.capacity_life = lives;
            match.Game.level.start_points = [new(11, 0, 5)];
            match.Game.rna_rule!.user_life_condition = Parameter.UserLifeConditions.PlayShootUserLosed;
        });
        match.Set.InitialState();
        match.StartTurn();
        // The character in the middle of the dial is taken from the session.
        (kernel.Global.statesystem = new()).Init();
        hud = new(App.Current, match, version);
        hud.Get<Controller>(COMs.UIGameHUD00Controller).NotifyStartAiming();
        hud.Step(10);
    }

    public void Dispose()
    {
        match.Dispose();
        kernel.State.DisposeActiveSystem();
        GC.SuppressFinalize(this);
    }

    /// <summary>The middle of a node of the HUD, as a point on the screen.</summary>
    protected Vec2 PlaceOf(string path) => hud.Find<Canvas>("").Camera!.WorldToScreen(hud.Find<Node>(path).WorldPosition).Xy;
}
