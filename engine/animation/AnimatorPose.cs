using System.Numerics;

namespace Engine;

/// <summary>
/// The values that one animator moves. A value that no current clip moves any more returns to where it stood before the first clip took it
/// over.
/// </summary>
internal sealed class AnimatorPose
{
    private readonly SceneObject _owner;
    private readonly ShownClip[] _clips;
    private readonly Slot[] _slots;
    private readonly AnimationGraph.State?[] _shown;

    /// <summary>Where two clips move the same value, the later one wins.</summary>
    public AnimatorPose(SceneObject owner, AnimationGraph graph, ShownClip[] clips)
    {
        (_owner, _clips) = (owner, clips);
        _shown = new AnimationGraph.State?[clips.Length];
        _slots = Array.ConvertAll(graph.Slots, slot => Bind(slot.Target, slot.Member));
    }

    /// <summary>Writes the values of all clips that have advanced since the last step.</summary>
    public void Apply()
    {
        bool hasNewClip = false;
        for (int i = 0; i < _clips.Length; i++)
        {
            if (_shown[i] == _clips[i].State) continue;
            _shown[i] = _clips[i].State;
            hasNewClip = true;
        }
        if (hasNewClip) HandOver();
        for (int i = 0; i < _slots.Length; i++)
        {
            ref var slot = ref _slots[i];
            if (slot.Track == null || (!hasNewClip && !_clips[slot.Clip].HasMoved)) continue;
            if (_clips[slot.Clip].BeginsAnew) slot.Take(false);
            Write(ref slot, _clips[slot.Clip].Time);
        }
    }

    /// <summary>Returns all moved values to where they stood before any clip moved them.</summary>
    public void Rest()
    {
        Array.Clear(_shown);
        HandOver();
    }

    private Slot Bind(string target, string name)
    {
        var found = target == "" ? _owner : _owner.Find(target);
        if (found == null) return default;
        if (AnimatedMember.Find(found, name, out object holder) is { } member) return new Slot { Member = member, Holder = holder };
        Log.Error($"[{nameof(Animator)}] {found.Path} has no \"{name}\" that a clip could move");
        return default;
    }

    private void HandOver()
    {
        for (int i = 0; i < _slots.Length; i++)
        {
            ref var slot = ref _slots[i];
            if (slot.Member == null) continue;
            var (former, wasMoved) = (slot.Track, slot.Track != null);
            slot.Track = null;
            for (int clip = 0; clip < _shown.Length; clip++)
            {
                if (_shown[clip] is not { } state) continue;
                int track = Array.LastIndexOf(state.Slots, i);
                if (track >= 0) (slot.Track, slot.Clip) = (state.Tracks[track], clip);
            }
            if (slot.Track == former) continue;
            slot.Key = -1;
            if (wasMoved && slot.Track == null) slot.GiveBack(_owner);
            else if (slot.Track != null) slot.Take(!wasMoved);
        }
    }

    private static void Write(ref Slot slot, float time)
    {
        var (member, keys) = (slot.Member!, slot.Track!.Keys.List);
        int next = 0;
        while (next < keys.Length && keys[next].At <= time) next++;
        if (member.IsStepped)
        {
            if (next == 0 || slot.Key == next) return;
            slot.Key = next;
            if (member.IsWhole) member.WriteText(slot.Holder!, keys[next - 1].Text);
            else member.Write(slot.Holder!, keys[next - 1].Value);
            return;
        }
        if (keys.Length == 0) return;
        var value = next == 0 ? slot.From : slot.ValueAt(next - 1);
        if (next < keys.Length)
        {
            float start = next == 0 ? 0 : keys[next - 1].At;
            float part = slot.Track.Ease.Apply((time - start) / (keys[next].At - start));
            value += (slot.ValueAt(next) - value) * part;
        }
        member.Write(slot.Holder!, value);
    }

    private struct Slot
    {
        public AnimatedMember? Member;
        public object? Holder;

        /// <summary>The track that moves the value now; null while none does.</summary>
        public AnimationTrack? Track;
        public int Clip;

        /// <summary>The value before the first clip took it over, and the value when the current track did.</summary>
        public Vector4 Rest, From;
        public object? WholeRest;

        /// <summary>The values of the track's keys.</summary>
        public Vector4[] Values;

        /// <summary>
        /// How many keys a stepped value has passed, so that it is written only when it reaches another key; -1 after a change of track.
        /// </summary>
        public int Key;

        public readonly Vector4 ValueAt(int key)
        {
            var value = Values[key];
            if (Track!.IsRelative) return Member!.Multiplies ? value * Rest : value + Rest;
            return Vector4.ConditionalSelect(Vector4.IsNaN(value), Rest, value);
        }

        public void Take(bool isResting)
        {
            Values = Track!.ValuesFor(Member!);
            if (Member!.IsWhole)
            {
                if (isResting) WholeRest = Member.Save(Holder!);
                return;
            }
            From = Member.Read(Holder!);
            if (isResting) Rest = From;
        }

        public readonly void GiveBack(SceneObject owner)
        {
            // A property of the animator's own object isn't restored: if a clip hides its own object, the object stays hidden.
            if (Holder == owner) return;
            if (Member!.IsWhole) Member.Restore(Holder!, WholeRest);
            else Member.Write(Holder!, Rest);
        }
    }
}

/// <summary>The state whose clip is shown, and the time that the clip has reached.</summary>
internal sealed class ShownClip(AnimationGraph.State state)
{
    public AnimationGraph.State State { get; set; } = state;

    /// <summary>Seconds within the clip.</summary>
    public float Time { get; set; }

    /// <summary>Whether the clip has advanced since the pose was last written.</summary>
    public bool HasMoved { get; set; } = true;

    /// <summary>Whether the same clip has been started again since the pose was last written.</summary>
    public bool BeginsAnew { get; set; }
}
