using Quarnel.Engine;

namespace Quarnel;

static class ViewExtensions
{
    extension(Component view)
    {
        /// <summary>The rectangle of a component in a window.</summary>
        public RectTransform Rect => (RectTransform)view.Transform;
    }

    extension(SceneObject view)
    {
        /// <summary>The rectangle of an object in a window.</summary>
        public RectTransform Rect => (RectTransform)view.Transform;
    }

    public static void ShowSprite(this Image image, string name) => image.Sprite = FindSprite(name);

    /// <summary>Draws an image pale and gray, for something that the player does not have yet.</summary>
    public static void SetFaded(this Image image, bool isFaded)
    {
        image.Color = Color.White.WithAlpha(isFaded ? 0.4f : 1);
        image.Object.SetGray(isFaded);
    }

    /// <summary>Scrolls a list whose rows have been exchanged to its top, and lets the rows rise in again.</summary>
    public static void Restart(this ScrollView list)
    {
        list.NormalizedPosition = new(0, 1);
        list.Content.Object.SetActive(false);
        list.Content.Object.SetActive(true);
    }

    /// <summary>Shows the first children and hides the rest, as for a row of stars.</summary>
    public static void ShowFirst(this Transform row, int count)
    {
        for (var i = 0; i < row.ChildCount; i++) row.Child(i).Object.SetActive(i < count);
    }

    /// <summary>Shows sprites in a row of icons, and hides the icons that are left over.</summary>
    public static void ShowIcons(this Transform row, IEnumerable<string> sprites)
    {
        var names = sprites.ToList();
        row.ShowFirst(names.Count);
        foreach (var (icon, name) in row.Children.Zip(names)) icon.Object.Get<Image>()!.ShowSprite(name);
    }
}
