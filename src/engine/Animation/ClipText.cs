namespace Quarnel.Engine;

/// <summary>The attributes that motions are written with.</summary>
static class ClipText
{
    extension(TemplateNode node)
    {
        public bool Is(string attribute) => node[attribute] is "yes" or "true";

        public float Number(string attribute, float otherwise) =>
            node[attribute] is { } text ? node.Value<float>(attribute, text) : otherwise;

        /// <summary>The keys of an attribute, if it is there; the element's <c>flow</c> says how they are joined.</summary>
        public Curve? Keys(string attribute, bool loops)
        {
            if (node[attribute] is not { } text) return null;
            var flow = node["flow"] is { } named ? node.Value<Flow>("flow", named) : Flow.Smooth;
            try
            {
                return new Curve(text, flow, loops);
            }
            catch (FormatException)
            {
                throw node.Error($"{attribute}=\"{text}\" is no row of keys");
            }
        }

        T Value<T>(string attribute, string text)
        {
            try
            {
                return (T)TemplateValues.Read(typeof(T), text)!;
            }
            catch (FormatException)
            {
                throw node.Error($"{attribute}=\"{text}\" is no {typeof(T).Name}");
            }
        }
    }
}
