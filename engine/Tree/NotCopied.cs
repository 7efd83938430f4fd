namespace Zarvo.Engine;

/// <summary>Marks a run-time value with a public setter that a copy must not take over.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NotCopiedAttribute : Attribute;
