namespace Quarnel.Engine;

/// <summary>
/// The elements of window templates. Attributes are named after properties. The most common ones:
/// <code>
/// every element     anchor="right top"   left, right, wide, top, bottom, high, fill
///                   at="-20 -20"         offset from the anchor    size="92"  width="300"  height="80"   default: the content
///                   margin="24 0"        on stretched axes: left bottom right top, or horizontal and vertical
///                   minWidth maxWidth minHeight maxHeight         pivot="0.5 0"  localScale="1.2"  localAngles="0 0 10"
///                   grow="1"             share of the spare space in a row or column       floating="yes"  not laid out
/// &lt;text&gt;            text="@buyTitle"  fontSize  weight  color  align="center"  wrap="no"  lineHeight  cut="yes"
///                   minFontSize="28"     shrinks to fit                     outline  outlineWidth  outlineDrop  textPadding
/// &lt;image&gt; &lt;icon&gt;    sprite="diamond"  color  material  keepAspect  kind="tiled" or "filled"
///                   fillAmount  fillDirection="right"
/// &lt;panel&gt;           skin="paper"         a resizable background                 &lt;fill color="000000B0"&gt;  solid color
/// &lt;button&gt;          skin="green"  text="@buy"  and the attributes of text and image   reason="4 missing"
/// &lt;row&gt; &lt;column&gt;    gap="16"  padding="24"  align="center"  expand="yes"  stretch="no"
/// &lt;grid&gt;            cell="192 252"  columns="4"  gap  padding  align
/// &lt;toggle&gt;          isOn  onSkin="tabOpen"  holds "On" and "Off"        &lt;tabs&gt;  a row of them, one on at a time
/// &lt;slider&gt;          value  min  max  whole="yes"  interactable="no" for a progress bar   holds "Fill", "Handle"
/// &lt;scroll&gt;          horizontal="yes"  vertical="no"  step  elastic  inertia         holds "Content"
/// &lt;field&gt;           text  limit="12"  takes="number" or "name"                    holds "Placeholder"
/// &lt;dropdown&gt;        holds "Value" and "List", which holds "Item"
/// &lt;mask&gt;            radius="26"
/// </code>
/// To add a component to an element, nest it:
/// <c>&lt;panel skin="card"&gt;&lt;Row gap="16"/&gt;&lt;icon .../&gt;&lt;/panel&gt;</c>. Useful ones are
/// <see cref="CanvasGroup"/>, <see cref="Opening"/>, <see cref="LongPress"/>, <see cref="Mask"/> and <see cref="Canvas"/>.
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
        ElementKinds.Add<RectTransform>("field", typeof(Image), typeof(TextCaret), typeof(Label), typeof(TextField));
        ElementKinds.Add<RectTransform>("dropdown", typeof(Image), typeof(Dropdown));
    }
}
