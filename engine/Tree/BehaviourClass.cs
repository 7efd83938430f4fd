/*
 * Walks the classes from a behaviour's type down to Behaviour by reflection, and keeps the flags
 * found for each type, so that only the first request pays for the search.
 */
using System.Reflection;

namespace Zarvo.Engine;

/// <summary>
/// Each name must match its method in Behaviour, because the search goes by name.
/// </summary>
[Flags]
enum Hooks { None, Update = 1, FixedStep = 2, LateStep = 4, OnStarted = 8 }

/// <summary>Finds out which hooks a class overrides, so that only those are called.</summary>
static class BehaviourClass
{
    static readonly Dictionary<Type, Hooks> known = [];

    public static Hooks HooksOf(Type type)
    {
        if (known.TryGetValue(type, out var hooks)) return hooks;
        foreach (var hook in Enum.GetValues<Hooks>())
            if (hook != Hooks.None && Overrides(type, hook.ToString())) hooks |= hook;
        return known[type] = hooks;
    }

    static bool Overrides(Type type, string name)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // The base definition rules out a method that merely hides the hook with new.
        for (var t = type; t != typeof(Behaviour); t = t.BaseType!)
            if (t.GetMethod(name, own, []) is { } method && method.GetBaseDefinition().DeclaringType == typeof(Behaviour)) return true;
        return false;
    }
}
