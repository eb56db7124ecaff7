using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Pictures and texts of the weekly challenges, from the asset pack of the event.</summary>
public sealed class WeeklyChallengesEventAssets(EventAssetReader reader) : IGameplayEventAssets
{
    /// <summary>Picture in front of the reward on the HUD button; null for none.</summary>
    public Sprite? HudButtonFront { get; } = reader.OptionalImage("HudButtonFront");

    public Sprite HudButton { get; } = reader.Image("HudButton");

    Sprite IGameplayEventAssets.HUDImage => HudButton;

    public RemoteCurrencySprites ScoreIconSprites { get; } = reader.Currency(CurrencyType.WeeklyChallengeEventScore, prefix: "ScoreIcon");

    public HelpPanelAssets PanelOne { get; } = reader.Panel("PanelOne");

    public HelpPanelAssets PanelTwo { get; } = reader.Panel("PanelTwo");

    public ILocalizedString PanelThree { get; } = reader.Text("PanelThree");

    public Sprite TutorialCharacter { get; } = reader.Image("TutorialCharacter");

    public ILocalizedString Title { get; } = reader.Text("Title");
}
