using System.Runtime.CompilerServices;
using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>Finds the popup that shows a request, by the class of the request or one of its base classes.</summary>
public static class PopupTemplates
{
    private static readonly Dictionary<Type, Func<GameStage, Popup>> Templates = FindAll();

    /// <summary>The classes of requests for which there is a popup.</summary>
    public static IEnumerable<Type> Requests => Templates.Keys;

    /// <summary>Searches all classes for popups while the scene loads, so that the first popup opens without a delay.</summary>
    public static void Prepare() => RuntimeHelpers.RunClassConstructor(typeof(PopupTemplates).TypeHandle);

    /// <summary>
    /// Returns the class with which <see cref="Create"/> can create the popup for a request, or null if there is no popup.
    /// </summary>
    public static Type? Find(Type? request)
    {
        while (request != null && !Templates.ContainsKey(request))
            request = request.BaseType;
        return request;
    }

    public static Popup Create(Type request, GameStage stage) => Templates[request](stage);

    /// <summary>Returns the class of the requests that a class of popups shows.</summary>
    public static Type GetRequestType(Type popup)
    {
        while (!popup.IsGenericType || popup.GetGenericTypeDefinition() != typeof(Popup<>))
            popup = popup.BaseType!;
        return popup.GenericTypeArguments[0];
    }

    private static Dictionary<Type, Func<GameStage, Popup>> FindAll() =>
        TypeDiscovery.FindTypes(typeof(Popup)).ToDictionary(GetRequestType, TypeDiscovery.GetFactory<GameStage, Popup>);
}
