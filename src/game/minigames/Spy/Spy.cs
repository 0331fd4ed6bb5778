using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>One of the ten spies, and the names of its assets.</summary>
/// <param name="portraitIndex">From 1 to 10. The women come first, and each sex counts its models downwards.</param>
public readonly record struct Spy(int portraitIndex)
{
    public const int Count = 10;
    const int Women = 3;

    /// <summary>The sprite on the poster.</summary>
    public string graffitiName => $"vq2_zvq_icon_juese{portraitIndex:00}";

    public string spyName => Format.Text($"spyName{portraitIndex:00}");

    /// <summary>The name of the figure's holder.</summary>
    public string modeName => $"{Sex}_jiandie{modeIndex:00}";

    bool IsWoman => portraitIndex <= Women;

    string Sex => IsWoman ? "nv" : "nan";

    int modeIndex => (IsWoman ? Women : Count) + 1 - portraitIndex;

    /// <summary>Draws different spies for a line-up that includes the wanted one. Both sexes are drawn equally often.</summary>
    public static List<Spy> DrawLineup(Spy wanted, int size, Random random)
    {
        var lineup = new List<Spy>();
        while (lineup.Count < size)
        {
            var spy = new Spy(random.Next(2) == 0 ? random.Next(Women, Count) + 1 : random.Next(Women) + 1);
            if (!lineup.Contains(spy)) lineup.Add(spy);
        }
        if (!lineup.Contains(wanted)) lineup[random.Next(size)] = wanted;
        return lineup;
    }

    /// <summary>Creates a holder with the body, the head and the hidden handcuffs, in this order.</summary>
    public SceneObject CreateFigure(Transform parent)
    {
        var assets = AssetManager.Instance;
        var holder = new SceneObject(modeName, parent);
        var body = Add(IsWoman ? "VQ_nv_sheng_putongnv_skin" : "VQ_nan_sheng_putongqinnian_skin");
        body.GetBelow<Worn>()!.Outfit = assets.Find<Outfit>($"VQ_{Sex}_jiandie{modeIndex:000}");
        Add($"VQ_{Sex}_tou_jiandie{modeIndex:000}");
        Add($"VQ_{Sex}_@beizhua").SetActive(false);
        return holder;

        SceneObject Add(string template) => assets.Find<Template>(template)!.Create(holder.Transform);
    }
}
