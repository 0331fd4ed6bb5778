using System.Diagnostics.CodeAnalysis;

namespace Quarnel.Engine;

/// <summary>
/// A parsed template that instantiates a tree of scene objects. An element's attributes set the properties and fields of its
/// transform and components, searched in that order. <c>class</c> adds a game component, and <c>field="title"</c> binds the
/// element to a field of the nearest such component above it.
/// </summary>
public sealed partial class Template(string name, TemplateNode root)
{
    Plan? plan;
    IReadOnlyList<Template>? children;

    public string Name { get; } = name;

    public TemplateNode Root { get; } = root;

    /// <summary>The direct child objects, each as a template.</summary>
    public IReadOnlyList<Template> Children =>
        children ??= [.. Root.Children.Where(node => !node.IsComponent)
            .Select(node => new Template(node["name"] ?? node.Tag, node))];

    /// <summary>Instantiates the template. The object gets the template's name followed by "(Clone)".</summary>
    public SceneObject Create(Transform? parent = null) => Instantiate(Name + "(Clone)", parent);

    /// <summary>Instantiates the template under the given object name.</summary>
    public SceneObject Instantiate(string objectName, Transform? parent = null)
    {
        var world = World.Current;
        Prepare(world.ServiceOrNull<IAssetFinder>());
        return world.Build(() =>
        {
            var instance = plan.Instantiate(parent, []);
            instance.Name = objectName;
            return instance;
        });
    }

    /// <summary>
    /// Resolves the template and loads the assets it names, so that the first instantiation is fast. Thread-safe.
    /// </summary>
    [MemberNotNull(nameof(plan))]
    public void Prepare(IAssetFinder? assets) => plan ??= new Plan(Root, assets);

    /// <summary>Returns all errors that can be found without running the game.</summary>
    /// <param name="assets">Resolves asset names. If null, they are not checked.</param>
    public IReadOnlyList<TemplateException> Check(IAssetFinder? assets = null)
    {
        var errors = new List<TemplateException>();
        _ = new Plan(Root, assets, errors);
        return errors;
    }

    /// <summary>Wraps templates in an empty object; they become its <see cref="Children"/>.</summary>
    public static Template Wrap(string name, IReadOnlyList<Template> templates)
    {
        var root = new TemplateNode("object", templates[0].Root.Location) { ["name"] = name };
        foreach (var template in templates)
        {
            template.Root["name"] ??= template.Name;
            root.Children.Add(template.Root);
        }
        return new Template(name, root) { children = templates };
    }
}
