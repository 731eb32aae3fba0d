using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Ostrelle.Analyzers;

/// <summary>
/// The folders of <c>src/Game</c> are rooms on floors. Code refers to its own floor and to those below. What counts is the
/// file that declares the type or member, so a part of a partial class may live with the subject that it speaks of.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class RoomAnalyzer : DiagnosticAnalyzer
{
    private const string Building = "/src/Game/";

    /// <summary>From the lowest up. A folder that isn't named here lies above them all: no other room may use it before it has its place.</summary>
    private static readonly string[][] floors =
    [
        ["Foundation"],
        ["Profile"],
        ["Screens"],
        ["Outreach", "Lessons"],
        ["Economy", "Avatar"],
        ["Match", "Gameplay", "Presentation", "Practice"],
        ["OnlinePlay"],
        ["Career", "Social", "Boards", "Settings"],
        ["Shell", "DevTools"],
    ];

    private static readonly DiagnosticDescriptor rule = new(
        "OST002", "Reference to a higher room of the game",
        "{2} must not know '{0}', which lives in {1}: move this code to {1}, or have {2} raise a Signal or declare a partial method for {1} to fill in",
        "Design", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterSyntaxNodeAction(Check, SyntaxKind.IdentifierName, SyntaxKind.GenericName);
    }

    private static void Check(SyntaxNodeAnalysisContext context)
    {
        if (RoomOf(context.Node.SyntaxTree) is not { } here || context.Node.IsPartOfStructuredTrivia()) return;
        var symbol = context.SemanticModel.GetSymbolInfo(context.Node, context.CancellationToken).Symbol;
        if (symbol is not (INamedTypeSymbol or IMethodSymbol or IPropertySymbol or IFieldSymbol or IEventSymbol)) return;
        var home = symbol.DeclaringSyntaxReferences.Select(part => RoomOf(part.SyntaxTree))
            .Where(room => room is not null).OrderBy(room => FloorOf(room!)).FirstOrDefault();
        if (home is not null && FloorOf(home) > FloorOf(here))
            context.ReportDiagnostic(Diagnostic.Create(rule, context.Node.GetLocation(), symbol.Name, home, here));
    }

    private static string? RoomOf(SyntaxTree tree)
    {
        var path = tree.FilePath.Replace('\\', '/');
        var start = path.LastIndexOf(Building, StringComparison.Ordinal);
        return start < 0 ? null : path.Substring(start + Building.Length).Split('/')[0];
    }

    private static int FloorOf(string room) => Array.FindIndex(floors, rooms => rooms.Contains(room)) is >= 0 and var floor ? floor : floors.Length;
}
