using System;
using System.Collections.Generic;
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Analysis;

/// <summary>
/// Checks that no folder of the game uses types of a higher one, so that changes in a higher folder can't break those below it.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class Folders : DiagnosticAnalyzer
{
    /// <summary>
    /// Folders from the lowest to the highest. Features and screens may use each other, and no other folder uses the spare code.
    /// </summary>
    private static readonly string[][] FromGround = [["toolkit"], ["core"], ["title"], ["app", "ui"], ["spare"]];

    /// <summary>Folders that may use everything, because start-up and the content check connect all parts of the game.</summary>
    private static readonly string[] KnowAll = ["title/start/", "title/checks/"];

    /// <summary>
    /// Higher types that lower folders may use: those by which saving, signing in and drawing lots inform the player at once, and those
    /// that the rules of battle need.
    /// </summary>
    private static readonly string[] LeadUp = ["AppSettings", "DebugOptions", "MessageType", "ProjectManager", "StellanManager", "UIAlertPopup", "UIMessageOverlay"];

    /// <summary>Features that use no screens, so that their rules can change without them.</summary>
    private const string WithoutScreens = "app/parties/";

    private static readonly DiagnosticDescriptor Rule = new("FOLDER", "Lower folders name no higher ones",
        "'{0}' lies in game/{1}, above game/{2}: send a message that the higher folder hears, or move one of the two "
        + "(tools/analysis/Folders.cs lists the few exceptions)", "Design", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Compilation.AssemblyName != "Game" || !start.Options.AnalyzerConfigOptionsProvider.GlobalOptions.TryGetValue("build_property.projectdir", out string? game)) return;
            // Asking the compiler about every name would take as long as compiling, so only names that a higher type has are checked.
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
        bool hasScreens = !file.StartsWith(WithoutScreens, StringComparison.Ordinal);
        foreach (var name in model.SyntaxTree.GetRoot(context.CancellationToken).DescendantNodes().OfType<SimpleNameSyntax>())
        {
            if (hasScreens && (!heights.TryGetValue(name.Identifier.Text, out int highest) || highest <= height || LeadUp.Contains(name.Identifier.Text))) continue;
            var symbol = model.GetSymbolInfo(name, context.CancellationToken).Symbol;
            // Screens can also be opened without naming their types.
            if (symbol == null || (hasScreens && symbol is not INamedTypeSymbol { ContainingType: null })) continue;
            string home = symbol.DeclaringSyntaxReferences.Select(r => Place(r.SyntaxTree, game)).OrderBy(Height).FirstOrDefault() ?? "";
            if (Height(home) > height || (!hasScreens && Folder(home) == "ui")) context.ReportDiagnostic(Diagnostic.Create(Rule, name.GetLocation(), symbol.Name, Folder(home), Folder(file)));
        }
    }

    private static IEnumerable<BaseTypeDeclarationSyntax> Types(SyntaxNode root) =>
        root.DescendantNodes(static n => n is CompilationUnitSyntax or BaseNamespaceDeclarationSyntax).OfType<BaseTypeDeclarationSyntax>();

    /// <summary>Returns the file's path below the game's folder.</summary>
    private static string Place(SyntaxTree tree, string game) => tree.FilePath.StartsWith(game, StringComparison.Ordinal) ? tree.FilePath.Substring(game.Length).Replace('\\', '/') : "";

    private static string Folder(string file) => file.Split('/')[0];

    private static int Height(string file) => Array.FindIndex(FromGround, floor => floor.Contains(Folder(file)));
}
