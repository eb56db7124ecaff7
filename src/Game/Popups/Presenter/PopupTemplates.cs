using System.Runtime.CompilerServices;
using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>Finds the popup that shows a request, by the request's class or one that it derives from.</summary>
public static class PopupTemplates
{
    private static readonly Dictionary<Type, Func<GameStage, Popup>> Templates = FindAll();

    /// <summary>The classes of requests that a popup of their own shows.</summary>
    public static IEnumerable<Type> Requests => Templates.Keys;

    /// <summary>Looks through all classes while the scene loads: the first popup would come some milliseconds later.</summary>
    public static void Prepare() => RuntimeHelpers.RunClassConstructor(typeof(PopupTemplates).TypeHandle);

    /// <summary>The class under which <see cref="Create"/> knows the popup of a request; null when nobody shows it.</summary>
    public static Type? Find(Type? request)
    {
        while (request != null && !Templates.ContainsKey(request))
            request = request.BaseType;
        return request;
    }

    public static Popup Create(Type request, GameStage stage) => Templates[request](stage);

    private static Dictionary<Type, Func<GameStage, Popup>> FindAll() =>
        TypeDiscovery.FindTypes(typeof(Popup)).ToDictionary(GetRequestType, TypeDiscovery.GetFactory<GameStage, Popup>);

    private static Type GetRequestType(Type popup)
    {
        while (!popup.IsGenericType || popup.GetGenericTypeDefinition() != typeof(Popup<>))
            popup = popup.BaseType!;
        return popup.GenericTypeArguments[0];
    }
}
