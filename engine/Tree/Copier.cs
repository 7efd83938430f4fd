/*
 * Works in two passes, driven by Node.Copy with one Copier for each copy of a tree. New creates an
 * empty twin, records it beside its original and queues it; Fill then runs the queued assignments,
 * when every twin can be looked up. The assignments come from a Plan, compiled once per type by
 * Work and shared by all copiers. Within it, TurnerOf picks by declared type the method that
 * redirects references to the twins.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Zarvo.Engine;

/// <summary>
/// Copies a tree. First all its nodes and behaviours are created, then their values are taken over: those that an object initialiser could
/// set. A reference to something inside the tree then leads to its copy, even in arrays, lists and structs. Other objects are shared.
/// </summary>
/// <remarks>How a class is copied is worked out once and compiled, because lists and effects are copied during play.</remarks>
sealed class Copier
{
    /// <summary>
    /// Fill takes the original, the copy and the copier; it is null when the type has no members to
    /// take over.
    /// </summary>
    sealed record Plan(Func<object> New, Action<object, object, Copier>? Fill);

    static readonly Dictionary<Type, Plan> plans = [];

    /// <summary>
    /// Keys are compared by reference, so a class with its own Equals cannot make two originals
    /// count as one.
    /// </summary>
    readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    readonly List<(object From, object To, Action<object, object, Copier> Fill)> toFill = [];

    public T New<T>(T original) where T : class
    {
        var type = original.GetType();
        if (!plans.TryGetValue(type, out var plan)) plans[type] = plan = Work(type);
        var copy = plan.New();
        copies.Add(original, copy);
        if (plan.Fill is not null) toFill.Add((original, copy, plan.Fill));
        return (T)copy;
    }

    /// <summary>
    /// Must follow the last New, or references to twins not yet created would still lead to the
    /// originals. Node.Copy attaches the copy afterwards, so property setters run before it joins
    /// its new parent.
    /// </summary>
    public void Fill()
    {
        foreach (var (from, to, fill) in toFill)
        {
            fill(from, to, this);
            // Twins later in the queue are still unfilled at this point.
            if (to is Behaviour twin) twin.CopyOwn((Behaviour)from);
        }
    }

    T Turn<T>(T value) => value is not null && copies.TryGetValue(value, out var copy) ? (T)copy : value;

    T[]? TurnArray<T>(T[]? values)
    {
        // An empty array has no elements to change, so it can be shared.
        if (values is null || values.Length == 0) return values;
        var copy = (T[])values.Clone();
        if (TurnerOf(typeof(T)) is not null)
            for (var i = 0; i < copy.Length; i++) copy[i] = TurnAny(copy[i]);
        return copy;
    }

    List<T>? TurnList<T>(List<T>? values)
    {
        if (values is null) return null;
        var copy = new List<T>(values);
        if (TurnerOf(typeof(T)) is not null)
            for (var i = 0; i < copy.Count; i++) copy[i] = TurnAny(copy[i]);
        return copy;
    }

    /// <summary>
    /// Works on one box, because SetValue on an unboxed struct would change only a temporary copy.
    /// A nullable boxes to its inner value or to null, hence the null check and GetType on the box.
    /// </summary>
    T TurnStruct<T>(T value)
    {
        object? boxed = value;
        if (boxed is null) return value;
        foreach (var field in FieldsOf(boxed.GetType()))
            if (TurnerOf(field.FieldType) is { } turner) field.SetValue(boxed, turner.Invoke(this, [field.GetValue(boxed)]));
        return (T)boxed;
    }

    /// <summary>
    /// Nodes and behaviours go straight to Turn, which spares a reflective call per element.
    /// Callers have checked that T has a turner.
    /// </summary>
    T TurnAny<T>(T value) =>
        value is null || !typeof(T).IsValueType && value is Node or Behaviour ? Turn(value) : (T)TurnerOf(typeof(T))!.Invoke(this, [value])!;

    /// <summary>The method that copies values of this type so that references lead to the copies; null when they can be taken as they are.</summary>
    static MethodInfo? TurnerOf(Type type)
    {
        if (type.IsArray) return Method(nameof(TurnArray), type.GetElementType()!);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)) return Method(nameof(TurnList), type.GetGenericArguments()[0]);
        if (type.IsValueType)
        {
            // Primitives are ruled out before their fields are looked at: an int itself holds an
            // int field, so the recursion would not end. A tuple (Node, float) has parts because
            // of its first field; (int, float) has none.
            var hasParts = !type.IsPrimitive && !type.IsEnum && FieldsOf(type).Any(field => TurnerOf(field.FieldType) is not null);
            return hasParts ? Method(nameof(TurnStruct), type) : null;
        }
        // An interface or object may hold a node or behaviour, so it is looked up as well. A list
        // behind such a type is not among the copies and stays shared.
        var canBePart = type.IsInterface || type == typeof(object) || type.IsAssignableTo(typeof(Node)) || type.IsAssignableTo(typeof(Behaviour));
        return canBePart ? Method(nameof(Turn), type) : null;

        static MethodInfo Method(string name, Type of) =>
            typeof(Copier).GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic)!.MakeGenericMethod(of);
    }

    static FieldInfo[] FieldsOf(Type type) => type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);

    static Plan Work(Type type)
    {
        var from = Expression.Parameter(typeof(object));
        var to = Expression.Parameter(typeof(object));
        var copier = Expression.Parameter(typeof(Copier));
        var typedFrom = Expression.Variable(type);
        var typedTo = Expression.Variable(type);

        List<Expression> lines =
            [Expression.Assign(typedFrom, Expression.Convert(from, type)), Expression.Assign(typedTo, Expression.Convert(to, type))];
        // For public members Node Target and float Speed this adds to.Target =
        // copier.Turn(from.Target) and to.Speed = from.Speed.
        foreach (var member in MembersOf(type))
        {
            Expression value = Expression.MakeMemberAccess(typedFrom, member);
            if (TurnerOf(value.Type) is { } turner) value = Expression.Call(copier, turner, value);
            lines.Add(Expression.Assign(Expression.MakeMemberAccess(typedTo, member), value));
        }
        // Two lines are just the casts, so there is nothing to take over.
        var fill = lines.Count == 2 ? null
            : Expression.Lambda<Action<object, object, Copier>>(Expression.Block([typedFrom, typedTo], lines), from, to, copier).Compile();
        return new(Maker(type), fill);
    }

    static Func<object> Maker(Type type)
    {
        // A constructor without parameters wins with a count of 0; otherwise the one with the
        // fewest optional parameters is called with their defaults.
        var constructor = type.GetConstructors(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(c => c.GetParameters().All(p => p.IsOptional))
            .MinBy(c => c.GetParameters().Length)
            ?? throw new InvalidOperationException($"{type} needs a constructor without parameters, so that it can be copied.");
        var arguments = constructor.GetParameters().Select(p => Expression.Constant(p.DefaultValue, p.ParameterType));
        return Expression.Lambda<Func<object>>(Expression.New(constructor, arguments)).Compile();
    }

    /// <summary>The members to copy: those of base classes first, each class in the order of its source.</summary>
    static List<MemberInfo> MembersOf(Type type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        // These classes copy their values themselves.
        if (type == typeof(Node) || type == typeof(RectNode) || type == typeof(Behaviour)) return [];
        var members = MembersOf(type.BaseType!);
        foreach (var member in type.GetMembers(own))
        {
            var kind = member switch
            {
                FieldInfo { IsInitOnly: false } field => field.FieldType,
                PropertyInfo { GetMethod.IsPublic: true, SetMethod.IsPublic: true } property
                    when property.GetIndexParameters().Length == 0 => property.PropertyType,
                _ => null,
            };
            if (kind is null || kind.IsAssignableTo(typeof(Delegate)) || member.IsDefined(typeof(NotCopiedAttribute))) continue;
            // An override or a hiding member replaces the base entry of the same name, so the
            // value is assigned once, in the derived class's place.
            members.RemoveAll(m => m.Name == member.Name);
            members.Add(member);
        }
        return members;
    }
}
