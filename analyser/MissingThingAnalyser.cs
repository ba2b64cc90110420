/*
 * Reports code that asks whether an entity or component is null, be it by ==, !=, a pattern, ?.,
 * ?? or ??=. For each such operation Inspect gets the operand in question from TestedForNull,
 * strips implicit conversions from it with Bare, and reports it if IsOfTheScene accepts its type.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Oathfield.Analyser;

/// <summary>Makes a null test on an entity or a component a build error: a destroyed one is missing too, yet not null.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class MissingThingAnalyser : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "OATH001",
        "Null test on a thing of the scene",
        "A destroyed {0} is not null: ask Alive() instead",
        "Correctness",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterOperationAction(
            Inspect,
            OperationKind.Binary,
            OperationKind.IsPattern,
            OperationKind.ConditionalAccess,
            OperationKind.Coalesce,
            OperationKind.CoalesceAssignment);
    }

    private static void Inspect(OperationAnalysisContext context)
    {
        // Comparing with null can wrap the operand in an implicit conversion to object, so the
        // type is read beneath it.
        if (TestedForNull(context.Operation) is { } tested && Bare(tested).Type is { } type && IsOfTheScene(type))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, context.Operation.Syntax.GetLocation(), type.Name));
        }
    }

    /// <summary>
    /// Gives the operand whose absence is asked about, or null if the operation is no null test:
    /// both x == null and null == x give x.
    /// </summary>
    private static IOperation? TestedForNull(IOperation operation) => operation switch
    {
        IBinaryOperation { OperatorKind: BinaryOperatorKind.Equals or BinaryOperatorKind.NotEquals } test =>
            IsNull(test.RightOperand) ? test.LeftOperand : IsNull(test.LeftOperand) ? test.RightOperand : null,
        IIsPatternOperation test when AsksForNull(test.Pattern) => test.Value,
        IConditionalAccessOperation access => access.Operation,
        ICoalesceOperation coalesce => coalesce.Value,
        ICoalesceAssignmentOperation assignment => assignment.Target,
        _ => null,
    };

    /// <summary>
    /// Looks through not, and, or: "is not null" is a negation around the constant null. Type and
    /// property patterns count as no null test.
    /// </summary>
    private static bool AsksForNull(IPatternOperation pattern) => pattern switch
    {
        IConstantPatternOperation constant => IsNull(constant.Value),
        INegatedPatternOperation negated => AsksForNull(negated.Pattern),
        IBinaryPatternOperation both => AsksForNull(both.LeftPattern) || AsksForNull(both.RightPattern),
        _ => false,
    };

    /// <summary>
    /// An operation without a constant also has a null Value, so HasValue must be tested too.
    /// </summary>
    private static bool IsNull(IOperation operation) => Bare(operation).ConstantValue is { HasValue: true, Value: null };

    /// <summary>
    /// Only implicit conversions are peeled off; an explicit cast to object stays, and its type is
    /// then object.
    /// </summary>
    private static IOperation Bare(IOperation operation) =>
        operation is IConversionOperation { IsImplicit: true } conversion ? Bare(conversion.Operand) : operation;

    /// <summary>
    /// Climbs the base types until the name matches or the chain ends; a type parameter is judged
    /// by its constraints instead.
    /// </summary>
    private static bool IsOfTheScene(ITypeSymbol? type) => type switch
    {
        null => false,
        ITypeParameterSymbol parameter => parameter.ConstraintTypes.Any(IsOfTheScene),
        _ => type.Name == "SceneThing" || IsOfTheScene(type.BaseType),
    };
}
