using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>Makes a class a tutorial: the manager finds it by this line, and its view by the class that it shows.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class TutorialAttribute(TutorialType type) : Attribute
{
    public TutorialType Type => type;
}
