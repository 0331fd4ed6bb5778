namespace Quarnel.Engine;

/// <summary>
/// The elements of window templates. Names of attributes are those of the properties; the most used ones:
/// <code>
/// every element     anchor="right top"   what of the parent it holds on to: left, right, wide, top, bottom, high, fill
///                   at="-20 -20"         the way from there        size="92"  width="300"  height="80"   else the content decides
///                   margin="24 0"        room at the sides of a stretched one: left bottom right top, or sides and ends
///                   minWidth maxWidth minHeight maxHeight         pivot="0.5 0"  localScale="1.2"  localAngles="0 0 10"
///                   grow="1"             its share of the room that others leave in a row or column       floating="yes"  not placed by it
/// &lt;text&gt;            text="@buyTitle"  fontSize  weight  color  align="center"  wrap="no"  lineHeight  cut="yes"
///                   minFontSize="28"     becomes that small to fit          outline  outlineWidth  outlineDrop  textPadding
/// &lt;image&gt; &lt;icon&gt;    sprite="diamond"  color  material  keepAspect  kind="tiled" or "filled"  fillAmount  fillWay="right"
/// &lt;panel&gt;           skin="paper"         a face from the style sheet            &lt;fill color="000000B0"&gt;  plain colour
/// &lt;button&gt;          skin="green"  text="@buy"  and what a text and an image have   reason="4 missing"
/// &lt;row&gt; &lt;column&gt;    gap="16"  padding="24"  align="center"  expand="yes"  stretch="no"
/// &lt;grid&gt;            cell="192 252"  columns="4"  gap  padding  align
/// &lt;toggle&gt;          isOn  onSkin="tabOpen"  what stands in it as "On" and "Off"        &lt;tabs&gt;  a row of them, one on at a time
/// &lt;slider&gt;          value  min  max  whole="yes"  interactable="no" for a bar that is only looked at   holds "Fill", "Handle"
/// &lt;scroll&gt;          horizontal="yes"  vertical="no"  step  elastic  inertia         holds "Content"
/// &lt;field&gt;           text  limit="12"  takes="number" or "name"                    holds "Placeholder"
/// &lt;dropdown&gt;        holds "Value" and "List", and in there "Item"
/// &lt;mask&gt;            radius="26"
/// </code>
/// To give an element one more ability, write the component into it:
/// <c>&lt;panel skin="card"&gt;&lt;Row gap="16"/&gt;&lt;icon .../&gt;&lt;/panel&gt;</c>. Useful ones are <see cref="CanvasGroup"/>,
/// <see cref="Opening"/>, <see cref="LongPress"/>, <see cref="Mask"/> and <see cref="Canvas"/>.
/// </summary>
static class WindowElements
{
    public static void Add()
    {
        ElementKinds.Add<RectTransform>("rect");
        ElementKinds.Add<RectTransform>("canvas", typeof(Canvas));
        ElementKinds.Add<RectTransform>("text", typeof(Label));
        ElementKinds.Add<RectTransform>("image", typeof(Image));
        ElementKinds.Add<RectTransform>("icon", typeof(Image));
        ElementKinds.Add<RectTransform>("panel", typeof(Image));
        ElementKinds.Add<RectTransform>("fill", typeof(Fill));
        ElementKinds.Add<RectTransform>("backdrop", typeof(Backdrop));
        ElementKinds.Add<RectTransform>("mask", typeof(Mask));
        ElementKinds.Add<RectTransform>("row", typeof(Image), typeof(Row));
        ElementKinds.Add<RectTransform>("column", typeof(Image), typeof(Column));
        ElementKinds.Add<RectTransform>("grid", typeof(Image), typeof(Grid));
        ElementKinds.Add<RectTransform>("tabs", typeof(Image), typeof(Row), typeof(ToggleGroup));
        ElementKinds.Add<RectTransform>("button", typeof(Image), typeof(Label), typeof(Button));
        ElementKinds.Add<RectTransform>("toggle", typeof(Image), typeof(Label), typeof(Toggle));
        ElementKinds.Add<RectTransform>("slider", typeof(Image), typeof(Slider));
        ElementKinds.Add<RectTransform>("scroll", typeof(Image), typeof(Mask), typeof(ScrollView));
        ElementKinds.Add<RectTransform>("field", typeof(Image), typeof(FieldMark), typeof(Label), typeof(TextField));
        ElementKinds.Add<RectTransform>("dropdown", typeof(Image), typeof(Dropdown));
    }
}
