using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A floating text that rises above an object and disappears by itself, such as the amount that was earned.</summary>
public sealed class Pling : VisibilityStateMachine
{
    private readonly Tweener _move;
    private bool _isShown;

    public Pling(PlingType plingType)
    {
        PlingComponent = plingType switch
        {
            PlingType.Currency => new CurrencyPling(),
            PlingType.BuildingProperty => new BuildingPropertyPling(),
            _ => new TextPling(),
        };
        var row = PlingComponent.Object;
        row.Name = $"Pling {plingType}";
        row.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        Tweener = row.Add(new Tweener(Tween.Scale(0.3f, 1).Over(0.18f, Ease.BackOut), Tween.Fade(0, 1).Over(0.12f)));
        _move = row.Add(new Tweener(Tween.Shift(Vector2.Zero, new Vector2(0, 110)).Over(0.9f, Ease.Linear)));
        _move.FinishedPlaying += _ => Hide();
        row.Add(this);
    }

    /// <summary>The contents.</summary>
    public PlingComponent PlingComponent { get; }

    protected override void OnShown()
    {
        _isShown = true;
        _move.PlayIfStopped();
    }

    protected override void OnHidden()
    {
        if (_isShown)
            Object.Destroy();
    }
}
