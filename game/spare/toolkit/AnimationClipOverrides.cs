namespace Stellan.Animation;

/// <summary>Clips that stand in for others. One that is set has to be cleared before another can take its place.</summary>
public sealed class AnimationClipOverrides(int capacity) : List<(AnimationClip Base, AnimationClip? Override)>(capacity)
{
    public bool isUpdated { get; private set; }

    /// <summary>The clip that stands in for the one of that name.</summary>
    public AnimationClip? this[string name]
    {
        get => Find(p => p.Base.Id == name).Override;
        set
        {
            int index = FindIndex(p => p.Base.Id == name);
            if (index < 0)
            {
                Log.Warning($"AnimationClip Override Warning: {name} not found.");
                return;
            }
            var (original, former) = this[index];
            if (value != null && former != null)
            {
                Log.Warning($"AnimationClip Override Warning: {name} override locked. ({former.Id} ::: {value.Id})");
                return;
            }
            this[index] = (original, value);
            isUpdated = true;
        }
    }
}
