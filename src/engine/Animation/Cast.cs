namespace Quarnel.Engine;

/// <summary>The names of what somebody is made of.</summary>
public readonly record struct PersonLook(string Body, string Head, string Clothes);

/// <param name="Share">How many there are of this kind, compared with the others.</param>
public sealed record CastKind(string Body, int Share, string[] Heads, string[] Clothes);

/// <summary>
/// Who may walk through a scene: an endless row of people, each always the same under the same number, and none like the next.
/// </summary>
public sealed class Cast(string name, IReadOnlyList<CastKind> kinds)
{
    readonly CastKind[] people = [.. kinds.SelectMany(kind => Enumerable.Repeat(kind, kind.Share))];

    public string Name { get; } = name;

    public IReadOnlyList<CastKind> Kinds => kinds;

    public PersonLook this[int number]
    {
        get
        {
            var kind = Pick(people, number, 0.6180340);
            return new(kind.Body, Pick(kind.Heads, number, 0.7548777), Pick(kind.Clothes, number, 0.5698403));
        }
    }

    /// <summary>A new person: an object with body and head in it.</summary>
    public SceneObject Make(int number, Transform? parent = null)
    {
        var look = this[number];
        var assets = World.Current.ServiceOrNull<IAssetFinder>();
        var person = new SceneObject("Person", parent);
        var body = Find<Template>(look.Body).Create(person.Transform);
        Find<Template>(look.Head).Create(person.Transform);
        body.Get<Figure>()!.Number = number;
        body.Transform.Find("Mesh")!.Object.Get<Worn>()!.Outfit = Find<Outfit>(look.Clothes);
        return person;

        T Find<T>(string asset) where T : class =>
            (T?)assets?.Find(typeof(T), asset)
            ?? throw new InvalidOperationException($"The cast \"{Name}\" finds no \"{asset}\"");
    }

    /// <summary>Steps of such a length come to every place in turn, and never twice to the same.</summary>
    static T Pick<T>(T[] list, int number, double step) => list[(int)(((uint)number * step + 0.5) % 1 * list.Length)];
}

/// <summary>
/// Reads a cast: <c>&lt;who body="man" share="3" heads="manShort manCap" clothes="suit"/&gt;</c>. What should be rare stands in
/// a list beside others that stand there several times.
/// </summary>
public sealed class CastBaker : IBaker
{
    public string Tag => "cast";

    public object Bake(TemplateNode node)
    {
        var kinds = node.Children
            .Select(who =>
                new CastKind(Text(who, "body"), (int)who.Number("share", 1), Words(who, "heads"), Words(who, "clothes")))
            .ToList();
        node.Children.Clear();
        return new Cast(node["name"] ?? node.Tag, kinds);

        static string Text(TemplateNode who, string attribute) =>
            who[attribute] ?? throw who.Error($"<{who.Tag}> needs {attribute}");

        static string[] Words(TemplateNode who, string attribute) =>
            Text(who, attribute).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
    }
}
