/*
 * Times the engine's basic work apart from the game: the life of components, copies of a template,
 * and the loading of content. Life and Copying build trees of Idle components, whose only work is
 * to count frames. Loading writes BenchAsset files to a temporary folder, points Content.Root
 * there and back, and then reads one of the game's own templates.
 */
using Engine;

namespace Bench;

/// <summary>
/// Its field names are the attribute names in the files that Loading writes, so both must change
/// together.
/// </summary>
public sealed class BenchAsset : Asset
{
    [Authored] public int level;
    [Authored] public string title = "";
    [Authored] public BenchAsset? next;
    [Authored] public int[] costs = [];
}

/// <summary>Measures objects, templates and content files.</summary>
public static class EngineBench
{
    private const int Components = 10_000;

    private sealed class Idle : Component
    {
        [Authored] public SceneObject? target;
        [Authored] public int number;

        protected override void OnFrame() => number++;
    }

    [Bench("life")]
    public static void Life()
    {
        var parent = new SceneObject("Parent");
        Figures.Measure($"{Components} components: created, one frame, destroyed", () =>
        {
            for (int i = 0; i < Components; i++) _ = new SceneObject("Object", parent, null, new Idle());
            World.Step(0.02);
            parent.DestroyChildren();
            World.Step(0.02);
        });
        // The action above destroys what it creates, so the two figures below need a new set that
        // stays.
        for (int i = 0; i < Components; i++) _ = new SceneObject("Object", parent, null, new Idle());
        Figures.Measure($"{Components} components, one frame", () => World.Step(0.001));
        // Each call flips the parent, so hiding and showing take turns.
        Figures.Measure($"{Components} components hidden and shown", () => parent.ActiveSelf = !parent.ActiveSelf);
    }

    [Bench("templates")]
    public static void Copying()
    {
        var template = SceneObject.NewTemplate("Template");
        // Makes 30 branches: each tenth object hangs on the template, and those after it on the
        // newest branch. With the root that is 300 objects, each with a reference back to the
        // root.
        for (int i = 0; i < 299; i++) _ = new SceneObject("Object", i % 10 == 0 ? template : template.Children[^1], null, new Idle { target = template });
        Figures.Measure("a template of 300 objects copied", () => template.Copy().Destroy(), budgetMilliseconds: 1);
    }

    [Bench("content")]
    public static void Loading()
    {
        const int files = 1500;
        string former = Content.Root, folder = Directory.CreateTempSubdirectory("bench").FullName;
        // The assets refer to each other in a ring, with the last pointing to Asset0, so loading
        // has to cope with a cycle.
        for (int i = 0; i < files; i++)
            File.WriteAllText(Path.Combine(folder, $"Asset{i}.xml"), $"<BenchAsset level=\"{i}\" title=\"Number {i}\" next=\"Asset{(i + 1) % files}\" costs=\"1 2 3 4 5\"/>");
        Figures.Measure($"{files} assets loaded", () =>
        {
            Content.Root = folder;
            // A load that misses assets would look fast, so it throws instead of giving a figure.
            if (Content.All<BenchAsset>().Count != files) throw new InvalidOperationException("not all were loaded");
        });
        // Restored before the folder is deleted, so that the root doesn't point to a missing
        // folder.
        Content.Root = former;
        Directory.Delete(folder, true);

        Figures.Measure("a screen's template read, with its parts", () =>
        {
            Content.Root = former;
            Content.Get<SceneObject>("Gallery");
        });
        Figures.Measure("1000 assets and templates asked for again", () =>
        {
            // Leaves the root alone, unlike the measurement before, which has already read this
            // template.
            for (int i = 0; i < 1000; i++) Content.Get<SceneObject>("Gallery");
        });
    }
}
