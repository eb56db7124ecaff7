using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// Shows what a level unlocks in the shop: first roads, then buildings. Buildings that earlier levels have already unlocked aren't marked
/// as new.
/// </summary>
public sealed class LevelUpRewardRecyclerScrollRect
    : RecyclerScrollRect<LevelUpPopupRewardView, LevelUpRewardRecyclerScrollRect.IRewardElement>
{
    public static readonly Vector2 ElementSize = new(420, 580);

    private const int VisibleElements = 3;

    private readonly Game _game;

    private LevelUpRewardRecyclerScrollRect(Game game) => _game = game;

    public interface IRewardElement : IRecyclerElement
    {
        Vector2 IRecyclerElement.Size => ElementSize;
    }

    public static LevelUpRewardRecyclerScrollRect Create(Game game)
    {
        var list = new LevelUpRewardRecyclerScrollRect(game)
        {
            Template = new(() => new LevelUpPopupRewardView(game.PopupManager)),
            Layout = new RecyclerLayout { ScrollDirection = Axis.Horizontal, Spacing = new Vector2(Build.Near) },
        };
        var step = VisibleElements * (ElementSize.X + Build.Near);
        return Build.Scrolled(list, Build.RowFade).Wide(step - Build.Near).High(ElementSize.Y + Build.Near).WithArrows(step);
    }

    public void Initialize(IReadOnlyList<BuildingProperties> buildings, int level)
    {
        Initialize(
        [
            .. _game.RoadsManager.GetRoadTypesUnlockedAtLevel(level).Select(static road => new RoadRewardElement(road)),
            .. buildings.Select(building => new BuildingRewardElement(
                building, new ManualBuildingImageData(_game.AccessoryIndexRegistrar.GetNextAccessoryIndex(building), Level: 0),
                IsNew: building.UnlockLevels[0] == level)),
        ]);
        Object.IsActive = Elements!.Count > 0;
        ScrollToElement(0);
    }

    protected override void InitializeElementView(LevelUpPopupRewardView view, IRewardElement element)
    {
        switch (element)
        {
            case BuildingRewardElement building:
                view.Initialize(building.BuildingProperties, building.BuildingImageData, building.IsNew);
                break;
            case RoadRewardElement road:
                view.Initialize(road.RoadType);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(element), element, null);
        }
    }

    public sealed record BuildingRewardElement(BuildingProperties BuildingProperties, IBuildingImageData BuildingImageData, bool IsNew) : IRewardElement;

    public sealed record RoadRewardElement(RoadType RoadType) : IRewardElement;
}
