namespace Stellan.Animation;

/// <summary>
/// A list of animation clips and the clips that replace them. A replacement has to be cleared before another one can be set.
/// </summary>
public sealed class AnimationClipOverrides(int capacity) : List<(AnimationClip Base, AnimationClip? Override)>(capacity)
{
    public bool isUpdated { get; private set; }

    /// <summary>The replacement of the clip with this name.</summary>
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
