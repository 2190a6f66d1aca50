using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Analysis;

/// <summary>
/// Suppresses the compiler's warning about required authored fields without a value. Content files set these fields before any code sees
/// the object, and the content check names each file that leaves one out. The compiler knows neither, and would ask for a value in the
/// constructor.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class AuthoredFields : DiagnosticSuppressor
{
    private static readonly SuppressionDescriptor IsAuthored = new("AUTHORED", "CS8618", "Content files set it");

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions { get; } = [IsAuthored];

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        foreach (var missing in context.ReportedDiagnostics)
        {
            // If the class has a constructor, the warning is reported there, and the field is its additional location.
            var place = missing.AdditionalLocations.FirstOrDefault() ?? missing.Location;
            if (place.SourceTree is not { } tree) continue;
            var member = context.GetSemanticModel(tree).GetDeclaredSymbol(tree.GetRoot(context.CancellationToken).FindNode(place.SourceSpan), context.CancellationToken);
            if (member?.GetAttributes().Any(static a => a.AttributeClass?.Name == "AuthoredAttribute" && a.NamedArguments.Any(static n => n is { Key: "Required", Value.Value: true })) == true)
                context.ReportSuppression(Suppression.Create(IsAuthored, missing));
        }
    }
}
