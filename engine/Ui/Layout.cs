namespace Zarvo.Engine;

/// <summary>Stacks its node's children from top to bottom.</summary>
public sealed class Column : Behaviour
{
    public Border Padding { get; set; }
    public float Spacing { get; set; }
}

/// <summary>What a <see cref="Column"/> above should know.</summary>
public sealed class LayoutItem : Behaviour
{
    public float MinHeight { get; set; }
    public bool Ignored { get; set; }
}

/// <summary>Makes its node as high as its text or column needs.</summary>
public sealed class FitHeight : Behaviour;
