namespace Quarnel.Engine;

/// <summary>The asset names of a person's parts.</summary>
public readonly record struct PersonParts(string Body, string Head, string Clothes);

/// <param name="Share">Relative frequency of this kind.</param>
public sealed record CastKind(string Body, int Share, string[] Heads, string[] Clothes);

/// <summary>An endless, deterministic sequence of background people in which neighbours look different.</summary>
public sealed class Cast(string name, IReadOnlyList<CastKind> kinds)
{
    readonly CastKind[] people = [.. kinds.SelectMany(kind => Enumerable.Repeat(kind, kind.Share))];

    public string Name { get; } = name;

    public IReadOnlyList<CastKind> Kinds => kinds;

    public PersonParts this[int number]
    {
        get
        {
            var kind = Pick(people, number, 0.6180340);
            return new(kind.Body, Pick(kind.Heads, number, 0.7548777), Pick(kind.Clothes, number, 0.5698403));
        }
    }

    /// <summary>Creates an object that holds the person's body and head.</summary>
    public SceneObject Create(int number, Transform? parent = null)
    {
        var parts = this[number];
        var assets = World.Current.ServiceOrNull<IAssetFinder>();
        var person = new SceneObject("Person", parent);
        var body = Find<Template>(parts.Body).Create(person.Transform);
        Find<Template>(parts.Head).Create(person.Transform);
        body.Get<Figure>()!.Number = number;
        body.Transform.Find("Mesh")!.Object.Get<Worn>()!.Outfit = Find<Outfit>(parts.Clothes);
        return person;

        T Find<T>(string asset) where T : class =>
            (T?)assets?.Find(typeof(T), asset)
            ?? throw new InvalidOperationException($"The cast \"{Name}\" refers to the missing asset \"{asset}\"");
    }

    /// <summary>Low-discrepancy pick: an irrational step spreads consecutive numbers evenly over the list.</summary>
    static T Pick<T>(T[] list, int number, double step) => list[(int)(((uint)number * step + 0.5) % 1 * list.Length)];
}

/// <summary>
/// Reads a cast: <c>&lt;who body="man" share="3" heads="manShort manCap" clothes="suit"/&gt;</c>. Repeat a list entry to make it
/// more frequent.
/// </summary>
public sealed class CastBaker : IBaker
{
    public string Tag => "cast";

    public object Bake(TemplateNode node)
    {
        var kinds = node.Children
            .Select(node =>
                new CastKind(Text(node, "body"), (int)node.Number("share", 1), Words(node, "heads"), Words(node, "clothes")))
            .ToList();
        node.Children.Clear();
        return new Cast(node["name"] ?? node.Tag, kinds);

        static string Text(TemplateNode node, string attribute) =>
            node[attribute] ?? throw node.Error($"<{node.Tag}> needs {attribute}");

        static string[] Words(TemplateNode node, string attribute) =>
            Text(node, attribute).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
    }
}
