using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Quarnel.Engine;

/// <summary>
/// Parses template files into expanded nodes: styles supply default attributes, parts are expanded where they are used,
/// and bakers do expensive work once.
/// <list type="bullet">
/// <item>A style, <c>&lt;style tag="button" name="yes" from="big" .../&gt;</c>, gives attributes to every button with
/// <c>style="yes"</c>; an unnamed style applies to all elements with that tag. <c>tag</c> may list several.</item>
/// <item>A part, <c>&lt;part name="price" amount="0"&gt;...&lt;/part&gt;</c>, is a custom element:
/// <c>&lt;price amount="20"/&gt;</c>
/// expands to the part's content, with <c>{amount}</c> replaced. Other attributes go to the part's root. A child
/// overrides the descendant with the same <c>name</c>, or is inserted at <c>&lt;content/&gt;</c> (by default, at the end).</item>
/// <item><c>from="shopWindow"</c> bases an element on another template and overrides it in the same way.</item>
/// </list>
/// </summary>
public sealed partial class TemplateReader
{
    readonly Dictionary<(string Tag, string Name), TemplateNode> styles;
    readonly Dictionary<string, TemplateNode> parts;
    readonly Dictionary<string, IBaker> bakers;
    readonly Func<string, TemplateNode?> findTemplate;
    Action<string>? onTag;

    /// <param name="findTemplate">Returns the unexpanded nodes of the template named by <c>from</c>.</param>
    public TemplateReader(Func<string, TemplateNode?>? findTemplate = null) : this(findTemplate ?? (_ => null), [], [], []) { }

    TemplateReader(Func<string, TemplateNode?> findTemplate, Dictionary<(string Tag, string Name), TemplateNode> styles,
        Dictionary<string, TemplateNode> parts, Dictionary<string, IBaker> bakers) =>
        (this.findTemplate, this.styles, this.parts, this.bakers) = (findTemplate, styles, parts, bakers);

    /// <summary>A reader that shares the styles, parts and bakers but resolves <c>from</c> differently.</summary>
    /// <param name="onTag">Called with each tag for which the reader looks up styles, a part or a baker.</param>
    public TemplateReader With(Func<string, TemplateNode?> findOther, Action<string>? onTag = null) =>
        new(findOther, styles, parts, bakers) { onTag = onTag };

    public void Add(IBaker baker) => bakers[baker.Tag] = baker;

    /// <summary>Registers the styles and parts of a file.</summary>
    public void AddSharedFile(string text, string file)
    {
        foreach (var node in Parse(text, file).Children)
            if (!AddShared(node))
                throw node.Error($"<{node.Tag}> is neither a style nor a part");
    }

    /// <summary>Registers a style, a part or a baker's definition. Returns false if the element is none of these.</summary>
    public bool AddShared(TemplateNode node)
    {
        if (node.Tag == "style") AddStyle(node);
        else if (node.Tag == "part") AddPart(node);
        else return bakers.Values.Any(baker => baker.AddDefinition(node));
        return true;
    }

    /// <summary>The tags of the elements to which a style applies.</summary>
    public static string[] TagsOf(TemplateNode style) =>
        style["tag"]?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? throw style.Error("a style needs a tag");

    /// <summary>Parses and expands a template file.</summary>
    public TemplateNode Read(string text, string file) => Expand(Parse(text, file));

    /// <summary>Expands the styles and parts that an element uses.</summary>
    public TemplateNode Expand(TemplateNode node) => Expand(node, 0);

    public static TemplateNode Parse(string text, string file)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(text),
                new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
            return Node(XDocument.Load(reader, LoadOptions.SetLineInfo).Root!);
        }
        catch (XmlException error)
        {
            throw new TemplateException(new SourceLocation(file, error.LineNumber), error.Message);
        }

        TemplateNode Node(XElement element)
        {
            var node = new TemplateNode(element.Name.LocalName, new SourceLocation(file, ((IXmlLineInfo)element).LineNumber));
            foreach (var attribute in element.Attributes()) node[attribute.Name.LocalName] = attribute.Value;
            foreach (var child in element.Elements()) node.Children.Add(Node(child));
            return node;
        }
    }

    void AddStyle(TemplateNode style)
    {
        foreach (var tag in TagsOf(style))
        {
            var key = (Tag: tag, Name: style["name"] ?? "");
            if (!styles.TryAdd(key, style)) throw style.Duplicate($"styles \"{key.Name}\" for <{key.Tag}>", styles[key]);
        }
    }

    void AddPart(TemplateNode part)
    {
        var name = part["name"] ?? throw part.Error("a part needs a name");
        if (!parts.TryAdd(name, part)) throw part.Duplicate($"parts \"{name}\"", parts[name]);
    }

    TemplateNode Expand(TemplateNode node, int depth)
    {
        if (depth > 40) throw node.Error("parts or templates include each other recursively");
        if (node["from"] is { } other)
        {
            var basis = findTemplate(other)?.Copy() ?? throw node.Error($"there is no template \"{other}\" to start from");
            node["from"] = null;
            basis["name"] ??= other;
            return Expand(Override(basis, node), depth + 1);
        }
        onTag?.Invoke(node.Tag);
        ApplyStyles(node);
        if (parts.TryGetValue(node.Tag, out var part)) return Expand(ExpandPart(part, node), depth + 1);
        node.Children.RemoveAll(static child => child.Tag == "content");
        for (var i = 0; i < node.Children.Count; i++) node.Children[i] = Expand(node.Children[i], depth + 1);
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
            if (depth > 10) throw style.Error("styles inherit from each other recursively");
            foreach (var (attribute, value) in style.Attributes)
                if (attribute is not ("tag" or "name" or "from"))
                    node.Attributes.TryAdd(attribute, value);
            foreach (var child in style.Children)
                if (node.Children.All(own => own.Tag != child.Tag))
                    node.Children.Insert(0, child.Copy());
            if (style["from"] is { } basis) Apply(basis, depth + 1);
        }
    }

    TemplateNode ExpandPart(TemplateNode part, TemplateNode use)
    {
        var values = new Dictionary<string, string>();
        foreach (var (name, value) in part.Attributes)
            if (name != "name")
                values[name] = use[name] ?? value;
        if (part.Children.Count != 1) throw part.Error("a part must have exactly one root element");
        var root = part.Children[0].Copy();
        Fill(root);
        var changes = use.Copy();
        foreach (var name in values.Keys) changes[name] = null;
        return Override(root, changes);

        void Fill(TemplateNode node)
        {
            foreach (var (name, value) in node.Attributes.ToArray())
                if (value.Contains('{'))
                    node[name] = Placeholder().Replace(value, match =>
                        values.TryGetValue(match.Groups[1].Value, out var given)
                            ? Arithmetic.Substitute(given, value, match) : match.Value);
            foreach (var child in node.Children) Fill(child);
        }
    }

    /// <summary>Overrides the attributes and children of <paramref name="basis"/>.</summary>
    TemplateNode Override(TemplateNode basis, TemplateNode changes)
    {
        foreach (var (name, value) in changes.Attributes) basis[name] = value;
        foreach (var child in changes.Children)
        {
            if (child["name"] is { } name && Named(basis, name) is { } same && (child.Tag == same.Tag || child.Tag == "change"))
                Override(same, child);
            else if (child.Tag == "change" && !parts.ContainsKey(basis.Tag))
                throw child.Error($"there is no \"{child["name"]}\" to change");
            else
                Insert(child);
        }
        return basis;

        void Insert(TemplateNode child)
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

/// <summary>Precomputes an element's content when its file is read, so that the game does not have to.</summary>
public interface IBaker
{
    /// <summary>The tag of the elements to bake.</summary>
    string Tag { get; }

    /// <summary>Returns the baked result, if any, and removes the consumed children from the node.</summary>
    object? Bake(TemplateNode node);

    /// <summary>Registers a definition from a shared file. Returns false if this baker does not handle the element.</summary>
    bool AddDefinition(TemplateNode node) => false;
}
