namespace Quarnel.Engine;

/// <summary>Reads the attributes of clip elements.</summary>
static class ClipText
{
    extension(TemplateNode node)
    {
        public bool Is(string attribute) => node[attribute] is "yes" or "true";

        public float Number(string attribute, float otherwise) => node.Read(attribute, otherwise);

        /// <summary>Parses an optional attribute as a curve, interpolated as the element's <c>flow</c> specifies.</summary>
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
                throw node.Error($"{attribute}=\"{text}\" is not a list of keys");
            }
        }
    }
}
