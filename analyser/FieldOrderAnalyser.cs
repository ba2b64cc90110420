/*
 * Warns of a constant that comes after a non-constant field of the same type in the same source
 * file. Inspect gets the symbol of a whole type, partial declarations together, and walks its
 * fields in the order GetMembers gives them. It keeps its state in locals, since concurrent
 * execution may run it for several types at once.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Oathfield.Analyser;

/// <summary>Keeps the constants of a class before its fields, in each of its files.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class FieldOrderAnalyser : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "OATH002",
        "Constant after a field",
        "The constant {0} stands after a field: constants come first",
        "Layout",
        DiagnosticSeverity.Warning,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterSymbolAction(Inspect, SymbolKind.NamedType);
    }

    private static void Inspect(SymbolAnalysisContext context)
    {
        if (context.Symbol is not INamedTypeSymbol { TypeKind: not TypeKind.Enum } type)
        {
            return;
        }

        var filesWithFields = new HashSet<SyntaxTree?>();
        // Implicitly declared fields, such as the backing fields of auto-properties, have no
        // declaration that could be moved.
        foreach (var field in type.GetMembers().OfType<IFieldSymbol>().Where(field => !field.IsImplicitlyDeclared))
        {
            if (!field.IsConst)
            {
                // Kept by syntax tree, so a field in one file of a partial class does not count
                // against a constant in another.
                filesWithFields.Add(field.Locations[0].SourceTree);
            }
            else if (filesWithFields.Contains(field.Locations[0].SourceTree))
            {
                context.ReportDiagnostic(Diagnostic.Create(Rule, field.Locations[0], field.Name));
            }
        }
    }
}
