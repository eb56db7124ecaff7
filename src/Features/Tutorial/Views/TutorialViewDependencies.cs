using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>The UI that all tutorial views share: advisor, mask, pointers and captions, in front of everything else.</summary>
public sealed class TutorialViewDependencies
{
    public TutorialViewDependencies(GameStage stage)
    {
        var screen = new SceneObject("Tutorial", new UIRect(), stage.Screen);
        screen.Rect.Fill();
        var camera = stage.Screen.Get<Canvas>()!.Camera!;
        (Stage, TutorialMask, TutorialCaption) = (stage, new TutorialMask(camera), new TutorialCaption(camera));
        (TutorialPointer, TutorialSwipingPointer) = (new TutorialPointer(camera, TutorialDialog, TutorialCaption), new TutorialSwipingPointer(camera));
        TutorialQuitButton = new TutorialQuitButton(stage);
        AddHidden(TutorialMask, TutorialCaption, TutorialDialog);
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

    public TutorialCaption TutorialCaption { get; }

    public TutorialDialog TutorialDialog { get; } = new();

    public TutorialQuitButton TutorialQuitButton { get; }
}
