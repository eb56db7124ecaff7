using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>The UI that all tutorial views share: advisor, mask and pointers, in front of everything else.</summary>
public sealed class TutorialViewDependencies
{
    public TutorialViewDependencies(GameStage stage)
    {
        var screen = new SceneObject("Tutorial", new UIRect(), stage.Screen);
        screen.Rect.Fill();
        var camera = stage.Screen.Get<Canvas>()!.Camera!;
        (Stage, TutorialMask) = (stage, new TutorialMask(camera));
        (TutorialPointer, TutorialSwipingPointer) = (new TutorialPointer(camera, TutorialDialog), new TutorialSwipingPointer(camera));
        TutorialQuitButtons = new TutorialQuitButtons(stage);
        AddHidden(TutorialMask, TutorialDialog);
        TutorialQuitButtons.Object.SetParent(screen);

        // In a small window there is no other place for the hand than in front of the button.
        AddHidden(TutorialPointer, TutorialSwipingPointer);

        void AddHidden(params ReadOnlySpan<Component> views)
        {
            foreach (var view in views)
            {
                view.Object.IsActive = false;
                view.Object.SetParent(screen);
            }
        }
    }

    public GameStage Stage { get; }

    public TutorialMask TutorialMask { get; }

    public TutorialPointer TutorialPointer { get; }

    public TutorialSwipingPointer TutorialSwipingPointer { get; }

    public TutorialDialog TutorialDialog { get; } = new();

    public TutorialQuitButtons TutorialQuitButtons { get; }
}
