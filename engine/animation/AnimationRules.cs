using Engine;

[assembly: ContentSetup(typeof(AnimationRules))]

namespace Engine;

/// <summary>
/// Content check for templates with an animator: the properties that its clips move and the methods that they call must exist.
/// </summary>
internal static class AnimationRules
{
    static AnimationRules() => ContentRules.Add<Animator>(Check);

    private static void Check(Animator animator, Action<string> tell)
    {
        if (animator.Controller?.Graph is not { } graph) return;
        foreach (var (target, member) in graph.Slots)
        {
            // A missing object is no mistake, because shared controllers move parts that not every template has.
            var found = target == "" ? animator.Owner : animator.Owner.Find(target);
            if (found != null && AnimatedMember.Find(found, member, out _) == null) tell($"{animator.Controller} moves \"{member}\", which {found.Name} does not have");
        }
        foreach (var e in graph.Layers.SelectMany(static l => l.States).SelectMany(static s => s.Events))
            if (e.Method != AnimationEvent.UsualMethod && !AnimationCall.Reaches(animator.Owner, e.Method)) tell($"{animator.Controller} calls \"{e.Method}\", which no component here has");
    }
}
