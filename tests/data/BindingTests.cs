/*
 * Checks how templates bind their elements to the fields of component classes, and what is
 * reported when that fails. The first test reads a card from text and expects exactly one problem;
 * the second writes templates that include one another and checks the whole folder. Both rely on
 * the two card classes below, which the static constructor registers.
 */
using Quarnel.Engine;

namespace Quarnel.Data.Tests;

public sealed class BindingTests
{
    /// <summary>
    /// Binds just the fields that a card cannot do without, so that a case which adds one mistake
    /// yields one problem.
    /// </summary>
    const string Complete = """<text field="title"/><icon field="stars[0]"/>""";

    /// <summary>
    /// Must run before a template is read, or class="RatingCard" would name no known component.
    /// </summary>
    static BindingTests() => ElementKinds.AddComponents(typeof(BindingTests).Assembly);

    public abstract class TitledCard : Component
    {
        public Label title = null!;
    }

    /// <summary>
    /// Covers the kinds of field: inherited, array, nullable and filled by code. The last two may
    /// stay unbound without a report.
    /// </summary>
    public sealed class RatingCard : TitledCard
    {
        public Image[] stars = null!;
        public Button? getButton;
        public List<Label> rowsAddedByCode = [];
    }

    /// <summary>
    /// In the nested case the inner card takes both bindings of its own, so the outer one has only
    /// its star and lacks a title.
    /// </summary>
    [Theory]
    [InlineData(Complete + """<button field="getButn"/>""", "field=\"getButn\": no enclosing class has this field")]
    [InlineData(Complete + """<text field="getButton"/>""", "RatingCard.getButton needs a Button, which <text> does not have")]
    [InlineData(Complete + """<text field="title"/>""", "RatingCard.title is already bound at card.xml(1)")]
    [InlineData(Complete + """<button field="getButton[0]"/>""", "RatingCard.getButton is not a list")]
    [InlineData(Complete + """<icon field="stars[two]"/>""", "expected a name or name[index]")]
    [InlineData(Complete + """<icon field="stars[2]"/>""", "no element binds RatingCard.stars[1]")]
    [InlineData("""<icon field="stars[0]"/>""", "no element binds RatingCard.title")]
    [InlineData("""<text field="title"/>""", "no element binds RatingCard.stars")]
    [InlineData($"""<icon field="stars[0]"/><object class="RatingCard">{Complete}</object>""",
        "no element binds RatingCard.title")]
    public void A_wrong_or_missing_binding_is_reported(string children, string problem)
    {
        var root = new TemplateReader().Read($"""<object class="RatingCard">{children}</object>""", "card.xml");
        Assert.EndsWith(problem, Assert.Single(new Template("card", root).CheckBindings()).Message);
    }

    [Fact]
    public void A_base_template_is_checked_where_it_is_included()
    {
        using var content = new TemporaryContent();
        content.Write("windows/cardBase.xml", """<object class="RatingCard"><text field="title"/></object>""");
        content.Write("windows/goodCard.xml", """<object from="cardBase"><icon field="stars[0]"/></object>""");
        // The base lacks stars but is not reported by itself, since the card that includes it adds
        // them.
        Assert.Empty(content.Check());

        content.Write("windows/badCard.xml", """<object from="cardBase"/>""");
        Assert.EndsWith("no element binds RatingCard.stars", Assert.Single(content.Check()));
    }
}
