using System.Reflection;
using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel.Pack.Check;

/// <summary>
/// Checks that the pictures, sounds, templates and texts that compiled code names exist. Only the methods that finally look a
/// name up are listed here; <see cref="StringFlow"/> finds the names that reach them through any other method.
/// </summary>
sealed class CodeCheck(Assembly code, PackedAssets assets)
{
    /// <param name="Kind">What the name stands for, as an error calls it.</param>
    sealed record Lookup(string Kind, Func<string, bool> Exists);

    public IEnumerable<string> Errors()
    {
        var flow = new StringFlow(code);
        foreach (var call in flow.Calls) AssumeDefaultTemplate(flow, call);
        var errors =
            from call in flow.Calls
            let lookup = LookupOf(call.Target)
            where lookup != null
            from name in flow.LiteralsIn(call.Arguments[0])
            where name.Text != "" && !lookup.Exists(name.Text)
            select $"{Describe(name.Method)}: there is no {lookup.Kind} \"{name.Text}\"";
        return errors.Distinct().Order(StringComparer.Ordinal);
    }

    /// <summary>Returns null unless the method looks up the name in its first parameter.</summary>
    Lookup? LookupOf(MethodBase method) => (method.DeclaringType?.Name, method.Name) switch
    {
        // Text assets are optional: hot-fix modules, and the layouts of maps that are only announced.
        (nameof(AssetManager), nameof(AssetManager.Find) or nameof(AssetManager.FindAsync))
            when ConcreteTypeArgument(method) is { } type && type != typeof(TextAsset) => Asset(type),
        (nameof(GameConfigs), nameof(GameConfigs.GetUIPath)) => Asset(typeof(Template)),
        (nameof(GameConfigs), nameof(GameConfigs.GetAudioPath)) => Asset(typeof(AudioClip)),
        (nameof(GameConfigs), nameof(GameConfigs.GetMaterialPath)) => Asset(typeof(Material)),
        (nameof(SpriteAtlas), nameof(SpriteAtlas.GetSprite)) => Asset(typeof(Sprite)),
        (nameof(Scenes), nameof(Scenes.Load) or nameof(Scenes.LoadAsync)) => Asset(typeof(Template)),
        (nameof(LocalizationManager), nameof(LocalizationManager.GetUIText)) => new("text", key => assets.Find(key) != null),
        (nameof(Cues), nameof(Cues.Play) or nameof(Cues.PlayLoop)) =>
            new("cue with a sound", cue => Cues.ClipOf(cue) is { } clip && Asset(typeof(AudioClip)).Exists(clip)),
        _ => null,
    };

    Lookup Asset(Type type) => new(type.Name, name => assets.Find(type, name) != null);

    /// <summary>Where a method such as <c>Windows.Open&lt;T&gt;</c> gets no template, the name of the class is used.</summary>
    static void AssumeDefaultTemplate(StringFlow flow, StringFlow.Call call)
    {
        if (ConcreteTypeArgument(call.Target) is not { } type || !type.IsSubclassOf(typeof(Component))) return;
        foreach (var parameter in call.Target.GetParameters())
            if (parameter.ParameterType == typeof(string) && call.Arguments[parameter.Position] == StringFlow.Null)
                flow.Assume(call, parameter.Position, type.Name);
    }

    static Type? ConcreteTypeArgument(MethodBase method) =>
        method.IsGenericMethod && method.GetGenericArguments()[0] is { IsGenericParameter: false } type ? type : null;

    /// <summary>Lambdas and routines are compiled into nested classes; the outermost class is the one in the source.</summary>
    internal static string Describe(MethodBase method)
    {
        var type = method.DeclaringType!;
        while (type.DeclaringType != null) type = type.DeclaringType;
        return $"class {type.Name}";
    }
}
