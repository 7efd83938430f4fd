using System.Reflection;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// Registers a static method of this assembly under a path from which the game loads: as a template when the method returns a node,
/// otherwise as the asset that it returns. The attribute may be repeated for several paths; its further arguments are passed to the method.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TemplateAttribute(string path, params object[] arguments) : Attribute
{
    static readonly (TemplateAttribute Mark, MethodInfo Maker)[] all =
    [
        .. from type in typeof(TemplateAttribute).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           where method.IsDefined(typeof(TemplateAttribute))
           from mark in method.GetCustomAttributes<TemplateAttribute>()
           select (mark, method),
    ];

    public string Path => path;

    /// <summary>The paths of all templates that are registered this way.</summary>
    public static IEnumerable<string> Paths => all.Where(each => MakesNode(each.Maker)).Select(each => each.Mark.Path);

    internal static void AddAll()
    {
        foreach (var (mark, maker) in all)
        {
            if (MakesNode(maker)) Assets.Add(mark.Path, () => new Template((Node)mark.Make(maker)));
            else Assets.Add(mark.Path, maker.ReturnType, () => (Asset)mark.Make(maker));
        }
    }

    static bool MakesNode(MethodInfo maker) => maker.ReturnType.IsAssignableTo(typeof(Node));

    object Make(MethodInfo maker) => maker.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null)!;
}
