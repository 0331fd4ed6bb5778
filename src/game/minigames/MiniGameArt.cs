namespace Quarnel;

/// <summary>The sprites of a mini-game's offer and results, and the suffix of its text for a win.</summary>
sealed record MiniGameArt(string Offer, string Won, string Helped, string WonText = "ContentText03")
{
    public static MiniGameArt? Of(int game) => game switch
    {
        MiniGameLevel.Pipes => new(
            "vq2_jsg_icon_027_xiushuiguan03", "vq2_jsg_icon_027_xiushuiguan01", "vq2_jsg_icon_027_xiushuiguan02"),
        MiniGameLevel.Spy => new(
            "vq2_zvq_icon_028_zhuojiandie", "vq2_zvq_icon_028_taozou", "vq2_zvq_icon_028_taozou", "ContentText02"),
        MiniGameLevel.DreamHouse => new(
            "vq2_cztt_icon_029_chouzhentubiao", "vq2_cztt_icon_029_chouzhentubiao01", "vq2_cztt_icon_029_chouzhentubiao02"),
        _ => null,
    };
}
