using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Oathfield.Analyser;

namespace Oathfield.Tests;

public class AnalyserTests
{
    [Theory]
    [InlineData("entity == null", true)]
    [InlineData("null != camera", true)]
    [InlineData("entity is null", true)]
    [InlineData("camera is not null", true)]
    [InlineData("camera is null or { Enabled: false }", true)]
    [InlineData("camera?.Far", true)]
    [InlineData("entity ?? camera.Entity", true)]
    [InlineData("entity ??= camera.Entity", true)]
    [InlineData("any == null", true)]
    [InlineData("entity.Alive()", false)]
    [InlineData("entity == camera.Entity", false)]
    [InlineData("camera.Target?.Width ?? 0", false)]
    public async Task ANullTestOnAThingOfTheSceneIsABuildError(string expression, bool refused)
    {
        string source = $$"""
            using Oathfield.Engine;
            static class Rule
            {
                static object Ask<T>(Entity entity, Camera camera, T any) where T : Component => {{expression}};
            }
            """;
        string[] assemblies = [typeof(object).Assembly.Location, Assembly("System.Runtime"), typeof(Entity).Assembly.Location];
        var compilation = CSharpCompilation.Create(
            "Rule", [CSharpSyntaxTree.ParseText(source)], assemblies.Select(path => MetadataReference.CreateFromFile(path)),
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));

        var found = await compilation.WithAnalyzers([new MissingThingAnalyser()]).GetAllDiagnosticsAsync();

        Assert.Equal(refused ? ["OATH001"] : [], found.Where(each => each.Severity == DiagnosticSeverity.Error).Select(each => each.Id));
    }

    private static string Assembly(string name) => System.Reflection.Assembly.Load(name).Location;
}
