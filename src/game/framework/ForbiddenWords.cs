/*
 * Checks text against a word list that is loaded synchronously, once, when the instance is
 * created.
 */
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>The words that no name may contain.</summary>
public sealed class ForbiddenWords : Singleton<ForbiddenWords>
{
    /// <summary>
    /// A missing asset gives the filter empty text instead of a null error.
    /// </summary>
    readonly WordFilter filter =
        new(AssetManager.Instance.LoadAsset<TextAsset>(GameConfigs.GetTextPath(WordFilter.AssetName))?.Text ?? "");

    public bool AreIn(string text) => filter.Finds(text);
}
