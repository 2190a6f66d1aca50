using Scenes;

namespace Tests.Scenes;

/// <summary>
/// Every test scene runs by itself, without a logged error. With the variable SCENE_PICTURES set to a folder, a
/// picture after each step is left there.
/// </summary>
public sealed class SceneTests : WorldTest
{
    public static TheoryData<Type> All => [.. SceneList.All.Where(static t => Environment.GetEnvironmentVariable("ONLY_SCENE") is not { } only || t.Name == only)];

    [Theory]
    [MemberData(nameof(All))]
    public void Runs_all_its_steps(Type type)
    {
        using var scene = SceneList.Open(type);
        string? folder = Environment.GetEnvironmentVariable("SCENE_PICTURES");
        int count = 0;
        scene.RunSteps(afterStep: step =>
        {
            if (!string.IsNullOrEmpty(folder)) scene.SavePicture(Path.Combine(folder, $"{type.Name}-{++count:00} {step.Name}.png"));
        });
        Assert.NotEmpty(scene.TakePicture());
    }
}
