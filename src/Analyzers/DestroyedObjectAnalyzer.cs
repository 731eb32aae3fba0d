/*
 * Reports an error where '?.', '??', '??=', 'is null' or 'is not null' tests an expression whose
 * type is EngineObject or derives from it. Initialize looks that type up for each compilation and
 * registers Check with it. Check finds the tested operand by the kind of syntax, then asks Derives
 * about the operand's type.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Ostrelle.Analyzers;

/// <summary>
/// A destroyed engine object reads as none only for <c>==</c>, <c>!=</c> and the conversion to bool. The language's own
/// tests for null see a living reference, so this rule forbids them on engine objects.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DestroyedObjectAnalyzer : DiagnosticAnalyzer
{
    /// <summary>
    /// Has to match the full name of the engine's class: if that is renamed or moved, the lookup
    /// finds nothing and the rule falls silent without an error.
    /// </summary>
    private const string BaseType = "Ostrelle.Engine.EngineObject";

    private static readonly DiagnosticDescriptor rule = new(
        "OST001", "Null test that takes destroyed engine objects for living ones",
        "'{0}' takes a destroyed {1} for a living one; test with '==', '!=' or as a bool",
        "Correctness", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        // Check may run on several threads at once. It is static and gets all it needs as
        // arguments, so keep it free of shared mutable state.
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            // Symbols belong to one compilation, so the type can't be kept in a static field. A
            // project that doesn't know the engine registers nothing.
            if (start.Compilation.GetTypeByMetadataName(BaseType) is not { } engineObject) return;
            start.RegisterSyntaxNodeAction(node => Check(node, engineObject),
                SyntaxKind.ConditionalAccessExpression, SyntaxKind.CoalesceExpression,
                SyntaxKind.CoalesceAssignmentExpression, SyntaxKind.IsPatternExpression);
        });
    }

    private static void Check(SyntaxNodeAnalysisContext context, INamedTypeSymbol engineObject)
    {
        // A binary expression can only be '??' here, because no other binary kind is registered;
        // adding one means telling them apart. Patterns without a null constant, such as 'is 5',
        // reach the last arm and end the check.
        var (tested, test) = context.Node switch
        {
            ConditionalAccessExpressionSyntax access => (access.Expression, "?."),
            BinaryExpressionSyntax coalesce => (coalesce.Left, "??"),
            AssignmentExpressionSyntax assignment => (assignment.Left, "??="),
            IsPatternExpressionSyntax { Pattern: ConstantPatternSyntax pattern } isNull when IsNull(pattern) => (isNull.Expression, "is null"),
            IsPatternExpressionSyntax { Pattern: UnaryPatternSyntax { Pattern: ConstantPatternSyntax pattern } } isNotNull when IsNull(pattern) =>
                (isNotNull.Expression, "is not null"),
            _ => (null, ""),
        };
        if (tested is null) return;
        var type = context.SemanticModel.GetTypeInfo(tested, context.CancellationToken).Type;
        if (type is not null && Derives(type, engineObject))
            context.ReportDiagnostic(Diagnostic.Create(rule, context.Node.GetLocation(), test, type.Name));
    }

    private static bool IsNull(ConstantPatternSyntax pattern) => pattern.Expression.IsKind(SyntaxKind.NullLiteralExpression);

    private static bool Derives(ITypeSymbol type, INamedTypeSymbol engineObject)
    {
        // A type parameter has no base type to walk, so its constraints are asked instead. The
        // recursion also follows T : U where U : EngineObject.
        if (type is ITypeParameterSymbol parameter) return parameter.ConstraintTypes.Any(t => Derives(t, engineObject));
        // The walk starts at the type itself, so EngineObject counts too. For Door : EngineObject
        // the second step matches.
        for (var level = type; level is not null; level = level.BaseType)
            if (SymbolEqualityComparer.Default.Equals(level, engineObject)) return true;
        return false;
    }
}
