using System.Reflection;
using System.Runtime.CompilerServices;

namespace Oathfield.Engine.Hosting;

/// <summary>
/// The runtime compiles a method when it is first called, which makes the first stone, the first death and the first window of
/// a battle cost several pictures each. This has it done beforehand.
/// </summary>
public static class Compiler
{
    private const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Compiles the stage, the physics library and the rules. It takes a few seconds: not for the game's thread.</summary>
    public static void CompileAhead()
    {
        Assembly[] assemblies = [typeof(Stage).Assembly, typeof(Jitter2.World).Assembly, Assembly.GetEntryAssembly()!];
        var methods =
            from type in assemblies.SelectMany(assembly => assembly.GetTypes())
            from method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own))
            where !method.ContainsGenericParameters && method.GetMethodBody() is not null
            select method;
        foreach (var method in methods)
        {
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }
}
