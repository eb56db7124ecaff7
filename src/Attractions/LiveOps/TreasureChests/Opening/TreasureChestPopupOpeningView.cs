using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>What stands around a chest while it is opened: its name, what came out of it last, what before, and how much is still in it.</summary>
public sealed class TreasureChestPopupOpeningView : Component
{
    private const int MostUnknown = 9, Columns = 3;
    private const float UnknownSize = 104, PurposeWidth = 380;

    private static readonly SurfaceStyle Dark = (in brush, area) => brush.Fill(area, Surfaces.CardCorner, Colour.Hex(0x2A0E50, 0.5f));

    private TreasureChestSingleRewardItem? _current;
    private RewardItemData? _currentData;

    public required TreasureChestView ChestView { get; init; }

    public required QVBText Name { get; init; }

    public required QVBText Hint { get; init; }

    /// <summary>What the last thing is for, beside it.</summary>
    public required QVBText Purpose { get; init; }

    public required QVBButton ContinueButton { get; init; }

    public required ChestTally Tally { get; init; }

    public required SceneObject Inside { get; init; }

    public required QVBText InsideText { get; init; }

    public required IReadOnlyList<Component> Unknown { get; init; }

    /// <summary>One flies off while the next one comes.</summary>
    public required IReadOnlyList<TreasureChestSingleRewardItem> Items { get; init; }

    public static TreasureChestPopupOpeningView Create(TreasureChestView chest)
    {
        var (name, hint, tally) = (Build.Words(default, new TextSize(60, true)), Build.Heading("chest_tap").White().Middle(), ChestTally.Create());
        var ribbon = Build.Banner(name);
        var button = Build.Button("continue_message_simple").High(92).AtLeast(340);
        Component[] unknown = [.. Enumerable.Range(0, MostUnknown).Select(_ =>
            Build.Framed(Dark, Build.Title(UIText.Literal("?")).White().Middle(), default).High(UnknownSize))];
        var insideText = Build.Strong().White().Middle();
        var inside = Build.Column(
            Build.Near, insideText, Build.Grid(Columns, Build.Tight, UnknownSize, unknown).Wide((Columns * (UnknownSize + Build.Tight)) - Build.Tight).Centred());
        TreasureChestSingleRewardItem[] items = [TreasureChestSingleRewardItem.Create(), TreasureChestSingleRewardItem.Create()];
        var purpose = Build.Strong().White().Middle().Wrapped().Wide(PurposeWidth);
        var root = Build.New("Opening");
        root.Rect.Fill();
        var view = root.Add(new TreasureChestPopupOpeningView
        {
            ChestView = chest,
            Name = name,
            Hint = hint,
            Purpose = purpose,
            ContinueButton = button,
            Tally = tally,
            Inside = inside.Object,
            InsideText = insideText,
            Unknown = unknown,
            Items = items,
        });
        view.Over(tally, 0, 0.5f, 60, 40).Over(inside, 1, 0.5f, -60, 40).Over(chest, 0.5f, 1, 0, -270);
        view.Over(ribbon, 0.5f, 0, 0, 40).Over(items[0], 0.5f, 0, 0, 160).Over(items[1], 0.5f, 0, 0, 160);
        view.Over(purpose, 0.5f, 0, 380, 230).Over(hint, 0.5f, 1, 0, -30).Over(button, 0.5f, 1, 0, -30);
        chest.TreasureChestTappedEvent += view.OnTapped;
        chest.TreasureChestRewardFlyStartEvent += view.OnRewardFlyStart;
        chest.TreasureChestClosedEvent += view.OnClosed;
        button.Clicked += view.Continue;
        return view;
    }

    public void Initialize(TreasureChestType type)
    {
        Name.LocalizedString = TreasureChest.GetName(type);
        Hint.Object.IsActive = true;
        Hint.LocalizedString = Localization.Key("chest_tap");
        Purpose.LocalizedString = null;
        ContinueButton.Object.IsActive = false;
        Tally.Clear();
        Inside.IsActive = false;
        (_current, _currentData) = (null, null);
        foreach (var item in Items)
            item.Object.IsActive = false;
    }

    private void OnTapped(bool isAfterCooldown, bool isFinalTap)
    {
        if (isFinalTap && isAfterCooldown)
            Continue();
        else if (ChestView.TapsLeft is var left and > 0)
            Hint.LocalizedString = Localization.Format(Localization.PluralKey("chest_knocks_left", left), Localization.Integer(left));
        else
            Hint.Object.IsActive = false;
    }

    private void OnRewardFlyStart(RewardItemData data)
    {
        PutAside();
        _current = _current == Items[0] ? Items[1] : Items[0];
        _currentData = data;
        _current.Initialize(data);
        Purpose.LocalizedString = data.Purpose;
        ShowInside();
    }

    private void OnClosed(bool hasLandmark)
    {
        ContinueButton.Object.IsActive = !hasLandmark;
        if (hasLandmark)
            PutAside();
    }

    private void Continue()
    {
        PutAside();
        ContinueButton.Object.IsActive = false;
        ChestView.Leave();
    }

    private void PutAside()
    {
        if (_currentData == null)
            return;
        _current!.Vanish();
        Purpose.LocalizedString = null;
        Tally.Add(_currentData);
        _currentData = null;
    }

    private void ShowInside()
    {
        var left = ChestView.RewardsLeft;
        Inside.IsActive = left > 0;
        InsideText.LocalizedString = Localization.Format(Localization.PluralKey("chest_more_inside", left), Localization.Integer(left));
        for (var index = 0; index < Unknown.Count; index++)
            Unknown[index].Object.IsActive = index < left;
    }
}
