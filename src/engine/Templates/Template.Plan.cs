/*
 * Splits instantiation into resolving and replaying. The constructor walks the nodes once, turns
 * tags into types and attributes into pairs of member and value, and builds a child plan for each
 * child object. Instantiate then creates the object, adds the components, sets the values, binds
 * the fields and recurses into the children. Both halves refer to components by index, so their
 * order must stay the same. Reported problems go to the error list if there is one, otherwise to
 * the log, and the work goes on.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Quarnel.Engine;

public sealed partial class Template
{
    /// <summary>The resolved steps that instantiate one element, computed once per template.</summary>
    sealed partial class Plan
    {
        static readonly string[] objectAttributes = ["name", "active", "layer", "tag", "class", "field"];
        /// <summary>
        /// Shared by all plans. A failed lookup is stored as null too, so it is not repeated.
        /// </summary>
        static readonly ConcurrentDictionary<(Type, string), MemberInfo?> members = [];

        readonly TemplateNode node;
        readonly Type transform;
        readonly List<Type> components = [];
        /// <summary>
        /// Component is an index into components, or -1 for the transform. Entries are applied in
        /// list order, so a later one for the same member wins.
        /// </summary>
        readonly List<(int Component, MemberInfo Member, object? Value)> values = [];
        readonly List<Plan> children = [];
        readonly string[] fields;
        /// <summary>
        /// The index in components of the one that the class attribute names, or -1 if there is
        /// none.
        /// </summary>
        readonly int owner = -1;
        readonly IAssetFinder? assets;
        /// <summary>
        /// Not null when a template is only being checked. This also loosens the array type in
        /// FindAsset.
        /// </summary>
        readonly List<TemplateException>? errors;

        public Plan(TemplateNode node, IAssetFinder? assets, List<TemplateException>? errors = null)
        {
            this.node = node;
            this.assets = assets;
            this.errors = errors;
            var kind = ElementKinds.Find(node.Tag);
            if (kind == null) Report($"there is no element <{node.Tag}>");
            transform = kind?.Transform ?? typeof(Transform);
            components.AddRange(kind?.Components ?? []);
            fields = node["field"]?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
            if (node["class"] is { } className)
            {
                if (ElementKinds.FindComponent(className) is { } type)
                {
                    owner = components.Count;
                    components.Add(type);
                }
                else
                {
                    Report($"there is no component \"{className}\"");
                }
            }
            // The range starts at -1 for the transform and ends with the components known so far,
            // those of the tag and the class. Components from child elements are added later, so
            // these attributes cannot reach them.
            foreach (var (name, text) in node.Attributes)
                if (!objectAttributes.Contains(name))
                    AddValue(name, text, node, -1, components.Count);
            if (node.Baked != null && !AddBaked(node.Baked))
                Report($"no component of <{node.Tag}> accepts a {node.Baked.GetType().Name}");
            foreach (var child in node.Children)
            {
                if (child.IsComponent) AddComponent(child);
                else children.Add(new Plan(child, assets, errors));
            }
        }

        /// <summary>
        /// The owners list is a stack of the class components above this element, the nearest one
        /// last. It is empty for the root, and a finished call leaves it as it was.
        /// </summary>
        public SceneObject Instantiate(Transform? parent, List<Component> owners)
        {
            var instance = new SceneObject(node["name"] ?? node.Tag, parent,
                transform == typeof(Transform) ? null : (Transform)Activator.CreateInstance(transform)!)
            {
                Tag = node["tag"] ?? "",
                Layer = node["layer"] is { } layer ? Layers.Find(layer) : parent?.Object.Layer ?? 0,
            };
            // Adding in list order makes instance.Components[i] the instance of components[i], on
            // which the indexes in values and owner rely.
            foreach (var type in components) instance.Add((Component)Activator.CreateInstance(type)!);
            foreach (var (component, member, value) in values)
                Set(member, component < 0 ? instance.Transform : instance.Components[component], value);
            // Binding comes before this element's own class is pushed, so a field attribute refers
            // to a class above it, never to its own. The children then see the new owner until it
            // is popped.
            if (fields.Length > 0) Bind(instance, owners);
            if (owner >= 0) owners.Add(instance.Components[owner]);
            foreach (var child in children) child.Instantiate(instance.Transform, owners);
            if (owner >= 0) owners.RemoveAt(owners.Count - 1);
            if (node["active"] is "no" or "false") instance.SetActive(false);
            return instance;
        }

        void AddComponent(TemplateNode child)
        {
            if (ElementKinds.FindComponent(child.Tag) is not { } type)
            {
                Report($"there is no component \"{child.Tag}\"", child);
                return;
            }
            var index = components.IndexOf(type);
            // A component that the tag, the class or an earlier element already supplies is
            // reused, so the attributes configure that one instead of adding a second.
            if (index < 0)
            {
                index = components.Count;
                components.Add(type);
            }
            foreach (var (name, text) in child.Attributes) AddValue(name, text, child, index, index + 1);
        }

        /// <summary>
        /// Gives the value to the first candidate from first up to, but not including, end that has
        /// the member. The search stops there even if the text does not fit the member's type.
        /// </summary>
        void AddValue(string name, string text, TemplateNode at, int first, int end)
        {
            for (var i = first; i < end; i++)
            {
                if (MemberNamed(i < 0 ? transform : components[i], name) is not { } member) continue;
                var type = TypeOf(member);
                try
                {
                    // The pattern needs a character after the "@", so a lone "@" is ordinary text.
                    // A key is stored unresolved and looked up in Set.
                    var value = type == typeof(string) && text is ['@', _, ..]
                        ? new TextKey(text[1..]) : TemplateValues.Read(type, text);
                    if (value is TextKey key && errors != null && assets is ITextFinder texts && texts.Find(key.Name) == null)
                        Report($"there is no text \"{key.Name}\"", at);
                    // A null from Read means that the text may name an asset, which is looked up
                    // now. Each instance later receives this same reference, not a copy.
                    values.Add((i, member, value ?? (assets == null ? null : FindAsset(type, text, at))));
                }
                catch (FormatException)
                {
                    Report($"{name}=\"{text}\" is not a valid {type.Name}", at);
                }
                return;
            }
            Report($"<{at.Tag}> has no {name}", at);
        }

        object? FindAsset(Type type, string text, TemplateNode at)
        {
            if (!type.IsArray)
            {
                var asset = assets!.Find(type, text);
                if (asset == null) Report($"there is no {type.Name} \"{text}\"", at);
                return asset;
            }
            var names = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // A check only asks whether the names resolve, so it uses an object array, which
            // accepts whatever the finder returns. A missing asset leaves a null entry.
            var list = Array.CreateInstance(errors == null ? type.GetElementType()! : typeof(object), names.Length);
            for (var i = 0; i < names.Length; i++) list.SetValue(FindAsset(type.GetElementType()!, names[i], at), i);
            return list;
        }

        bool AddBaked(object baked)
        {
            for (var i = 0; i < components.Count; i++)
                foreach (var property in components[i].GetProperties())
                    if (property.CanWrite && property.PropertyType == baked.GetType())
                    {
                        values.Add((i, property, baked));
                        return true;
                    }
            return false;
        }

        void Bind(SceneObject instance, List<Component> owners)
        {
            foreach (var field in fields)
            {
                TryParseField(field, out var name, out var index);
                var bound = false;
                // Going backwards finds the nearest owner with such a member, and the search ends
                // there.
                for (var i = owners.Count - 1; i >= 0 && !bound; i--)
                {
                    if (MemberNamed(owners[i].GetType(), name) is not { } member) continue;
                    bound = true;
                    var type = TypeOf(member);
                    if (index < 0) Set(member, owners[i], BoundValue(instance, type));
                    else SetEntry(member, owners[i], index, instance);
                }
                if (!bound) Report($"no class above has a field \"{name}\"");
            }
        }

        /// <summary>
        /// Entries may be bound in any order. Binding stars[2] to a null array creates one of
        /// length 3 with two null entries, and stars[0] then fills its place in that same array.
        /// </summary>
        void SetEntry(MemberInfo member, Component target, int index, SceneObject instance)
        {
            var type = TypeOf(member);
            var entryType = EntryTypeOf(type)!;
            var list = (IList?)(member is FieldInfo field ? field.GetValue(target) : ((PropertyInfo)member).GetValue(target));
            if (type.IsArray && (list == null || list.Count <= index))
            {
                // An array cannot grow, so a longer copy replaces it in the member. It has exactly
                // index + 1 entries, which keeps the loop below from calling Add on an array.
                var longer = Array.CreateInstance(entryType, index + 1);
                list?.CopyTo(longer, 0);
                Set(member, target, longer);
                list = longer;
            }
            else if (list == null)
            {
                list = (IList)Activator.CreateInstance(type)!;
                Set(member, target, list);
            }
            while (list.Count <= index) list.Add(null);
            list[index] = BoundValue(instance, entryType);
        }

        /// <summary>
        /// Tries the object itself, then its transform, then its components. If nothing fits, the
        /// problem is reported and the field is set to null.
        /// </summary>
        object? BoundValue(SceneObject instance, Type type)
        {
            object? part = type == typeof(SceneObject) ? instance
                : type.IsInstanceOfType(instance.Transform) ? instance.Transform : instance.Get(type);
            if (part == null) Report($"there is no {type.Name} on this element for the field");
            return part;
        }

        void Report(string text, TemplateNode? at = null)
        {
            var error = (at ?? node).Error(text);
            if (errors != null) errors.Add(error);
            else Log.Error(error.Message);
        }

        static MemberInfo? MemberNamed(Type type, string name) => members.GetOrAdd((type, name), static key =>
        {
            const BindingFlags Flags = BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase;
            var (type, name) = key;
            var properties = type.GetProperties(Flags).Where(property => property.CanWrite).ToArray();
            // An exact TemplateName comes before a property name, and a property before a field;
            // these last two ignore case. Properties without a setter are skipped.
            var found = Array.Find(properties, property => property.GetCustomAttribute<TemplateNameAttribute>()?.Name == name)
                ?? Array.Find(properties, property => property.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
            return (MemberInfo?)found ?? type.GetField(name, Flags);
        });

        /// <summary>Parses "title" or "stars[2]". The index is -1 if there is none.</summary>
        static bool TryParseField(string field, out string name, out int index)
        {
            // "stars[2]" splits into "stars", "2" and an empty string. Requiring that empty third
            // part rejects text after the bracket, as in "stars[2]x".
            var parts = field.Split('[', ']');
            name = parts[0];
            index = parts is [_, var number, ""] && int.TryParse(number, out var parsed) ? parsed : -1;
            return parts.Length == 1 || index >= 0;
        }

        /// <summary>
        /// The element type of an array, or the first type argument of a generic type such as a
        /// List. Null means that the member cannot take an index.
        /// </summary>
        static Type? EntryTypeOf(Type list) => list.GetElementType() ?? list.GetGenericArguments().FirstOrDefault();

        static Type TypeOf(MemberInfo member) =>
            member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;

        static void Set(MemberInfo member, object target, object? value)
        {
            // Looking the key up here rather than in the constructor lets each instantiation use
            // the current text. Without a finder or an entry, the key itself is shown, without its
            // "@".
            if (value is TextKey key) value = World.Current.ServiceOrNull<ITextFinder>()?.Find(key.Name) ?? key.Name;
            if (member is FieldInfo field) field.SetValue(target, value);
            else ((PropertyInfo)member).SetValue(target, value);
        }
    }
}

/// <summary>A text key that is resolved at each instantiation.</summary>
sealed record TextKey(string Name);
