/*
 * Warns when an assignment, an increment or decrement, or a ref or out argument writes to a member
 * marked with AuthoredAttribute. Initialize hands the target of each such operation to Check,
 * which finds the member behind it and drops the cases that are allowed before it reports. Check
 * works only on its arguments and keeps no state, which concurrent execution requires.
 */
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Analysis;

/// <summary>
/// Reports code that changes assets or their records. They are shared by all code that reads them, so only content files and their own
/// class may fill them. Components and transforms are copies, which any code may change.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class AssetWrites : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new("ASSET", "Authored content is only read",
        "'{0}' comes from a content file that everybody shares: keep what changes in an object of its own", "Design", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterOperationAction(static c => Check(c, ((IAssignmentOperation)c.Operation).Target),
            OperationKind.SimpleAssignment, OperationKind.CompoundAssignment, OperationKind.CoalesceAssignment);
        context.RegisterOperationAction(static c => Check(c, ((IIncrementOrDecrementOperation)c.Operation).Target), OperationKind.Increment, OperationKind.Decrement);
        context.RegisterOperationAction(static c =>
        {
            // Parameters declared with in don't match, because the called method can't write
            // through them. An argument without a parameter gives null, which matches neither
            // kind.
            if (((IArgumentOperation)c.Operation).Parameter?.RefKind is RefKind.Ref or RefKind.Out) Check(c, ((IArgumentOperation)c.Operation).Value);
        }, OperationKind.Argument);
    }

    private static void Check(OperationAnalysisContext context, IOperation target)
    {
        if (target is ITupleOperation tuple)
        {
            foreach (var element in tuple.Elements) Check(context, element);
            return;
        }
        // In tier.Costs[2] = 5 the member to judge is Costs, since a new entry changes the shared
        // array itself. The warning then marks tier.Costs without the index.
        if (target is IArrayElementReferenceOperation entry) target = entry.ArrayReference;
        // An object initializer fills a new object, which isn't shared yet.
        if (target is not IMemberReferenceOperation { Instance: not IInstanceReferenceOperation { ReferenceKind: InstanceReferenceKind.ImplicitReceiver } } member) return;
        if (!member.Member.GetAttributes().Any(static a => a.AttributeClass?.Name == "AuthoredAttribute")) return;
        for (var type = member.Member.ContainingType; type != null; type = type.BaseType)
            if (type.Name is "Component" or "Transform") return;
        // The outer loop goes from the writing class out through those that enclose it, the inner
        // one up through base classes. So classes derived from the member's class or nested in it
        // may write too, but its base class may not. Comparing original definitions makes a
        // generic class match whatever its type arguments are.
        for (var place = context.ContainingSymbol.ContainingType; place != null; place = place.ContainingType)
            for (var type = place; type != null; type = type.BaseType)
                if (SymbolEqualityComparer.Default.Equals(type.OriginalDefinition, member.Member.ContainingType.OriginalDefinition)) return;
        context.ReportDiagnostic(Diagnostic.Create(Rule, member.Syntax.GetLocation(), member.Member.Name));
    }
}
