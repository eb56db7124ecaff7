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
    Sprite IGameplayEventAssets.HUDImage => HudButton;

    public static bool TryLoadFromLoadedAsset(
        LoadedAsset loadedAsset, [NotNullWhen(true)] out WeeklyChallengesEventAssets? assets, [NotNullWhen(false)] out string? error)
    {
        var reader = new EventAssetReader(loadedAsset);
        return reader.TryFinish(
            new WeeklyChallengesEventAssets(
                reader.OptionalImage("HudButtonFront"), reader.Image("HudButton"), reader.Currency(CurrencyType.WeeklyChallengeEventScore),
                reader.Panel("PanelOne"), reader.Panel("PanelTwo"), reader.Text("PanelThree"), reader.Image("TutorialCharacter"),
                reader.Text("Title")),
            out assets,
            out error);
    }
}
