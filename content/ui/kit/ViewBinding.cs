using System.Reflection;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Connects a view, which is a behaviour with references to widgets, to the pieces of a template.</summary>
public static class ViewBinding
{
    /// <summary>
    /// Adds a view, and sets each of its empty public members of a node or behaviour type to the node with the same name, here or below.
    /// Case and underscores do not matter. An array "Slots" gets "Slots1", "Slots2" and so on. Call it after the children were added.
    /// </summary>
    /// <param name="without">The members that this template leaves empty on purpose. If any other member has no node, an exception
    /// is thrown.</param>
    public static RectNode WithView<TView>(this RectNode root, params string[] without) where TView : Behaviour, new() =>
        root.WithView(new TView(), without);

    /// <summary>Does the same for a view of which some members were set by hand.</summary>
    public static RectNode WithView(this RectNode root, Behaviour view, params string[] without)
    {
        var nodes = root.With(view).All<Node>().ToLookup(node => Key(node.Name));
        foreach (var (name, type, value, set) in MembersOf(view))
        {
            var part = type.GetElementType() ?? type;
            if (value is not (null or Array { Length: 0 }) || without.Contains(name)) continue;
            if (!part.IsAssignableTo(typeof(Node)) && !part.IsAssignableTo(typeof(Behaviour))) continue;
            set((type.IsArray ? FindAll(name, part) : Find(name, part))
                ?? throw new InvalidOperationException($"{view.GetType().Name} finds no {part.Name} named \"{name}\"."));
        }
        return root;

        object? Find(string name, Type type) =>
            nodes[Key(name)].SelectMany(node => node.Behaviours.Prepend<object>(node)).FirstOrDefault(type.IsInstanceOfType);

        Array? FindAll(string name, Type type)
        {
            var found = Enumerable.Range(1, int.MaxValue).Select(i => Find($"{name}{i}", type)).TakeWhile(each => each != null).ToArray();
            var array = Array.CreateInstance(type, found.Length);
            found.CopyTo(array, 0);
            return found.Length > 0 ? array : null;
        }
    }

    static string Key(string name) => name.Replace("_", "").ToUpperInvariant();

    static IEnumerable<(string Name, Type Type, object? Value, Action<object> Set)> MembersOf(Behaviour view)
    {
        const BindingFlags open = BindingFlags.Instance | BindingFlags.Public;
        foreach (var field in view.GetType().GetFields(open).Where(field => !field.IsInitOnly))
            yield return (field.Name, field.FieldType, field.GetValue(view), value => field.SetValue(view, value));
        foreach (var property in view.GetType().GetProperties(open).Where(property => property is { CanRead: true, SetMethod.IsPublic: true }))
            yield return (property.Name, property.PropertyType, property.GetValue(view), value => property.SetValue(view, value));
    }
}
