/*
 * Writes a small view to a temporary folder, points Content.Root at it and compares the faults
 * that Content.Check reports with the expected ones. The holder elements in a view decide which
 * context its bindings are checked against. Content.Root is shared state, so Dispose has to put
 * the former value back.
 */
using Tests;

namespace Game.Tests.Binding;

public sealed class BindingRuleTests : WorldTest
{
    /// <summary>
    /// Read when the test object is created, before the test changes the root.
    /// </summary>
    private readonly string _formerRoot = Content.Root;
    private readonly string _folder = Directory.CreateTempSubdirectory("binding").FullName;

    /// <summary>
    /// A null fault means that the view must pass. With a plain ContextHolder even Gold passes,
    /// while with no holder at all an unknown entry is reported.
    /// </summary>
    [Theory]
    [InlineData("""<PurseHolder/><Label bind="Gold"/><Label bind="Owner Gold" format="{0} {1}"/>""", null)]
    [InlineData("""<PurseHolder/><Label bind="gold"/>""", "PurseContext has no entry named \"gold\". Did you mean Gold?")]
    [InlineData("""<PurseHolder/><ProgressBar bind="Gold Most"/>""", "PurseContext has no entry named \"Most\".")]
    [InlineData("""<StoreroomHolder/><Label bind="Grain"/>""", null)]
    [InlineData("""<StoreroomHolder/><Label bind="Gold"/>""", "StoreroomContext has no entry named \"Gold\".")]
    [InlineData("""<ContextHolder/><Label bind="Gold"/>""", null)]
    [InlineData("""<Label bind="Nothing"/>""", "No context has an entry named \"Nothing\".")]
    [InlineData("""<GameObjectActiveSetter key="Nothing"/>""", "No context has an entry named \"Nothing\".")]
    [InlineData("""<Label bind="Gold Owner"/>""", "One entry only, or a format with a place for each")]
    [InlineData("""<Label bind="Gold" format="{0} of {1}"/>""", "{1} has no entry")]
    [InlineData("""<Label textKey="Nowhere"/>""", "No text has the key Nowhere.")]
    public void The_check_finds_what_no_context_has(string contents, string? fault)
    {
        File.WriteAllText(Path.Combine(_folder, "View.xml"), $"<Object anchor=\"stretch\">\n{contents}\n</Object>");
        Content.Root = _folder;
        Assert.Equal(fault == null ? [] : [$"View.xml(2): {fault}"], Content.Check().Select(static f => f.ToString()));
    }

    protected override void Dispose(bool disposing)
    {
        // The root moves away before its folder is deleted, so it doesn't point at a missing one.
        Content.Root = _formerRoot;
        Directory.Delete(_folder, true);
    }
}

/// <summary>A context that can only be created in a running game.</summary>
public sealed class StoreroomContext : TableContext<StoreroomContext>
{
    /// <summary>
    /// The entry names stand in a static table, apart from any instance. The value of Grain needs
    /// the UserDataFactory, but its name doesn't.
    /// </summary>
    private static readonly ContextTable<StoreroomContext> Table = new() { Values = { { "Grain", static _ => UserDataFactory.Instance.Instances.Count } } };

    public StoreroomContext() : base(Table) => Refresh();

    public override string ID => "Storeroom";
}

public sealed class StoreroomHolder : ContextHolder<StoreroomContext>;
