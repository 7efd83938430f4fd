using System.Reflection;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// Marks a public static method that makes animation sequences: with a path it returns the <see cref="Recipe"/> for that path,
/// without one a <see cref="Family"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class SequenceAttribute(string? path = null) : Attribute
{
    public string? Path => path;
}

/// <summary>Several sequences that are made by the same function, each with its own path.</summary>
public sealed record Family(IEnumerable<(string Path, Func<Recipe> Make)> Members)
{
    public static Family Of<T>(IEnumerable<T> table, Func<T, string> path, Func<T, Recipe> recipe) =>
        new(table.Select(row => (path(row), (Func<Recipe>)(() => recipe(row)))));
}

/// <summary>Finds all methods with a <see cref="SequenceAttribute"/> and registers their sequences.</summary>
public static class Sequences
{
    static readonly Dictionary<string, Func<Recipe>> all = Find().ToDictionary();

    public static IEnumerable<string> Paths => all.Keys;

    public static void Add()
    {
        foreach (var (path, make) in all) Assets.Add(path, () => make().Build());
    }

    static IEnumerable<(string, Func<Recipe>)> Find() =>
        from type in typeof(Sequences).Assembly.GetTypes()
        where type is { IsAbstract: true, IsSealed: true }
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly)
        from mark in method.GetCustomAttributes<SequenceAttribute>()
        from member in mark.Path is { } path ? [(path, method.CreateDelegate<Func<Recipe>>())] : method.CreateDelegate<Func<Family>>()().Members
        select member;
}
