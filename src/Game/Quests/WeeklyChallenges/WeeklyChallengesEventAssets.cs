/*
 * Gathers the pictures and texts of a week from a loaded asset, all or nothing.
 * TryLoadFromLoadedAsset reads the pieces one after the other and builds the record only when each
 * required one was found.
 */
using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>The pictures and texts of one week.</summary>
/// <param name="HudButtonFront">What stands in front of the prize on the button, if anything.</param>
public sealed record WeeklyChallengesEventAssets(
    Sprite? HudButtonFront, Sprite HudButton, RemoteCurrencySprites ScoreIconSprites, HelpPanelAssets PanelOne, HelpPanelAssets PanelTwo,
    ILocalizedString PanelThree, Sprite TutorialCharacter, ILocalizedString Title) : IGameplayEventAssets
{
    public static bool TryLoadFromLoadedAsset(
        LoadedAsset loadedAsset, [NotNullWhen(true)] out WeeklyChallengesEventAssets? assets, [NotNullWhen(false)] out string? error)
    {
        assets = null;
        // The only optional piece: its error is dropped, and a missing picture just leaves front
        // null.
        loadedAsset.TryGetImage("HudButtonFront", out var front, out _);
        // The chain stops at the first piece that fails, so error describes that piece and assets
        // is still null. A new required piece belongs in this chain, or its failure would go
        // unnoticed.
        if (!loadedAsset.TryGetImage("HudButton", out var button, out error)
            || !RemoteCurrencySprites.TryCreateFromLoadedAsset(
                CurrencyType.WeeklyChallengeEventScore, loadedAsset, withLocalizations: false, out var score, out error)
            || !HelpPanelAssets.TryLoadFromLoadedAsset(loadedAsset, "PanelOne", out var one, out error)
            || !HelpPanelAssets.TryLoadFromLoadedAsset(loadedAsset, "PanelTwo", out var two, out error)
            || !loadedAsset.TryGetText("PanelThree", out var three, out _, out error)
            || !loadedAsset.TryGetImage("TutorialCharacter", out var character, out error)
            || !loadedAsset.TryGetText("Title", out var title, out _, out error))
            return false;
        assets = new WeeklyChallengesEventAssets(front, button, score, one, two, three, character, title);
        return true;
    }
}
