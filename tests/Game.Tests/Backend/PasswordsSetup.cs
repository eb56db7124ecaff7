using System.Runtime.CompilerServices;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

internal static class PasswordsSetup
{
    /// <summary>Makes the passwords of all tests cheap to check, because thousands are checked.</summary>
    [ModuleInitializer]
    internal static void MakeCheap() => Passwords.Iterations = 1;
}
