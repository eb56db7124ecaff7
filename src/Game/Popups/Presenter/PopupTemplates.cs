using System.Runtime.CompilerServices;
using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>Builds a new instance of the popup class that implements it. Nothing else makes a popup known.</summary>
public interface IPopupTemplate
{
    static abstract Popup Create();
}

/// <summary>Finds the popup that shows a request, by the request's class or one that it derives from.</summary>
public static class PopupTemplates
{
    private static readonly Dictionary<Type, Func<Popup>> Templates = FindAll();

    /// <summary>Looks through all classes while the scene loads: the first popup would come some milliseconds later.</summary>
    public static void Prepare() => RuntimeHelpers.RunClassConstructor(typeof(PopupTemplates).TypeHandle);

    /// <summary>The class under which <see cref="Create"/> knows the popup of a request; null when nobody shows it.</summary>
    public static Type? Find(Type? request)
    {
        while (request != null && !Templates.ContainsKey(request))
            request = request.BaseType;
        return request;
    }

    public static Popup Create(Type request) => Templates[request]();

    private static Dictionary<Type, Func<Popup>> FindAll() => FoundClasses.With(typeof(IPopupTemplate))
        .ToDictionary(GetRequestType, type => FoundClasses.GetMethod<Func<Popup>>(type, nameof(IPopupTemplate.Create)));

    private static Type GetRequestType(Type popup)
    {
        while (!popup.IsGenericType || popup.GetGenericTypeDefinition() != typeof(Popup<>))
            popup = popup.BaseType!;
        return popup.GenericTypeArguments[0];
    }
}
