using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A box that opens below a button.</summary>
public sealed class DropDown : Component
{
    private readonly CanvasGroup _group;
    private readonly Tweener _tweener;

    public DropDown(Component content)
    {
        var box = Build.Framed(Surfaces.Sheet(28, 8), content, Insets.All(Build.Far));
        box.Object.Rect.Pivot = new Vector2(0.5f, 1);
        _group = box.Object.Add(new CanvasGroup { BlocksPointers = false });
        _tweener = box.Object.Add(new Tweener(Tween.Scale(new Vector2(1, 0), Vector2.One).Over(0.2f, Ease.BackOut), Tween.Fade(0, 1).Over(0.1f)));
        _tweener.FinishedPlaying += _ => Object.IsActive = IsOpen;
        box.Object.IsActive = false;
        box.Object.Add(this);
    }

    public bool IsOpen
    {
        get;
        set
        {
            if (field == value)
                return;
            field = _group.BlocksPointers = value;
            if (value)
            {
                Object.IsActive = true;
                _tweener.PlayFromHere();
            }
            else if (IsLive)
            {
                _tweener.ReverseFromHere();
            }
            else
            {
                Object.IsActive = false;
            }
        }
    }
}
