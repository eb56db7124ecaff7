using System.Numerics;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.LiveOps;

/// <summary>
/// The wall of the advent calendar with all doors. Open doors show their rewards. If the player can open a door, today's is large and has a
/// button, and the other closed doors can be clicked too.
/// </summary>
public sealed class CalendarDoorsView : Component
{
    private const int Columns = AdventCalendarEvent.ItemsInRow, FullSizeRows = 3;
    private const float AboveLedge = 16, AboveSnow = 72;
    private const float Width = 1372, Storey = 264, Cell = 166, TodayCell = 262, TodaySize = 1.42f;

    private static readonly SurfaceStyle Boards = (in brush, area) =>
    {
        const float Board = Storey / 8, Post = 26;
        var groove = Colour.Hex(0x233F88);
        brush.Drop(area, 0, 26, 0.5f);
        for (var y = area.Top; y > area.Y + 1; y -= Board)
        {
            brush.Fill(new Rect(area.X, y - Board, area.Width, Board), 0, Colour.Hex(0x3F6CC4), Colour.Hex(0x3558AC));
            brush.Fill(new Rect(area.X, y - Board, area.Width, 3), 0, groove);
        }
        foreach (var x in new[] { area.X - 6, area.Right - Post + 6 })
        {
            brush.Fill(new Rect(x - 2, area.Y, Post + 4, area.Height), 0, groove);
            brush.Fill(new Rect(x, area.Y, Post, area.Height), 0, Colour.Hex(0xFFF6E4), Colour.Hex(0xCFDDF2));
        }
    };

    private Surface _wall = CreateWall();

    /// <summary>Raised when the player clicks a closed door and may open it. The argument is the index of the door.</summary>
    public event Action<int>? DoorClickedEvent;

    /// <summary>Raised when the player clicks a closed door but can't open any more today.</summary>
    public event Action? ClickedTooSoonEvent;

    /// <summary>Rebuilds the wall.</summary>
    /// <param name="opened">Index of the door that has just been opened; its reward is animated.</param>
    public void Show(AdventCalendarEvent calendar, int? opened = null)
    {
        _wall.Object.Destroy();
        var rows = (calendar.TotalEventDays + Columns - 1) / Columns;
        _wall = CreateWall();
        _wall.Object.SetParent(Object);
        _wall.Object.SiblingIndex = 0;
        _wall.Object.Rect.Fill();
        if (rows > FullSizeRows)
        {
            // A longer calendar has a higher and smaller wall, so that all doors stay in the window.
            _wall.Object.Rect.Pivot = new Vector2(0.5f, 1);
            _wall.Object.Rect.SizeDelta = new Vector2(0, (rows - FullSizeRows) * Storey);
            _wall.Transform.Scale = new Vector2((float)FullSizeRows / rows);
        }
        foreach (var (size, colour) in new[] { (1300, Colour.Hex(0x9CCBFF, 0.8f)), (680, Colour.Hex(0xFFE9A8)) })
            _wall.With(EventScreenParts.Halo(size, colour), 0, 0, Width / 2, 1.55f * Storey);
        PutAcross(calendar.Assets!.PopupHeader, Width + 65, bottom: 41);
        _wall.Put("ui-roof-penguin", 92, -38);
        _wall.Put("ui-roof-cat", 1262, -34);
        for (var row = 1; row < rows; row++)
            _wall.Put("ui-door-ledge", Width / 2, row * Storey);
        PutAcross(calendar.Assets.PopupFooter, Width - 26, bottom: (rows * Storey) + 54);
        var today = FindToday(calendar);
        var todayPlace = Vector2.Zero;
        for (var row = 0; row < rows; row++)
        {
            // Today's door is larger, so the others in its row get less space.
            var hasToday = today >= 0 && today / Columns == row;
            var cell = hasToday ? (Width - 40 - TodayCell) / (Columns - 1) : Cell;
            var x = hasToday ? 20 : (Width - (Columns * Cell)) / 2;
            for (var door = row * Columns; door < Math.Min((row + 1) * Columns, calendar.TotalEventDays); door++)
            {
                var (wide, y) = (door == today ? TodayCell : cell, ((row + 1) * Storey) - 4);
                if (door == today)
                    todayPlace = new Vector2(x + (wide / 2), y + 4);
                else
                    AddDoor(calendar, door, x + (wide / 2), y, opened == door);
                x += wide;
            }
        }
        if (today >= 0)
            AddToday(calendar, today, todayPlace.X, todayPlace.Y, today / Columns == rows - 1 ? AboveSnow : AboveLedge);
    }

    private static Surface CreateWall() => New("Wall").Add(new Surface(Boards));

    // Index of today's door, or of the first closed one if that is open already. -1 if the player can't open any.
    private static int FindToday(AdventCalendarEvent calendar)
    {
        if (!calendar.CanClaimReward || calendar.HaveAllRewardsBeenClaimed)
            return -1;
        var today = calendar.CurrentEventDay - 1;
        return calendar.HasIndexBeenClaimed(today) == null
            ? today
            : Enumerable.Range(0, calendar.TotalEventDays).First(door => calendar.HasIndexBeenClaimed(door) == null);
    }

    private void PutAcross(Sprite picture, float width, float bottom)
    {
        var scale = width / picture.Size.X;
        _wall.Put(picture, Width / 2, bottom - (picture.Size.Y * scale / 2), scale).Transform.SetFlipped(TextDirection.IsRightToLeft);
    }

    private void AddDoor(AdventCalendarEvent calendar, int door, float x, float y, bool isNew)
    {
        if (calendar.HasIndexBeenClaimed(door)?.Reward is { } reward)
        {
            _wall.PutDoor(calendar, door, x, y, isOpen: true);
            var rewardView = EventScreenParts.RewardPicture(reward, 90, new Vector2(96, 124));
            if (!reward.HasCurrencies)
                rewardView.With(Text(new UIText(Localization.Integer(1)), new TextSize(28, true)).White().Middle(), 0.5f, 0.9f);
            _wall.With(rewardView, 0, 0, x, y - 68);
            if (isNew)
                rewardView.Object.Add(new Tweener(Tween.Scale(0.2f, 1).Over(0.4f, Ease.BackOut)) { PlayOnStart = true });
        }
        else
        {
            var closed = _wall.PutDoor(calendar, door, x, y);
            closed.CatchesPointer = true;
            var button = FocusRing.Around(closed.Object.Add(new Button { TakesFocus = calendar.CanClaimReward }));
            if (calendar.CanClaimReward)
                button.Clicked += () => DoorClickedEvent?.Invoke(door);
            else
                button.Clicked += () => ShowTooSoon(closed);
        }
    }

    private void ShowTooSoon(Component door)
    {
        (door.Object.Get<Tweener>() ?? door.Shake()).PlayFromStart();
        ClickedTooSoonEvent?.Invoke();
    }

    private void AddToday(AdventCalendarEvent calendar, int door, float x, float y, float buttonHeight)
    {
        _wall.With(EventScreenParts.Halo(440, Colour.Hex(0xFFD25A)), 0, 0, x, y - 130).PutDoor(calendar, door, x, y, TodaySize);
        _wall.PutWreath(x, y, TodaySize);
        var open = Button("doors_open").Wide(204);
        open.Clicked += () => DoorClickedEvent?.Invoke(door);
        open.Breathe();
        _wall.With(open, 0, 0, x, y - buttonHeight);
    }
}
