/*
 * Checks text against a word filter built when the singleton is created; after Drop, the next use
 * loads the word list again.
 */
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Words that are not allowed in player names.</summary>
public sealed class ForbiddenWords : Singleton<ForbiddenWords>
{
    readonly WordFilter filter =
        new(AssetManager.Instance.LoadAsset<TextAsset>(GameConfigs.GetTextPath(WordFilter.AssetName))?.Text ?? "");

    public bool AreIn(string text) => filter.Matches(text);
}
