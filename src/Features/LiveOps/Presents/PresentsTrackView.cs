using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.LiveOps;

/// <summary>
/// The reward track of the presents event, as stairs of parcels that lead to the main reward. Parcels are white until the player has the
/// tickets for them and has collected the rewards before; then their arrival is animated. A long track has several pages, with arrows
/// between them.
/// </summary>
public sealed class PresentsTrackView(Action<BuildingReward> showInfo) : Component
{
    private const float ParcelHeight = 73.5f, Floor = 940, FirstStep = 606, Step = 222, MainRewardX = 1640, MainRewardScale = 1.9f;
    private const int StepsOnPage = 5, Kinds = 6, ArrowHeight = 620;

    // Shadows of the stairs on the snow.
    private static readonly SurfaceStyle Shadows = (in brush, area) =>
    {
        var (dark, ground) = (Colour.Hex(0x2A5C9E, 0.28f), area.Top - Floor);
        for (var step = 0; step < StepsOnPage - 1; step++)
            Paint(brush, FirstStep + (Step * step), ground, 112);
        Paint(brush, MainRewardX, ground + 40, 214);

        void Paint(in ShapeBrush brush, float from, float y, float half)
        {
            var x = TextDirection.IsRightToLeft ? area.Right - from : area.X + from;
            brush.Polygon([new(x - half + 16, y), new(x + 30, y + (half / 2)), new(x + half + 70, y - 4), new(x + 20, y - (half / 2) - 4)], dark, dark);
        }
    };

    private Surface? _stage;
    private int _animatedParcels, _page, _currentStep = -1;
    private float _delay;

    /// <summary>Raised when the player clicks the button of a reward, to unwrap it or to buy it.</summary>
    public event Action<RewardTrackMilestone>? RewardClickedEvent;

    /// <summary>Makes the next call of <see cref="Show"/> turn to the page with the current step.</summary>
    public void ReturnToCurrentStep() => _currentStep = -1;

    /// <summary>Rebuilds the stairs.</summary>
    /// <param name="delay">Seconds before new parcels appear.</param>
    public void Show(PresentsEvent presentsEvent, Balance balance, float delay)
    {
        _delay = delay;

        // If the player has turned to another page, it stays until the current step changes.
        var current = Math.Max(0, presentsEvent.Milestones.FindIndex(milestone => !milestone.IsCollected));
        if (current != _currentStep)
            (_currentStep, _page) = (current, current / StepsOnPage);
        ShowPage(presentsEvent, balance);
    }

    private void ShowPage(PresentsEvent presentsEvent, Balance balance)
    {
        _stage?.Object.Destroy();
        _stage = New("Stairs").Add(new Surface(Shadows));
        _stage.Object.SetParent(Object);
        _stage.Object.Rect.Fill();
        _animatedParcels = 0;
        var milestones = presentsEvent.Milestones;
        var first = _page * StepsOnPage;
        var page = milestones.Skip(first).Take(StepsOnPage).ToArray();
        for (var step = 0; step < page.Length; step++)
        {
            var before = first + step == 0 ? 0 : milestones[first + step - 1].Milestone;
            var view = new StepView(_stage, presentsEvent, balance, page[step], before);
            if (step == page.Length - 1)
                AddMainReward(view);
            else
                AddStep(view, step);
        }
        if (_page > 0)
            AddArrow(-1, FirstStep - 100);
        if (first + StepsOnPage < milestones.Count)
            AddArrow(1, MainRewardX + 230);

        void AddArrow(int direction, float x)
        {
            var arrow = IconButton("arrow", size: 72);
            if (direction < 0 != TextDirection.IsRightToLeft)
                arrow.Icons[0].Transform.Rotation = 180;
            arrow.Clicked += () =>
            {
                _page += direction;
                ShowPage(presentsEvent, balance);
                var away = TextDirection.IsRightToLeft ? -direction * Step : direction * Step;
                _stage!.Object.Add(new Tweener(
                    Tween.Shift(new Vector2(away, 0), Vector2.Zero).Over(0.3f, Ease.Out), Tween.Fade(0, 1).Over(0.2f))
                { PlayOnStart = true });
            };
            _stage!.With(arrow, 0, 0, x, ArrowHeight);
        }
    }

    /// <summary>Adds the parcels of a step: coloured ones for the shown tickets, white ones for the rest.</summary>
    private void Pile(StepView view, int levels, float x, float floor, float size, int firstKind)
    {
        var full = view.Milestone.IsCollected ? levels : CountFull(view.Event.ShownTickets);
        var known = view.Milestone.IsCollected ? levels : Math.Min(full, CountFull(view.Event.LastShownProgress));
        for (var level = 0; level < levels; level++)
        {
            var kind = (firstKind + (level * 5)) % Kinds;
            var y = floor - (level * ParcelHeight * size);
            var missing = level < known ? null : view.Stage.Put("ui-parcel-missing", x, y, size);
            if (level >= full)
                continue;
            var parcel = view.Stage.Put($"ui-parcel-{kind + 1}", x + (kind % 3 * 6) - 6, y, size);
            if (missing != null)
                AnimateArrival(parcel, missing);
        }

        // The last case never divides by 0, even if two steps need the same number of tickets.
        int CountFull(long tickets) => tickets >= view.Milestone.Milestone ? levels
            : tickets <= view.Before ? 0
            : (int)((tickets - view.Before) * levels / (view.Milestone.Milestone - view.Before));
    }

    private void AnimateArrival(Image parcel, Image missing)
    {
        var start = _delay + 0.3f + (0.04f * _animatedParcels++);
        parcel.Object.Add(new Tweener(
            Tween.Fade(0, 1).After(start).Over(0.1f), Tween.Scale(1.25f, 1).After(start).Over(0.25f, Ease.BackOut))
        { PlayOnStart = true });
        missing.Object.Add(new Tweener(Tween.Fade(1, 0).After(start + 0.1f).Over(0.1f)) { PlayOnStart = true });
    }

    private void AddStep(StepView view, int step)
    {
        var (x, levels) = (FirstStep + (Step * step), step + 2);
        Pile(view, levels, x, Floor, 1, step * 2);
        AddReward(view, x, Floor - (levels * ParcelHeight), 116, new Vector2(150, 130));
        AddCount(view, x, Floor + 76);
    }

    private void AddMainReward(StepView view)
    {
        const int Levels = 3;
        const float Foot = Floor - 40;
        Pile(view, Levels, MainRewardX, Foot, MainRewardScale, firstKind: 0);
        AddReward(view, MainRewardX, Foot - (Levels * ParcelHeight * MainRewardScale), 220, new Vector2(400, 340), lift: 34);
        AddCount(view, MainRewardX, Floor + 88);
    }

    /// <param name="lift">Puts the lower corner of a building onto the top of its pile. A present or a button doesn't need it.</param>
    private void AddReward(StepView view, float x, float top, float size, Vector2 room, float lift = 0)
    {
        var (stage, milestone) = (view.Stage, view.Milestone);
        var isLastChance = milestone == view.Event.LastChanceMilestone;
        var canUnwrap = milestone.CanCollect && milestone == view.Event.NextMilestone;
        if (canUnwrap || isLastChance)
        {
            stage.With(EventScreenParts.Halo(size * 4.2f, Colour.White.WithAlpha(0.75f)), 0, 0, x, top - 60)
                .With(EventScreenParts.Halo(size * 2.4f, Colour.Hex(0xFFF3B8)), 0, 0, x, top - 60);
        }
        Component rewardView = canUnwrap
            ? Icon("present", size * 1.7f)
            : EventScreenParts.RewardPicture(milestone.Reward, size, room, showInfo);
        stage.With(rewardView, 0, 0, x, top - (canUnwrap || isLastChance ? size * 0.62f : (size * 0.34f) + lift));
        rewardView.Object.Add(new CurrencyAnimationSource()).Initialize(milestone);
        if (milestone.IsCollected)
            rewardView.With(Icon("done", 54), 0.92f, 0.16f);
        else if (canUnwrap)
            rewardView.Object.Add(new Tweener(Tween.Shift(Vector2.Zero, new Vector2(0, 16)).Over(0.5f, Ease.ThereAndBack))
            { Loop = true, PlayOnStart = true });
        if (isLastChance)
        {
            var price = Build.Price();
            price.Initialize(view.Event.LastChanceRewardPrice, view.Balance);
            price.Button.Clicked += () => RewardClickedEvent?.Invoke(milestone);
            stage.With(price.Button.Wide(210), 0, 0, x, top + 44);
        }
        else if (canUnwrap)
        {
            var unwrap = Button("parcels_unwrap").Wide(210);
            unwrap.Clicked += () => RewardClickedEvent?.Invoke(milestone);
            stage.With(unwrap, 0, 0, x, top + 44);
        }
    }

    private static void AddCount(StepView view, float x, float y)
    {
        var isNext = view.Milestone == view.Event.NextMilestone && !view.Milestone.IsAchieved;
        var text = isNext ? $"{view.Event.Tickets}/{view.Milestone.Milestone}" : $"{view.Milestone.Milestone}";
        view.Stage.With(CurrencyPicture.On(Chip(text: UIText.Literal(text)), CurrencyType.Ticket), 0, 0, x, y);
    }

    private readonly record struct StepView(Surface Stage, PresentsEvent Event, Balance Balance, RewardTrackMilestone Milestone, long Before);
}
