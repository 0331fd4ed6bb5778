using System.Reflection;

namespace Tutorial;

/// <summary>Marks the method of a <see cref="StepGroup"/> that shows one type of step. It may be a routine.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StepAttribute(NewTutorialType type) : Attribute
{
    public NewTutorialType Type => type;
}

/// <summary>The step groups of one running tutorial, and the dispatch to their methods.</summary>
public sealed class StepHandlers(NewTutorialManager engine)
{
    static readonly Dictionary<NewTutorialType, MethodInfo> methods = typeof(StepGroup).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(StepGroup)))
        .SelectMany(type => type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
        .Where(method => method.IsDefined(typeof(StepAttribute)))
        .ToDictionary(method => method.GetCustomAttribute<StepAttribute>()!.Type);

    readonly Dictionary<Type, StepGroup> groups = [];

    public static bool Handles(NewTutorialType type) => methods.ContainsKey(type);

    public T Get<T>() where T : StepGroup => (T)Get(typeof(T));

    /// <summary>Calls the method for a type, if there is one, and returns its result.</summary>
    public object? Run(NewTutorialType type) => methods.GetValueOrDefault(type) is { } method
        ? method.Invoke(Get(method.DeclaringType!), BindingFlags.DoNotWrapExceptions, null, null, null)
        : null;

    StepGroup Get(Type type)
    {
        if (groups.TryGetValue(type, out var group)) return group;
        group = groups[type] = (StepGroup)Activator.CreateInstance(type)!;
        group.Engine = engine;
        return group;
    }
}
