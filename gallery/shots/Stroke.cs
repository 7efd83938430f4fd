using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;

namespace Zarvo.Gallery;

/// <param name="Degrees">From north to the east.</param>
/// <param name="Power">From 0 to 1.</param>
/// <param name="Side">Spin to the right, from −6 to 6.</param>
/// <param name="Top">Forward spin, from −6 to 6.</param>
public readonly record struct Stroke(BaseAbility Type, double Degrees, double Power, sbyte Side = 0, sbyte Top = 0)
{
    public bool Flies => Type == BaseAbility.Ability2;
    /// <summary>The other kind of shot.</summary>
    public Stroke Switch() => this with { Type = Flies ? BaseAbility.Ability1 : BaseAbility.Ability2 };
}
