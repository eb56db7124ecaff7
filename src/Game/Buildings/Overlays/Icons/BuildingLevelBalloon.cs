using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>
/// The level of a building; a tap leads to its upgrades. Where nothing can be done now, because it is fully grown or too dear, only a small
/// spot of colour is left, so that the others can be compared.
/// </summary>
public sealed class BuildingLevelBalloon : ButtonGridTileIcon
{
    private static readonly Vector2 StandingBack = new(0.4f);

    private readonly QVBText _level;
    private readonly LevelLabelView _label;

    // Whoever asks for levels wants to see all of them.
    public BuildingLevelBalloon(SceneObject root)
        : base(root, priority: 110, GridTileIconAssetCollection.AddPart(root))
    {
        _level = GridTileIconAssetCollection.Put(
            Button.Object, Build.Heading().White().Middle().Wide(GridTileIconAssetCollection.BalloonSize), 0.5f, 0.56f);
        _label = root.Add(new LevelLabelView(Button.Object.Get<Image>()!, _level));
    }

    public override bool ShowWhileTilesHidden => true;

    /// <summary>Whether it tells its level, instead of standing back.</summary>
    public bool IsLarge => _level.Object.IsActive;

    public void Initialize(int level, Action onClicked)
    {
        _label.Initialize(level);
        Initialize(onClicked);
    }

    /// <param name="canUpgrade">Asked again whenever the player has more money, or less.</param>
    public void StandBackUnless(Func<bool> canUpgrade, Balance balance)
    {
        StopListening();
        Listen<Action<Currencies, Currencies, FlyingCurrenciesData>>(
            (_, _, _) => Refresh(), on => balance.BalanceChangedEvent += on, on => balance.BalanceChangedEvent -= on);
        Refresh();

        void Refresh()
        {
            _level.Object.IsActive = canUpgrade();
            Button.Transform.Scale = IsLarge ? Vector2.One : StandingBack;
        }
    }
}
