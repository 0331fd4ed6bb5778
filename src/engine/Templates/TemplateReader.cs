using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Quarnel.Engine;

/// <summary>
/// Reads the template files that people write into finished nodes: styles are laid under the attributes of their elements,
/// parts are put in where they are used, and bakers do the slow work once.
/// <list type="bullet">
/// <item>A style, <c>&lt;style tag="button" name="yes" from="big" .../&gt;</c>, gives attributes to every button that says
/// <c>style="yes"</c>; one without a name gives them to all elements of that kind.</item>
/// <item>A part, <c>&lt;part name="price" amount="0"&gt;...&lt;/part&gt;</c>, is an element of our own: <c>&lt;price amount="20"/&gt;</c>
/// puts in what the part holds, with <c>{amount}</c> replaced. Other attributes go to the part's first element. What stands in the
/// element changes the descendant of that <c>name</c>, or is added where the part says <c>&lt;content/&gt;</c> (else at its end).</item>
/// <item><c>from="shopWindow"</c> starts an element from another template and changes it in the same way.</item>
/// </list>
/// </summary>
public sealed partial class TemplateReader
{
    readonly Dictionary<(string Tag, string Name), TemplateNode> styles;
    readonly Dictionary<string, TemplateNode> parts;
    readonly Dictionary<string, IBaker> bakers;
    readonly Func<string, TemplateNode?> findTemplate;

    /// <param name="findTemplate">Gives the nodes of another template for <c>from</c>, as written.</param>
    public TemplateReader(Func<string, TemplateNode?>? findTemplate = null) : this(findTemplate ?? (_ => null), [], [], []) { }

    TemplateReader(Func<string, TemplateNode?> findTemplate, Dictionary<(string Tag, string Name), TemplateNode> styles,
        Dictionary<string, TemplateNode> parts, Dictionary<string, IBaker> bakers) =>
        (this.findTemplate, this.styles, this.parts, this.bakers) = (findTemplate, styles, parts, bakers);

    /// <summary>A reader with the same styles, parts and bakers that looks elsewhere for other templates.</summary>
    public TemplateReader With(Func<string, TemplateNode?> findOther) => new(findOther, styles, parts, bakers);

    public void Add(IBaker baker) => bakers[baker.Tag] = baker;

    /// <summary>Takes up the styles and parts of a file.</summary>
    public void AddSharedFile(string text, string file)
    {
        foreach (var node in Parse(text, file).Children)
            if (!AddShared(node))
                throw node.Error($"<{node.Tag}> is neither a style nor a part");
    }

    /// <summary>Takes up one style, part or whatever a baker learns from; false when the element is none of them.</summary>
    public bool AddShared(TemplateNode node)
    {
        if (node.Tag == "style") AddStyle(node);
        else if (node.Tag == "part") AddPart(node);
        else return bakers.Values.Any(baker => baker.Learn(node));
        return true;
    }

    /// <summary>Reads a template file to the end.</summary>
    public TemplateNode Read(string text, string file) => Finish(Parse(text, file));

    /// <summary>Puts in the styles and parts that an element uses.</summary>
    public TemplateNode Finish(TemplateNode node) => Finish(node, 0);

    public static TemplateNode Parse(string text, string file)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(text), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
            return Node(XDocument.Load(reader, LoadOptions.SetLineInfo).Root!);
        }
        catch (XmlException error)
        {
            throw new TemplateException(new TextPlace(file, error.LineNumber), error.Message);
        }

        TemplateNode Node(XElement element)
        {
            var node = new TemplateNode(element.Name.LocalName, new TextPlace(file, ((IXmlLineInfo)element).LineNumber));
            foreach (var attribute in element.Attributes()) node[attribute.Name.LocalName] = attribute.Value;
            foreach (var child in element.Elements()) node.Children.Add(Node(child));
            return node;
        }
    }

    void AddStyle(TemplateNode style)
    {
        var key = (Tag: style["tag"] ?? throw style.Error("a style needs the tag that it is for"), Name: style["name"] ?? "");
        if (!styles.TryAdd(key, style)) throw style.Clash($"styles \"{key.Name}\" for <{key.Tag}>", styles[key]);
    }

    void AddPart(TemplateNode part)
    {
        var name = part["name"] ?? throw part.Error("a part needs a name");
        if (!parts.TryAdd(name, part)) throw part.Clash($"parts \"{name}\"", parts[name]);
    }

    TemplateNode Finish(TemplateNode node, int depth)
    {
        if (depth > 40) throw node.Error("parts or templates stand in each other without end");
        if (node["from"] is { } other)
        {
            var basis = findTemplate(other)?.Copy() ?? throw node.Error($"there is no template \"{other}\" to start from");
            node["from"] = null;
            basis["name"] ??= other;
            return Finish(Change(basis, node), depth + 1);
        }
        ApplyStyles(node);
        if (parts.TryGetValue(node.Tag, out var part)) return Finish(PutIn(part, node), depth + 1);
        node.Children.RemoveAll(static child => child.Tag == "content");
        for (var i = 0; i < node.Children.Count; i++) node.Children[i] = Finish(node.Children[i], depth + 1);
        if (bakers.TryGetValue(node.Tag, out var baker)) node.Baked = baker.Bake(node);
        return node;
    }

    void ApplyStyles(TemplateNode node)
    {
        if (node["style"] is { } names)
        {
            node["style"] = null;
            foreach (var name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Reverse()) Apply(name, 0);
        }
        Apply("", 0);

        void Apply(string name, int depth)
        {
            if (!styles.TryGetValue((node.Tag, name), out var style))
            {
                if (name == "") return;
                throw node.Error($"there is no style \"{name}\" for <{node.Tag}>");
            }
            if (depth > 10) throw style.Error("styles come from each other without end");
            foreach (var (attribute, value) in style.Attributes)
                if (attribute is not ("tag" or "name" or "from"))
                    node.Attributes.TryAdd(attribute, value);
            foreach (var child in style.Children)
                if (node.Children.All(own => own.Tag != child.Tag))
                    node.Children.Insert(0, child.Copy());
            if (style["from"] is { } basis) Apply(basis, depth + 1);
        }
    }

    TemplateNode PutIn(TemplateNode part, TemplateNode use)
    {
        var values = new Dictionary<string, string>();
        foreach (var (name, value) in part.Attributes)
            if (name != "name")
                values[name] = use[name] ?? value;
        if (part.Children.Count != 1) throw part.Error("a part holds one outermost element");
        var root = part.Children[0].Copy();
        Fill(root);
        var changes = use.Copy();
        foreach (var name in values.Keys) changes[name] = null;
        return Change(root, changes);

        void Fill(TemplateNode node)
        {
            foreach (var (name, value) in node.Attributes.ToArray())
                if (value.Contains('{'))
                    node[name] = Placeholder().Replace(value, place =>
                        values.TryGetValue(place.Groups[1].Value, out var given) ? Sums.Fit(given, value, place) : place.Value);
            foreach (var child in node.Children) Fill(child);
        }
    }

    /// <summary>Lays the attributes of one element over another, and what stands in it over what stands there.</summary>
    TemplateNode Change(TemplateNode basis, TemplateNode changes)
    {
        foreach (var (name, value) in changes.Attributes) basis[name] = value;
        foreach (var child in changes.Children)
        {
            if (child["name"] is { } name && Named(basis, name) is { } same && (child.Tag == same.Tag || child.Tag == "change"))
                Change(same, child);
            else if (child.Tag == "change" && !parts.ContainsKey(basis.Tag))
                throw child.Error($"there is no \"{child["name"]}\" to change");
            else
                Place(child);
        }
        return basis;

        void Place(TemplateNode child)
        {
            var (holder, index) = Content(basis) ?? (basis, basis.Children.Count);
            holder.Children.Insert(index, child);
        }
    }

    static TemplateNode? Named(TemplateNode node, string name)
    {
        foreach (var child in node.Children)
            if ((child["name"] == name ? child : Named(child, name)) is { } found)
                return found;
        return null;
    }

    static (TemplateNode, int)? Content(TemplateNode node)
    {
        for (var i = 0; i < node.Children.Count; i++)
        {
            if (node.Children[i].Tag == "content") return (node, i);
            if (Content(node.Children[i]) is { } found) return found;
        }
        return null;
    }

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Placeholder();
}

/// <summary>Turns what stands in an element into something finished when its file is read, so that the game need not do it again.</summary>
public interface IBaker
{
    /// <summary>The elements that it works on.</summary>
    string Tag { get; }

    /// <summary>Makes the finished thing, if there is one, and takes the elements that went into it out of the node.</summary>
    object? Bake(TemplateNode node);

    /// <summary>Takes up an element of a shared file that is neither a style nor a part; false when it is not for this baker.</summary>
    bool Learn(TemplateNode node) => false;
}
