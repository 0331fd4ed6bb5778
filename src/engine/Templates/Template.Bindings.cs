using System.Reflection;

namespace Quarnel.Engine;

public sealed partial class Template
{
    /// <summary>
    /// Checks the bindings in both directions without instantiating anything. Every <c>field</c> attribute must name a member of
    /// an enclosing <c>class</c> that accepts the element. Every public field of such a class that holds an element, or an array
    /// of elements, must be bound unless it is nullable or read-only.
    /// </summary>
    public IReadOnlyList<TemplateException> CheckBindings()
    {
        var errors = new List<TemplateException>();
        new Plan(Root, assets: null, errors: []).CheckBindings([], errors);
        return errors;
    }

    sealed partial class Plan
    {
        public void CheckBindings(List<BindingScope> scopes, List<TemplateException> found)
        {
            foreach (var field in fields)
                if (BindingProblem(field, scopes) is { } problem)
                    found.Add(node.Error($"field=\"{field}\": {problem}"));

            var scope = owner >= 0 ? new BindingScope(components[owner]) : null;
            foreach (var child in children) child.CheckBindings(scope == null ? scopes : [.. scopes, scope], found);
            if (scope == null) return;
            foreach (var name in scope.Unbound()) found.Add(node.Error($"no element binds {scope.Class.Name}.{name}"));
        }

        string? BindingProblem(string field, List<BindingScope> scopes)
        {
            if (!TryParseField(field, out var name, out var index)) return "expected a name or name[index]";
            var scope = scopes.FindLast(each => MemberNamed(each.Class, name) != null);
            if (scope == null) return "no enclosing class has this field";

            var member = MemberNamed(scope.Class, name)!;
            var target = $"{scope.Class.Name}.{member.Name}";
            if (scope.Bind(member.Name, index, node) is { } first) return $"{target} is already bound at {first.Location}";
            if ((index < 0 ? TypeOf(member) : EntryTypeOf(TypeOf(member))) is not { } type) return $"{target} is not a list";
            var isProvided = type == typeof(SceneObject) || type.IsAssignableFrom(transform)
                || components.Any(type.IsAssignableFrom);
            return isProvided ? null : $"{target} needs a {type.Name}, which <{node.Tag}> does not have";
        }
    }

    /// <summary>Tracks which members of one <c>class</c> the elements inside it bind.</summary>
    sealed class BindingScope(Type type)
    {
        /// <summary>The binding elements by member name and list index; the index is -1 for a plain member.</summary>
        readonly Dictionary<(string Member, int Index), TemplateNode> bound = [];

        public Type Class => type;

        /// <summary>Records a binding. Returns the element that already has it, if any.</summary>
        public TemplateNode? Bind(string member, int index, TemplateNode node) =>
            bound.TryAdd((member, index), node) ? null : bound[(member, index)];

        /// <summary>The required fields without a binding, and the gaps in bound lists.</summary>
        public IEnumerable<string> Unbound()
        {
            var indexes = bound.Keys.ToLookup(key => key.Member, key => key.Index);
            var fields = type.GetFields(BindingFlags.Public | BindingFlags.Instance)
                .Where(IsRequired).Select(field => field.Name);
            var gaps =
                from list in indexes
                from index in Enumerable.Range(0, list.Max() + 1).Except(list)
                select $"{list.Key}[{index}]";
            return fields.Where(name => !indexes.Contains(name)).Concat(gaps);
        }

        static bool IsRequired(FieldInfo field)
        {
            var element = field.FieldType.GetElementType() ?? field.FieldType;
            var holdsElement = element == typeof(SceneObject) || element.IsAssignableTo(typeof(Transform))
                || element.IsAssignableTo(typeof(Component));
            return holdsElement && !field.IsInitOnly
                && new NullabilityInfoContext().Create(field).WriteState == NullabilityState.NotNull;
        }
    }
}
