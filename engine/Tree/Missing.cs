using System.Runtime.CompilerServices;

namespace Zarvo.Engine;

/// <summary>Lets calls on nodes and behaviours that are gone do nothing. The first such call on each is logged.</summary>
static class Missing
{
    static readonly ConditionalWeakTable<object, object> reported = [];

    /// <summary>True when the node is gone, and the caller should do nothing.</summary>
    public static bool Report(Node node, [CallerMemberName] string call = "") => node.IsGone && Log(node, node.Path, call);

    public static bool Report(Behaviour behaviour, [CallerMemberName] string call = "") =>
        behaviour.IsGone && Log(behaviour, $"{behaviour.GetType().Name} on {behaviour.Place}", call);

    static bool Log(object gone, string name, string call)
    {
        if (reported.TryAdd(gone, gone)) Engine.Log.Warning($"{call} was called on {name}, which has gone.");
        return true;
    }
}
