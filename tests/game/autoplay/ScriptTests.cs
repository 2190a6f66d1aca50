/*
 * Tests the script language on a small gallery scene, from commands and their effects to the
 * messages of failed scripts. The constructor builds the scene before each test, and Play runs a
 * text against it on a headless host. Effects are then read from the world and from the files the
 * script wrote, and failures from the ScriptException.
 */
using System.Text.Json;
using Autoplay;
using Scenes;

namespace Tests.Autoplay;

/// <summary>Runs scripts on the control gallery instead of the game.</summary>
public sealed class ScriptTests : WorldTest
{
    private readonly ControlGallery _scene;
    private readonly string _folder = Directory.CreateTempSubdirectory("autoplay").FullName;

    public ScriptTests() => _scene = new ControlGallery();

    [Fact]
    public void Plays_by_hand_and_by_key_and_writes_what_it_sees()
    {
        string state = Path.Combine(_folder, "out", "state.json"), picture = Path.Combine(_folder, "picture.png");
        Play($"""
            # The popup covers the gallery.
            tap Travel
            until Take 1
            tap Take
            wait 0.5
            drag Slider 600 0
            tap Name
            type Mira
            key Backspace
            state {state}
            picture {picture}
            """);
        // Backspace takes the last letter of the typed Mira.
        Assert.Equal("Mir", World.Find("Name")!.Get<TextField>()!.Text);
        Assert.Equal(40, World.Find("Progress")!.Get<ProgressBar>()!.Value);
        var json = JsonDocument.Parse(File.ReadAllText(state)).RootElement;
        Assert.Equal("Gallery", json.GetProperty("screens")[0].GetString());
        // The script waits half a second, which sets the lower bound. The upper one leaves room
        // for the other commands.
        Assert.InRange(json.GetProperty("gameSeconds").GetDouble(), 0.5, 5);
        Assert.True(new FileInfo(picture).Length > 1000);
        // Run leaves the application quitting when the script is over. The tests that go on with a
        // game after a script call Script.Play instead.
        Assert.True(Application.IsQuitting);
    }

    /// <summary>
    /// Only the first case holds the full form of a message, with line, command and open screens.
    /// The others look for a fragment. In the second, Travel opens the popup, which then covers
    /// Level up.
    /// </summary>
    [Theory]
    [InlineData("tap Nobody", "line 1, \"tap Nobody\": no Nobody is visible; open screens: Gallery")]
    [InlineData("tap Travel\ntap Level up", "covered")]
    [InlineData("wait soon", "no number")]
    [InlineData("dance", "no such command")]
    [InlineData("close\nwait 1", "already ended")]
    public void Says_what_went_wrong(string script, string reason) =>
        Assert.Contains(reason, Assert.Throws<ScriptException>(() => Play(script)).Message);

    [Fact]
    public void Ends_at_an_error_in_the_log()
    {
        // Waiting can't fail by itself, so the exception has to come from the error that Broken
        // logs when it starts.
        _scene.Root.Add(new Broken());
        Assert.Contains("out of gold", Assert.Throws<ScriptException>(() => Play("wait 1")).Message);
        Assert.Single(TakeErrors());
    }

    protected override void Dispose(bool disposing)
    {
        _scene.Dispose();
        Directory.Delete(_folder, true);
    }

    private void Play(string script)
    {
        // Disposed even when the script throws, as most of the failing cases do.
        using var host = new HeadlessHost(_folder);
        // One step comes first, so that a script may begin with a tap and need not wait for the
        // gallery.
        host.Step();
        new Script(host).Run(new StringReader(script));
    }

    private sealed class Broken : Component
    {
        protected override void OnStart() => Log.Error("out of gold");
    }
}
