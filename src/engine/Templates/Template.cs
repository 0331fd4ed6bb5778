using System.Diagnostics.CodeAnalysis;

namespace Quarnel.Engine;

/// <summary>
/// A finished template: makes a tree of scene objects each time it is asked. The attributes of an element are the properties
/// and fields of its transform and components, in that order; <c>class</c> names a component of the game, and
/// <c>field="title"</c> puts an element into a field of the nearest such component above it.
/// </summary>
public sealed partial class Template(string name, TemplateNode root)
{
    Plan? plan;
    IReadOnlyList<Template>? children;

    public string Name { get; } = name;

    public TemplateNode Root { get; } = root;

    /// <summary>The objects right below this one as templates of their own.</summary>
    public IReadOnlyList<Template> Children =>
        children ??= [.. Root.Children.Where(node => !node.IsComponent)
            .Select(node => new Template(node["name"] ?? node.Tag, node))];

    /// <summary>A new object made from this template, named after it with "(Clone)" behind.</summary>
    public SceneObject Create(Transform? parent = null) => Make(Name + "(Clone)", parent);

    /// <summary>The same under a name of its own.</summary>
    public SceneObject Make(string objectName, Transform? parent = null)
    {
        var world = World.Current;
        Prepare(world.ServiceOrNull<IAssetFinder>());
        return world.Build(() =>
        {
            var made = plan.Make(parent, []);
            made.Name = objectName;
            return made;
        });
    }

    /// <summary>
    /// Works out how to make this and gets the assets that it names, so that the first object comes at once. Any thread may do it.
    /// </summary>
    [MemberNotNull(nameof(plan))]
    public void Prepare(IAssetFinder? assets) => plan ??= new Plan(Root, assets);

    /// <summary>Everything wrong with this template that can be found without a game.</summary>
    /// <param name="assets">Looks for the assets that it names; without it they are not checked.</param>
    public IReadOnlyList<TemplateException> Check(IAssetFinder? assets = null)
    {
        var errors = new List<TemplateException>();
        _ = new Plan(Root, assets, errors);
        return errors;
    }

    /// <summary>An empty object around other templates, which are its <see cref="Children"/>.</summary>
    public static Template Hold(string name, IReadOnlyList<Template> templates)
    {
        var root = new TemplateNode("object", templates[0].Root.Place) { ["name"] = name };
        foreach (var template in templates)
        {
            template.Root["name"] ??= template.Name;
            root.Children.Add(template.Root);
        }
        return new Template(name, root) { children = templates };
    }
}
