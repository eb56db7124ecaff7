using Harborside.Game.Core;
using Harborside.Game.UI;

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
        TutorialQuitButton = new TutorialQuitButton(stage);
        AddHidden(TutorialMask, TutorialDialog);
        var buttons = new SceneObject("Buttons", new UIRect(), screen).Add(new SafeAreaRect { MaxAspect = SafeAreaRect.MaxHUDAspect });
        buttons.Over(TutorialQuitButton, 1, 0, -130, 124);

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

    public TutorialQuitButton TutorialQuitButton { get; }
}
