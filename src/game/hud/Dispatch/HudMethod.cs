using System.Globalization;
using System.Reflection;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A method that is marked with one of the HUD's attributes.</summary>
sealed class HudMethod(MethodInfo method)
{
    const BindingFlags AnyDeclared =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    static readonly MethodInfo[] marked =
    [
        .. typeof(HudMethod).Assembly.GetTypes().SelectMany(type => type.GetMethods(AnyDeclared))
            .Where(method => method.IsDefined(typeof(Attribute), inherit: false)),
    ];

    readonly ParameterInfo[] parameters = method.GetParameters();

    /// <summary>The class whose instances receive the call, or null for a static method.</summary>
    public Type? TargetType => method.IsStatic ? null : method.DeclaringType;

    /// <summary>All methods of the game that have the attribute, once for each use of it.</summary>
    public static IEnumerable<(TAttribute Mark, HudMethod Method)> With<TAttribute>() where TAttribute : Attribute =>
        marked.SelectMany(method => method.GetCustomAttributes<TAttribute>().Select(mark => (mark, new HudMethod(method))));

    /// <summary>Calls the method. An exception is logged, so that it cannot stop other handlers, and gives null.</summary>
    public object? Invoke(object? target, ServiceUpManage hud, params ReadOnlySpan<object> args)
    {
        try
        {
            return method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, Bind(hud, args), null);
        }
        catch (Exception error)
        {
            Log.Error($"{this}: {error}");
            return null;
        }
    }

    public override string ToString() => $"{method.DeclaringType!.Name}.{method.Name}";

    static object? ConvertTo(Type type, object? value) =>
        value == null || type.IsInstanceOfType(value) ? value
        : type.IsEnum ? Enum.Parse(type, $"{value}")
        : Convert.ChangeType(value, type, CultureInfo.InvariantCulture);

    object?[] Bind(ServiceUpManage hud, ReadOnlySpan<object> args)
    {
        var values = new object?[parameters.Length];
        var next = 0;
        for (var i = 0; i < values.Length; i++)
        {
            var type = parameters[i].ParameterType;
            if (type == typeof(ServiceUpManage)) values[i] = hud;
            else if (type == typeof(object[])) values[i] = args.ToArray();
            else if (next < args.Length) values[i] = ConvertTo(type, args[next++]);
            else if (parameters[i].HasDefaultValue) values[i] = parameters[i].DefaultValue;
            else throw new ArgumentException($"The event has no argument for \"{parameters[i].Name}\"");
        }
        return values;
    }
}
