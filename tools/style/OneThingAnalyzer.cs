using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Zarvo.Style;

/// <summary>
/// Refuses "(a, b) = (1, 2)", which must be read by counting; a swap and a result that is taken apart are fine. Also refuses
/// "return running = true", which hides that a flag of the object changes; with an out parameter it is fine.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class OneThingAnalyzer : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor Rule = new(
        "ZARVO001", "One statement does one thing", "One statement does one thing: {0}",
        "Style", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterSyntaxNodeAction(CheckTuple, SyntaxKind.SimpleAssignmentExpression);
        context.RegisterSyntaxNodeAction(CheckReturn, SyntaxKind.ReturnStatement);
    }

    static void CheckTuple(SyntaxNodeAnalysisContext context)
    {
        var assignment = (AssignmentExpressionSyntax)context.Node;
        if (assignment.Right is not TupleExpressionSyntax values) return;
        // What else may stand left of a tuple is a single variable that holds it.
        if (assignment.Left is not (TupleExpressionSyntax or DeclarationExpressionSyntax)) return;
        if (assignment.Left is TupleExpressionSyntax targets && Names(targets).SequenceEqual(Names(values))) return;
        context.ReportDiagnostic(Diagnostic.Create(Rule, assignment.GetLocation(), "write an assignment of its own for each of these"));
    }

    static void CheckReturn(SyntaxNodeAnalysisContext context)
    {
        if (((ReturnStatementSyntax)context.Node).Expression is not AssignmentExpressionSyntax assignment) return;
        if (context.SemanticModel.GetTypeInfo(assignment).Type?.SpecialType != SpecialType.System_Boolean) return;
        if (context.SemanticModel.GetSymbolInfo(assignment.Left).Symbol is not (IFieldSymbol or IPropertySymbol)) return;
        context.ReportDiagnostic(Diagnostic.Create(Rule, assignment.GetLocation(), "set the flag first, then return"));
    }

    static IEnumerable<string> Names(TupleExpressionSyntax tuple) =>
        tuple.Arguments.Select(part => part.Expression.WithoutTrivia().ToString()).OrderBy(name => name, StringComparer.Ordinal);
}
