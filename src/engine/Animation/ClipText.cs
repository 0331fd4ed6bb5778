namespace Quarnel.Engine;

/// <summary>The attributes that motions are written with.</summary>
static class ClipText
{
    extension(TemplateNode node)
    {
        public bool Is(string attribute) => node[attribute] is "yes" or "true";

        public float Number(string attribute, float otherwise) => node.Read(attribute, otherwise);

        /// <summary>The keys of an attribute, if it is there; the element's <c>flow</c> says how they are joined.</summary>
        public Curve? Keys(string attribute, bool loops)
        {
            if (node[attribute] is not { } text) return null;
            var flow = node.Read("flow", Flow.Smooth);
            try
            {
                return new Curve(text, flow, loops);
            }
            catch (FormatException)
            {
                throw node.Error($"{attribute}=\"{text}\" is no row of keys");
            }
        }
    }
}
