using Corvane.EngineTools.GameObjectHelper;
using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>
/// The numbers and words over one battle's fighters. What one blow does to several is one number in their middle, what
/// several do to one in the same moment is one, too. Each stands over those that are there already, goes with its fighter
/// and stays inside the picture, below what is said in the sky.
/// </summary>
public sealed class BattleNumbers(GameMode battle)
{
    /// <summary>Higher numbers are written short, to stand over a fighter.</summary>
    private const int LongestExact = 9_999;

    /// <summary>Between two numbers, beside and over each other.</summary>
    private const float GapBeside = 14, Gap = 2;

    /// <summary>Height of digits as a part of their size.</summary>
    private const float DigitHeight = 0.74f;

    /// <summary>Widths of commas and of digits as a part of their size.</summary>
    private const float NarrowLetter = 0.28f, WideLetter = 0.6f;

    /// <summary>So much larger it is for a moment when it comes.</summary>
    private const float Leap = 1.15f;

    /// <summary>How far a number still rises.</summary>
    private const float Rise = 14;

    /// <summary>From the middle of the picture to the words in its sky, as a part of the way to its edge.</summary>
    private const float SkyHeight = 0.52f;

    /// <summary>Width of a lane's picture by its height: stands in for one that was never drawn.</summary>
    private const float LaneAspectRatio = 3.1f;

    /// <summary>What lasts on several works on its caster a frame earlier than on the others.</summary>
    private const int FramesToGather = 2;

    private readonly List<Word> _waiting = [];
    private readonly List<Word> _shown = [];
    private (FloatingText? Text, int Use) _sky;
    private (ChatBalloon? Balloon, int Use) _shout;

    /// <summary>A balloon that has gone may serve another battle by now.</summary>
    private ChatBalloon? Balloon => _shout.Balloon is { Exists: true, IsLive: true } balloon && balloon.Uses == _shout.Use ? balloon : null;

    /// <summary>A boss's name or the battle's last word stands there: nobody shouts over it.</summary>
    public bool IsSkyTaken => _sky.Text is { Exists: true, Go.ActiveSelf: true } words && words.Uses == _sky.Use;

    /// <summary>Nothing is written or said there.</summary>
    public bool IsSkyFree => !IsSkyTaken && Balloon == null;

    private Vector3 SkyPosition
    {
        get
        {
            var view = battle.Slot.Camera!;
            var middle = view.Pivot.WorldPosition;
            return middle with { Y = middle.Y + SkyHeight * view.Camera.Size };
        }
    }

    public static string Format(long amount) => amount <= LongestExact ? amount.ToString("N0", CultureInfo.InvariantCulture) : CurrencyFactory.Instance.ToAbbreviatedString((int)Math.Min(amount, int.MaxValue));

    /// <summary>What a blow or a heal did to a fighter.</summary>
    public void Add(Damage damage, FloatingText template, string number)
    {
        var target = damage.Target;
        for (int i = 0; i < _waiting.Count; i++)
        {
            var word = _waiting[i];
            bool isSameBlow = word.Cause == damage.Skill && word.Caster == damage.Caster && word.Fighter.isPlayerCharacter == target.isPlayerCharacter;
            bool isForSameFighter = word.Fighter == target && word.Left == word.Right && word.Template == template;
            if (word.Amount == 0 || word.IsHeal != damage.IsHeal || !isSameBlow && !isForSameFighter) continue;
            // A critical hit among them counts for all.
            if (template.label.Size > word.Template.label.Size) word.Template = template;
            word.Amount += damage.AmountTotal;
            word.Text = Format(word.Amount);
            _waiting[i] = word.Over(target);
            return;
        }
        _waiting.Add(new Word(target, template, number) { Cause = damage.Skill, Caster = damage.Caster, IsHeal = damage.IsHeal, Amount = damage.AmountTotal });
    }

    /// <summary>What a skill gave a fighter. The same for several is said once.</summary>
    public void Add(CharacterGameObject fighter, FloatingText template, string message)
    {
        for (int i = 0; i < _waiting.Count; i++)
        {
            if (_waiting[i].Template != template || _waiting[i].Text != message) continue;
            _waiting[i] = _waiting[i].Over(fighter);
            return;
        }
        _waiting.Add(new Word(fighter, template, message));
    }

    /// <summary>One word for all of the picture; it stays in its middle while the land passes by. Whoever shouts falls silent.</summary>
    public void AddInSky(FloatingText template, string text)
    {
        if (!FloatingTextBank.HasSingleton || battle.Slot?.Camera == null) return;
        var view = FloatingTextBank.Instance.PlayDamageText(template, text, SkyPosition, Vector2.One);
        _sky = (view, view.Uses);
        Hush();
        MakeWay();
    }

    /// <summary>Whoever shouts has said enough.</summary>
    public void Hush() => Balloon?.Hush();

    /// <summary>The battle's last word comes: a boss who fell at once takes his name with him.</summary>
    public void ClearSky()
    {
        if (IsSkyTaken) _sky.Text!.Release();
    }

    /// <summary>Someone shouts: until he has done, numbers stand below his balloon.</summary>
    public void MakeWayFor(ChatBalloon balloon)
    {
        _shout = (balloon, balloon.Uses);
        MakeWay();
    }

    private void MakeWay()
    {
        foreach (var word in _shown.ToArray())
        {
            // One that went lower may have taken its place.
            if (!word.IsShown || !_shown.Contains(word)) continue;
            var place = word.View!.Pivot.WorldPosition;
            if (place.Y <= FindTop(word, place)) continue;
            _shown.Remove(word);
            var lower = Place(word, place);
            word.View.Pivot.WorldPosition = lower;
            _shown.Add(word with { Offset = word.Offset + lower - place });
        }
    }

    /// <summary>Shows what this frame brought, and moves what is there.</summary>
    public void Update()
    {
        if (IsSkyTaken) _sky.Text!.Pivot.WorldPosition = SkyPosition;
        else _sky = default;
        for (int i = _shown.Count - 1; i >= 0; i--)
        {
            var word = _shown[i];
            if (!word.IsShown) _shown.RemoveAt(i);
            else if (word.IsLeftBehind) word.View!.Pivot.WorldPosition = battle.Slot!.Camera!.Pivot.WorldPosition + word.Offset;
            else if (word.Fighter.genericMode == battle) Follow(i);
        }
        for (int i = 0; i < _waiting.Count; i++)
        {
            var word = _waiting[i] = _waiting[i] with { FramesWaited = _waiting[i].FramesWaited + 1 };
            if (word.FramesWaited < FramesToGather) continue;
            if (FloatingTextBank.HasSingleton && !IsOneTooMany(word)) Show(word);
            _waiting.RemoveAt(i--);
        }
    }

    /// <summary>A party is told one gift at a time, and first what most of them got: the rest shows in the signs at their life.</summary>
    private bool IsOneTooMany(Word word) => IsGift(word)
        && (_shown.Exists(w => w.IsShown && IsGift(w)) || _waiting.Exists(w => IsGift(w) && w.Right - w.Left > word.Right - word.Left));

    private bool IsGift(Word word) => word is { Amount: 0, Fighter.isPlayerCharacter: true } && word.Template != battle.levelText;

    /// <summary>Numbers of foes who have fallen, and those that would run into others, keep their place in the picture.</summary>
    private void Follow(int index)
    {
        var (word, pivot) = (_shown[index], _shown[index].View!.Pivot);
        var place = KeepInside(word, word.Fighter.Pivot.WorldPosition + word.Offset);
        bool isFree = word.Fighter is { isLive: true } or { isPlayerCharacter: true } && (place == pivot.WorldPosition || FindTouched(word, place + word.Middle - pivot.WorldPosition, word.Risen, 0) == null);
        if (isFree || battle.Slot?.Camera is not { } view) pivot.WorldPosition = place;
        else _shown[index] = word with { IsLeftBehind = true, Offset = pivot.WorldPosition - view.Pivot.WorldPosition };
    }

    private void Show(Word word)
    {
        var position = new Vector3((word.Left + word.Right) / 2, word.Height, word.Fighter.Pivot.WorldPosition.Z);
        var view = word.View = FloatingTextBank.Instance.PlayDamageText(word.Template, word.Text, position, Vector2.One);
        word.Use = view.Uses;
        var text = view.label.Text;
        word.Half = new Vector2((word.Amount > 0 ? WidthOf(text.Text) * text.Size : text.Measure().X) / 2 + text.Outline + text.Rim, text.Size * DigitHeight / 2 + text.Outline + text.Rim);
        word.Offset = Place(word, position) - word.Fighter.Pivot.WorldPosition;
        view.Pivot.WorldPosition = word.Fighter.Pivot.WorldPosition + word.Offset;
        _shown.Add(word);
    }

    /// <summary>Of a number, as a part of its size: there are too many to lay out each of them for it.</summary>
    private static float WidthOf(string number)
    {
        float width = 0;
        foreach (char letter in number) width += letter is ',' or '.' ? NarrowLetter : WideLetter;
        return width;
    }

    /// <summary>Over all that it would touch. When the picture is full up to its edge, it takes the place of those below.</summary>
    private Vector3 Place(in Word word, Vector3 position)
    {
        position = KeepInside(word, position);
        float top = FindTop(word, position);
        float lowest = position.Y = Math.Min(position.Y, top);
        while (FindTouched(word, position) is { } touched)
        {
            position.Y = touched.Middle.Y + touched.Half.Y + word.Half.Y + Gap;
            if (position.Y <= top) continue;
            position.Y = lowest;
            while (FindTouched(word, position) is { } old)
            {
                old.View!.Release();
                _shown.Remove(old);
            }
            break;
        }
        return position;
    }

    /// <summary>No side of the picture cuts it, wherever its fighter goes.</summary>
    private Vector3 KeepInside(in Word word, Vector3 position)
    {
        if (battle.Slot?.Camera is not { } view) return position;
        float side = view.Camera.Size * (view.Camera.DrawnAspectRatio is > 0 and var drawn ? drawn : LaneAspectRatio) - word.Half.X * Leap, middle = view.Pivot.WorldPosition.X;
        return side > 0 ? position with { X = Math.Clamp(position.X, middle - side, middle + side) } : position;
    }

    /// <summary>As high as it may stand there.</summary>
    private float FindTop(in Word word, Vector3 position)
    {
        if (battle.Slot?.Camera is not { } view) return float.MaxValue;
        float top = view.Pivot.WorldPosition.Y + view.Camera.Size, left = position.X - word.Half.X, right = position.X + word.Half.X;
        if (Balloon is { } balloon) KeepBelow(balloon.Area);
        if (IsSkyTaken)
        {
            var text = _sky.Text!.label.Text;
            var middle = _sky.Text.Pivot.WorldPosition;
            KeepBelow(Rect.Around(new Vector2(middle.X, middle.Y), text.Measure().X, text.Size * DigitHeight + 2 * text.Outline));
        }
        return top - word.Half.Y - Rise;

        void KeepBelow(Rect area)
        {
            if (right > area.X && left < area.Right) top = Math.Min(top, area.Y);
        }
    }

    /// <summary>One that it touches there, or will once both have risen: the younger one has a longer way to go.</summary>
    private Word? FindTouched(in Word word, Vector3 position, float risen = 0, float gap = GapBeside)
    {
        foreach (var other in _shown)
        {
            if (!other.IsShown || other.View == word.View) continue;
            var distance = other.Middle - position;
            float later = distance.Y - other.Risen + risen, height = other.Half.Y + word.Half.Y;
            if (MathF.Abs(distance.X) < other.Half.X + word.Half.X + gap && MathF.Min(distance.Y, later) < height && MathF.Max(distance.Y, later) > -height) return other;
        }
        return null;
    }

    private record struct Word(CharacterGameObject Fighter, FloatingText Template, string Text)
    {
        public Skill? Cause { get; init; }
        public CharacterGameObject? Caster { get; init; }
        public bool IsHeal { get; init; }
        public int FramesWaited { get; init; }

        /// <summary>0 for words.</summary>
        public long Amount { get; set; }

        /// <summary>The fighters' places.</summary>
        public float Left { get; private set; } = Fighter.FloatingTextPivot.WorldPosition.X;
        public float Right { get; private set; } = Fighter.FloatingTextPivot.WorldPosition.X;
        public float Height { get; private set; } = Fighter.FloatingTextPivot.WorldPosition.Y;

        public FloatingText? View { get; set; }
        public int Use { get; set; }
        public Vector2 Half { get; set; }

        /// <summary>Where it is by now: it rises over its place.</summary>
        public readonly Vector3 Middle => View!.label.Owner.Transform.WorldPosition;

        /// <summary>How far it has come from its place.</summary>
        public readonly float Risen => Middle.Y - View!.Pivot.WorldPosition.Y;

        /// <summary>Seen from its fighter, or from the camera.</summary>
        public Vector3 Offset { get; set; }

        /// <summary>It keeps its place in the picture, and off the party's own numbers.</summary>
        public bool IsLeftBehind { get; init; }

        /// <summary>Its view may serve someone else by now.</summary>
        public readonly bool IsShown => View is { Exists: true, Go.ActiveSelf: true } && View.Uses == Use;

        public Word Over(CharacterGameObject other)
        {
            var place = other.FloatingTextPivot.WorldPosition;
            return this with { Left = Math.Min(Left, place.X), Right = Math.Max(Right, place.X), Height = Math.Max(Height, place.Y) };
        }
    }
}
