using com.ingame.command;
using com.tessarunvald.game;

namespace com.ingame;

/// <summary>Collects the shots of a game outside its registry, as <see cref="Shoot"/> does inside.</summary>
public sealed class ShotInfo : Component
{
    List<Shoot.ShootData>? shots_;

    public bool AddShotInfo(UserShotCommand? command) => Shoot.Add(shots_, command);
    public bool ToDNA(out dna.ingame.Replay.Shot dna_shot) => Shoot.ToDNA(shots_, out dna_shot);

    public override bool InitialState()
    {
        shots_?.Clear();
        return true;
    }

    protected override bool BeforeLoad()
    {
        shots_ = [];
        return true;
    }

    protected override void Term() => shots_ = null;
}
