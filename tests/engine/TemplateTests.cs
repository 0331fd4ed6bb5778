/*
 * Checks how template text becomes scene objects with components, and how shared styles, parts and
 * colours take part in that. Instantiate reads a text, wraps it in a template and creates an
 * instance in the world of the test. Lamp and Street are the components that the texts refer to by
 * name. Some mistakes surface when the text is read, as exceptions, others only when the finished
 * template is checked, so the error tests are split along that line.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class TemplateTests : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);
    readonly TemplateReader reader = new();

    /// <summary>
    /// Registers the component classes of this assembly before the first test runs, so that
    /// elements such as &lt;Lamp&gt; are known to the reader.
    /// </summary>
    static TemplateTests() => ElementKinds.AddComponents(typeof(TemplateTests).Assembly);

    public void Dispose() => world.Dispose();

    public sealed class Lamp : Component
    {
        public float Power { get; set; }
        public string Words = "";
        public bool WasInitializedBeforeAwake;

        /// <summary>
        /// Awake notes whether the attribute had already been applied; a power of 0 would mean that
        /// it came too late.
        /// </summary>
        protected override void Awake() => WasInitializedBeforeAwake = Power > 0;
    }

    /// <summary>
    /// Filled through the field attribute in the template. The type of a field decides what is
    /// stored for an element: its component, its object or its transform.
    /// </summary>
    public sealed class Street : Component
    {
        public Lamp? first;
        public SceneObject? post;
        public Lamp[] lamps = [];
        public List<Transform> places = [];
    }

    /// <summary>
    /// The file name passed here returns in error locations, and the template's name becomes
    /// "street(Clone)" on the instance.
    /// </summary>
    SceneObject Instantiate(string text) => new Template("street", reader.Read(text, "street.xml")).Create();

    [Fact]
    public void Elements_become_objects_and_fill_the_fields_of_their_class()
    {
        // One element may fill several fields. The element for lamps[1] comes before the one for
        // lamps[0], so the index and not the order in the text decides the place.
        var instance = Instantiate("""
            <object class="Street">
              <object name="a" field="first post lamps[1]" localPosition="1 2 3"><Lamp power="2.5" words="hello"/></object>
              <object name="b" field="lamps[0] places[1]" active="no"><Lamp power="1"/></object>
            </object>
            """);
        var street = instance.Get<Street>()!;
        Assert.Equal("street(Clone)", instance.Name);
        Assert.Equal((2.5f, "hello", true), (street.first!.Power, street.first.Words, street.first.WasInitializedBeforeAwake));
        Assert.Equal(new Vector3(1, 2, 3), street.post!.Transform.LocalPosition);
        Assert.Equal([1, 2.5f], street.lamps.Select(lamp => lamp.Power));
        // The lamp of an inactive object is still assigned to its field.
        Assert.False(street.lamps[0].IsActiveAndEnabled);
        // Only index 1 of the list is named in the text, so the list has to grow past an entry
        // that nothing fills.
        Assert.Same(street.lamps[0].Transform, street.places[1]);
    }

    [Fact]
    public void Shared_styles_and_parts_can_be_overridden_at_the_point_of_use()
    {
        // The unnamed style applies to each Lamp, and the named one is laid over it: "strong"
        // raises the power to 9 but leaves the words "plain". A style may list several tags. The
        // part passes its light parameter on, 2 unless the use gives another value.
        reader.AddSharedFile("""
            <shared>
              <style tag="Lamp" power="1" words="plain"/>
              <style tag="Street Lamp" name="strong" power="9"/>
              <part name="pair" light="2">
                <object><object name="left"><Lamp power="{light}"/></object><object name="right"><Lamp style="strong"/></object></object>
              </part>
              <part name="crossing"><object><pair name="near"/></object></part>
            </shared>
            """, "shared.xml");
        var instance = Instantiate("""
            <object><pair name="one" light="5"/><pair name="two"><object name="left"><Street/></object></pair></object>
            """);
        var powers = instance.GetAllBelow<Lamp>().Select(lamp => (lamp.Power, lamp.Words));
        // Left and right lamp of the first pair, then of the second. Only the left ones follow
        // light, given as 5 and defaulting to 2.
        Assert.Equal([(5, "plain"), (9, "plain"), (2, "plain"), (9, "plain")], powers);
        // An object inside the use of a part that has the name of an existing one extends it, so
        // the Street joins the lamp on "left".
        Assert.NotNull(instance.Transform.Find("two/left")!.Object.Get<Street>());
        // Nested changes follow the names downwards: first the pair "near" within the crossing,
        // then "left" within that pair.
        instance = Instantiate("""<crossing><change name="near"><change name="left" tag="dark"/></change></crossing>""");
        Assert.Equal("dark", instance.Transform.Find("near/left")!.Object.Tag);
    }

    [Theory]
    [InlineData("<object>\n<lamp/></object>", 2, "no element <lamp>")]
    [InlineData("<object>\n<Lamp power=\"much\"/></object>", 2, "is not a valid Single")]
    [InlineData("<object>\n<ParticleSystem burst=\"9999999999\"/></object>", 2, "is not a valid Int32")]
    [InlineData("<object>\n\n<Lamp colour=\"red\"/></object>", 3, "has no colour")]
    [InlineData("<object class=\"Road\"/>", 1, "no component \"Road\"")]
    public void Errors_report_file_and_line(string text, int line, string expectedMessage)
    {
        // Reading succeeds for these texts. Check returns the errors as a list instead of
        // throwing, and each text must give exactly one.
        var error = Assert.Single(new Template("street", reader.Read(text, "street.xml")).Check());
        Assert.Equal(new SourceLocation("street.xml", line), error.Location);
        Assert.Contains(expectedMessage, error.Message);
    }

    /// <summary>
    /// Faults in the markup or in a style reference already stop the reader.
    /// </summary>
    [Theory]
    [InlineData("<object>\n<object></object>", 2)]
    [InlineData("<object>\n<object style=\"lost\"/></object>", 2)]
    public void Parse_errors_report_their_line(string text, int line) =>
        Assert.Equal(line, Assert.Throws<TemplateException>(() => reader.Read(text, "street.xml")).Location.Line);

    [Theory]
    [InlineData("<style tag='Lamp' name='strong' power='1'/>", "two styles \"strong\" for <Lamp>")]
    [InlineData("<style tag='Lamp' power='1'/>", "two styles \"\" for <Lamp>")]
    [InlineData("<part name='pair'><object/></part>", "two parts \"pair\"")]
    [InlineData("<color name='teal' value='208080'/>", "two colours \"teal\"")]
    public void Shared_definitions_must_have_unique_names(string element, string expectedMessage)
    {
        // The baker is added before the shared files are read because one of the cases defines a
        // colour.
        reader.Add(new ShapeBaker());
        reader.AddSharedFile($"<shared>\n\n{element}</shared>", "first.xml");
        var error = Assert.Throws<TemplateException>(() => reader.AddSharedFile($"<shared>\n{element}</shared>", "second.xml"));
        Assert.Equal(new SourceLocation("second.xml", 2), error.Location);
        Assert.Contains(expectedMessage, error.Message);
        Assert.Contains("first.xml(3)", error.Message);
    }
}
