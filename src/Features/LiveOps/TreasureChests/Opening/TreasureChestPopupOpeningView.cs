using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>The screen around a chest that is being opened: its name, the last item, the earlier items, and how many are left.</summary>
public sealed class TreasureChestPopupOpeningView : Component
{
    private const int MaxUnknown = 9, Columns = 3;
    private const float UnknownSize = 104, PurposeWidth = 380;

    private static readonly SurfaceStyle Dark = (in brush, area) => brush.Fill(area, Surfaces.CardCorner, Colour.Hex(0x2A0E50, 0.5f));

    private readonly QVBText _name = Build.Text(default, new TextSize(60, true)), _hint = Build.Heading().White().Middle();

    // Explains what the last item is for, and appears beside it.
    private readonly QVBText _purpose = Build.Strong().White().Middle().Wrapped().Wide(PurposeWidth);
    private readonly ReceivedChestContentView _received = new();
    private readonly QVBText _insideText = Build.Strong().White().Middle();
    private readonly Stack _inside;
    private readonly PaddingBox _header;
    private readonly Tweener _showTweener, _hintTweener;

    // Shows how many chests wait for the player, if there is more than this one.
    private readonly BadgeView _chestCount = Build.Badge();
    private readonly Component[] _unknown = [.. Enumerable.Range(0, MaxUnknown).Select(_ =>
        Build.Framed(Dark, Build.Title(UIText.Literal("?")).White().Middle(), default).High(UnknownSize))];

    // There are two, because one item flies away while the next one appears.
    private readonly TreasureChestSingleRewardItem[] _items = [new(), new()];
    private TreasureChestSingleRewardItem? _current;
    private RewardItemData? _currentData;

    public TreasureChestPopupOpeningView()
    {
        _chestCount.Transform.Scale = new Vector2(1.6f);
        _header = Build.Banner(_name).With(_chestCount, 1, 0.06f, -44);
        _inside = Build.Column(
            Build.Near, _insideText,
            Build.Grid(Columns, Build.Tight, UnknownSize, _unknown).Wide((Columns * (UnknownSize + Build.Tight)) - Build.Tight).Centred());
        _showTweener = new Tweener(Tween.Shift(new Vector2(0, 220), Vector2.Zero).On(_header).Over(0.3f, Ease.BackOut));
        _hintTweener = new Tweener(Tween.Scale(1.25f, 1).On(_hint).Over(0.25f, Ease.Out));
        ChestView.TreasureChestTappedEvent += OnTapped;
        ChestView.TreasureChestRewardFlyStartEvent += OnRewardFlyStart;
        ChestView.TreasureChestClosedEvent += OnClosed;
        ContinueButton.Clicked += Continue;
        Build.New("Opening").Add(this).Object.Rect.Fill();
        Object.Add(_showTweener);
        Object.Add(_hintTweener);
        this.Over(_received, 0, 0.5f, 60, 40).Over(_inside, 1, 0.5f, -60, 40).Over(ChestView, 0.5f, 1, 0, -270)
            .Over(_header, 0.5f, 0, 0, 40).Over(_items[0], 0.5f, 0, 0, 160).Over(_items[1], 0.5f, 0, 0, 160)
            .Over(_purpose, 0.5f, 0, 380, 230).Over(_hint, 0.5f, 1, 0, -30).Over(ContinueButton, 0.5f, 1, 0, -30);
    }

    public TreasureChestView ChestView { get; } = new();

    public QVBButton ContinueButton { get; } = Build.Button("continue_message_simple").High(92).AtLeast(340);

    public void Initialize(TreasureChestType type, int chestCount)
    {
        _chestCount.SetAmount(chestCount > 1, chestCount);
        _name.LocalizedString = TreasureChest.GetName(type);
        var style = PopupHeaderStyleSettingsAssetCollection.GetAsset(TreasureChestAssetSettingsAssetCollection.GetAsset(type).PopupHeaderStyleSettings);
        _header.Object.Get<Ribbon>()!.Tone = style.Ribbon;
        _name.ApplyStyle(style.TitleTextStyleSettings);
        _hint.Object.IsActive = true;
        _hint.LocalizedString = Localization.Key(ChestView.TapsLeft > 1 ? "chest_tap" : "chest_tap_once");
        _purpose.LocalizedString = null;
        ContinueButton.Object.IsActive = false;
        _received.Clear();
        _inside.Object.IsActive = false;
        (_current, _currentData) = (null, null);
        _items.SetAllActive(false);
        _showTweener.PlayFromStart();
    }

    private void OnTapped(bool isAfterCooldown, bool isFinalTap)
    {
        _hintTweener.PlayFromStart();
        if (isFinalTap && isAfterCooldown)
            Continue();
        else if (ChestView.TapsLeft is var left and > 0)
            _hint.LocalizedString = Localization.Format(Localization.PluralKey("chest_knocks_left", left), Localization.Integer(left));
        else
            _hint.Object.IsActive = false;
    }

    private void OnRewardFlyStart(RewardItemData data)
    {
        PutAside();
        _current = _current == _items[0] ? _items[1] : _items[0];
        _currentData = data;
        _current.Initialize(data);
        _purpose.LocalizedString = data.Purpose;
        ShowInside();
    }

    private void OnClosed(bool hasLandmark)
    {
        // The player can't click the chest if a landmark follows, or if it is already leaving.
        ContinueButton.Object.IsActive = ChestView.IsInteractable;
        if (!hasLandmark)
            return;
        PutAside();
        _showTweener.PlayReverseFromEnd();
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
        _purpose.LocalizedString = null;
        _received.Add(_currentData);
        _currentData = null;
    }

    private void ShowInside()
    {
        var left = ChestView.RewardsLeft;
        _inside.Object.IsActive = left > 0;
        _insideText.LocalizedString = Localization.Format(Localization.PluralKey("chest_more_inside", left), Localization.Integer(left));
        for (var index = 0; index < _unknown.Length; index++)
            _unknown[index].Object.IsActive = index < left;
    }
}
