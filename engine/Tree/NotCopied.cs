namespace Zarvo.Engine;

/// <summary>Marks a value that belongs to the run, which a copy must not take over although its setter is public.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NotCopiedAttribute : Attribute;
