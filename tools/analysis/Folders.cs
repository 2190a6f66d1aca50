using System;
using System.Collections.Generic;
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Analysis;

/// <summary>The game's folders build on each other: whoever changes a higher one can't break those below it.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class Folders : DiagnosticAnalyzer
{
    /// <summary>From the ground up. Features and screens call each other, and nothing calls what is spare.</summary>
    private static readonly string[][] FromGround = [["toolkit"], ["core"], ["title"], ["app", "ui"], ["spare"]];

    /// <summary>Start-up and the content check join all that there is.</summary>
    private static readonly string[] KnowAll = ["title/start/", "title/checks/"];

    /// <summary>The few calls that lead up: what saving, signing in and drawing lots tell the player at once, and what the rules of battle ask.</summary>
    private static readonly string[] LeadUp = ["AppSettings", "DebugOptions", "MessageType", "ProjectManager", "StellanManager", "UIAlertPopup", "UIMessageOverlay"];

    private static readonly DiagnosticDescriptor Rule = new("FOLDER", "Lower folders name no higher ones",
        "'{0}' lies in game/{1}, above game/{2}: send a message that the higher folder hears, or move one of the two (tools/analysis/Folders.cs lists the few exceptions)", "Design", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Compilation.AssemblyName != "Game" || !start.Options.AnalyzerConfigOptionsProvider.GlobalOptions.TryGetValue("build_property.projectdir", out string? game)) return;
            // Asking the compiler about every name would cost as much as compiling: only those are asked about that a higher type has, too.
            var heights = start.Compilation.SyntaxTrees.SelectMany(tree => Types(tree.GetRoot()).Select(type => (Name: type.Identifier.Text, Height: Height(Place(tree, game)))))
                .ToLookup(static t => t.Name, static t => t.Height).ToDictionary(static t => t.Key, static t => t.Max());
            start.RegisterSemanticModelAction(model => Check(model, game, heights));
        });
    }

    private static void Check(SemanticModelAnalysisContext context, string game, Dictionary<string, int> heights)
    {
        var model = context.SemanticModel;
        string file = Place(model.SyntaxTree, game);
        int height = Height(file);
        if (height < 0 || KnowAll.Any(file.StartsWith)) return;
        foreach (var name in model.SyntaxTree.GetRoot(context.CancellationToken).DescendantNodes().OfType<SimpleNameSyntax>())
        {
            if (!heights.TryGetValue(name.Identifier.Text, out int highest) || highest <= height || LeadUp.Contains(name.Identifier.Text)) continue;
            if (model.GetSymbolInfo(name, context.CancellationToken).Symbol is not INamedTypeSymbol { ContainingType: null } type) continue;
            string home = type.DeclaringSyntaxReferences.Select(r => Place(r.SyntaxTree, game)).OrderBy(Height).FirstOrDefault() ?? "";
            if (Height(home) > height) context.ReportDiagnostic(Diagnostic.Create(Rule, name.GetLocation(), type.Name, Folder(home), Folder(file)));
        }
    }

    private static IEnumerable<BaseTypeDeclarationSyntax> Types(SyntaxNode root) =>
        root.DescendantNodes(static n => n is CompilationUnitSyntax or BaseNamespaceDeclarationSyntax).OfType<BaseTypeDeclarationSyntax>();

    /// <summary>Below the game's folder.</summary>
    private static string Place(SyntaxTree tree, string game) => tree.FilePath.StartsWith(game, StringComparison.Ordinal) ? tree.FilePath.Substring(game.Length).Replace('\\', '/') : "";

    private static string Folder(string file) => file.Split('/')[0];

    private static int Height(string file) => Array.FindIndex(FromGround, floor => floor.Contains(Folder(file)));
}
