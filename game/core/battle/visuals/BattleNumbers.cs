using Corvane.EngineTools.GameObjectHelper;
using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>
/// Numbers and words over the fighters of a battle. A hit on several fighters shows one number in their middle, and so do several hits on
/// one fighter at the same moment. Each number is placed above the existing ones, follows its fighter, and stays inside the picture and
/// below the text in the sky.
/// </summary>
public sealed class BattleNumbers(GameMode battle)
{
    /// <summary>Highest number that is written in full; higher ones are abbreviated to fit over a fighter.</summary>
    private const int LongestExact = 9_999;

    /// <summary>Gaps between two numbers in world units: horizontal and vertical.</summary>
    private const float GapBeside = 14, Gap = 2;

    /// <summary>Height of digits as a part of the font size.</summary>
    private const float DigitHeight = 0.74f;

    /// <summary>Widths of separators and of digits as parts of the font size.</summary>
    private const float NarrowLetter = 0.28f, WideLetter = 0.6f;

    /// <summary>Factor by which a number is larger for a moment when it appears.</summary>
    private const float Leap = 1.15f;

    /// <summary>Distance that a number rises after it has appeared, in world units.</summary>
    private const float Rise = 14;

    /// <summary>Height of the text in the sky, as a part of the distance from the middle of the picture to its upper edge.</summary>
    private const float SkyHeight = 0.52f;

    /// <summary>Width of a lane's picture divided by its height, for pictures that haven't been drawn yet.</summary>
    private const float LaneAspectRatio = 3.1f;

    /// <summary>
    /// Frames to wait for numbers that belong together: an effect on several fighters ticks on its caster one frame earlier than on the
    /// others.
    /// </summary>
    private const int FramesToGather = 2;

    private readonly List<Word> _waiting = [];
    private readonly List<Word> _shown = [];
    private (FloatingText? Text, int Use) _sky;
    private (ChatBalloon? Balloon, int Use) _shout;

    /// <summary>
    /// Balloon of the fighter that is shouting; null when there is none, or when another battle has taken the balloon from the pool since.
    /// </summary>
    private ChatBalloon? Balloon => _shout.Balloon is { Exists: true, IsLive: true } balloon && balloon.Uses == _shout.Use ? balloon : null;

    /// <summary>Whether the sky shows a boss's name or the battle's result. Nobody shouts meanwhile.</summary>
    public bool IsSkyTaken => _sky.Text is { Exists: true, Go.ActiveSelf: true } words && words.Uses == _sky.Use;

    /// <summary>Whether the sky shows neither text nor a balloon.</summary>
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

    public static string Format(long amount) => amount <= LongestExact
        ? amount.ToString("N0", CultureInfo.InvariantCulture)
        : CurrencyFactory.Instance.ToAbbreviatedString((int)Math.Min(amount, int.MaxValue));

    /// <summary>Adds the number of a hit or a heal to those that will be shown. Numbers that belong together are added up.</summary>
    public void Add(Damage damage, FloatingText template, string number)
    {
        var target = damage.Target;
        for (int i = 0; i < _waiting.Count; i++)
        {
            var word = _waiting[i];
            bool isSameBlow = word.Cause == damage.Skill && word.Caster == damage.Caster && word.Fighter.isPlayerCharacter == target.isPlayerCharacter;
            bool isForSameFighter = word.Fighter == target && word.Left == word.Right && word.Template == template;
            if (word.Amount == 0 || word.IsHeal != damage.IsHeal || !isSameBlow && !isForSameFighter) continue;
            // One critical hit among them determines the look of the sum.
            if (template.label.Size > word.Template.label.Size) word.Template = template;
            word.Amount += damage.AmountTotal;
            word.Text = Format(word.Amount);
            _waiting[i] = word.Over(target);
            return;
        }
        _waiting.Add(new Word(target, template, number) { Cause = damage.Skill, Caster = damage.Caster, IsHeal = damage.IsHeal, Amount = damage.AmountTotal });
    }

    /// <summary>Adds a text about something that a skill gave a fighter. The same text for several fighters of a side is shown once.</summary>
    public void Add(CharacterGameObject fighter, FloatingText template, string message)
    {
        for (int i = 0; i < _waiting.Count; i++)
        {
            var word = _waiting[i];
            if (word.Template != template || word.Text != message || word.Fighter.isPlayerCharacter != fighter.isPlayerCharacter) continue;
            _waiting[i] = word.Over(fighter);
            return;
        }
        _waiting.Add(new Word(fighter, template, message));
    }

    /// <summary>Shows a text in the middle of the sky, where it stays while the landscape moves. Ends a fighter's shout.</summary>
    public void AddInSky(FloatingText template, string text)
    {
        if (!FloatingTextBank.HasSingleton || battle.Slot?.Camera == null) return;
        var view = FloatingTextBank.Instance.PlayDamageText(template, text, SkyPosition, Vector2.One);
        _sky = (view, view.Uses);
        Hush();
        MakeWay();
    }

    /// <summary>Ends a fighter's shout.</summary>
    public void Hush() => Balloon?.Hush();

    /// <summary>
    /// Removes the text from the sky, for example the name of a boss that fell at once, to make room for the battle's result.
    /// </summary>
    public void ClearSky()
    {
        if (IsSkyTaken) _sky.Text!.Release();
    }

    /// <summary>Reserves the place of a fighter's speech balloon: numbers stay below it until it closes.</summary>
    public void MakeWayFor(ChatBalloon balloon)
    {
        _shout = (balloon, balloon.Uses);
        MakeWay();
    }

    private void MakeWay()
    {
        foreach (var word in _shown.ToArray())
        {
            // Placing another number lower may have removed this one.
            if (!word.IsShown || !_shown.Contains(word)) continue;
            var place = word.View!.Pivot.WorldPosition;
            if (place.Y <= FindTop(word, place)) continue;
            _shown.Remove(word);
            var lower = Place(word, place);
            word.View.Pivot.WorldPosition = lower;
            _shown.Add(word with { Offset = word.Offset + lower - place });
        }
    }

    /// <summary>Shows new numbers and moves the existing ones.</summary>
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

    /// <summary>
    /// Whether a text about a gain has to be dropped: a party shows one at a time, and first the one that most members got. The signs
    /// beside the health bars show the others.
    /// </summary>
    private bool IsOneTooMany(Word word) => IsGift(word)
        && (_shown.Exists(w => w.IsShown && IsGift(w)) || _waiting.Exists(w => IsGift(w) && w.Right - w.Left > word.Right - word.Left));

    private bool IsGift(Word word) => word is { Amount: 0, Fighter.isPlayerCharacter: true } && word.Template != battle.levelText;

    /// <summary>
    /// Moves a number along with its fighter. Numbers of fallen foes, and those that would touch others, keep their place in the picture
    /// instead.
    /// </summary>
    private void Follow(int index)
    {
        var (word, pivot) = (_shown[index], _shown[index].View!.Pivot);
        var place = KeepInside(word, word.Fighter.Pivot.WorldPosition + word.Offset);
        bool isFree = word.Fighter is { isLive: true } or { isPlayerCharacter: true }
            && (place == pivot.WorldPosition || FindTouched(word, place + word.Middle - pivot.WorldPosition, word.Risen, 0) == null);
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

    /// <summary>
    /// Estimates the width of a number as a part of the font size. Measuring the text would be too slow for so many numbers.
    /// </summary>
    private static float WidthOf(string number)
    {
        float width = 0;
        foreach (char letter in number) width += letter is ',' or '.' ? NarrowLetter : WideLetter;
        return width;
    }

    /// <summary>
    /// Returns a position above all numbers that the new one would touch. If there is no room up to the upper edge, the numbers below are
    /// removed and the new one takes their place.
    /// </summary>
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

    /// <summary>Returns the position moved inside the left and right edges of the picture.</summary>
    private Vector3 KeepInside(in Word word, Vector3 position)
    {
        if (battle.Slot?.Camera is not { } view) return position;
        float side = view.Camera.Size * (view.Camera.DrawnAspectRatio is > 0 and var drawn ? drawn : LaneAspectRatio) - word.Half.X * Leap, middle = view.Pivot.WorldPosition.X;
        return side > 0 ? position with { X = Math.Clamp(position.X, middle - side, middle + side) } : position;
    }

    /// <summary>Returns the highest position for a number at that place.</summary>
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

    /// <summary>
    /// Returns a number that the given one would touch there, now or after both have risen; null for none. The newer one still rises
    /// further.
    /// </summary>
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

        /// <summary>Sum of the hits or heals; 0 for words.</summary>
        public long Amount { get; set; }

        /// <summary>Leftmost and rightmost position of the fighters that the number belongs to, and its height.</summary>
        public float Left { get; private set; } = Fighter.FloatingTextPivot.WorldPosition.X;
        public float Right { get; private set; } = Fighter.FloatingTextPivot.WorldPosition.X;
        public float Height { get; private set; } = Fighter.FloatingTextPivot.WorldPosition.Y;

        public FloatingText? View { get; set; }
        public int Use { get; set; }
        public Vector2 Half { get; set; }

        /// <summary>Current position of the text, which rises above the place of its object.</summary>
        public readonly Vector3 Middle => View!.label.Owner.Transform.WorldPosition;

        /// <summary>Distance that the text has risen so far.</summary>
        public readonly float Risen => Middle.Y - View!.Pivot.WorldPosition.Y;

        /// <summary>Position relative to the fighter, or to the camera if <see cref="IsLeftBehind"/>.</summary>
        public Vector3 Offset { get; set; }

        /// <summary>Whether the number keeps its place in the picture instead of following its fighter.</summary>
        public bool IsLeftBehind { get; init; }

        /// <summary>Whether the view still shows this number; the pool may have given it to another one.</summary>
        public readonly bool IsShown => View is { Exists: true, Go.ActiveSelf: true } && View.Uses == Use;

        public Word Over(CharacterGameObject other)
        {
            var place = other.FloatingTextPivot.WorldPosition;
            return this with { Left = Math.Min(Left, place.X), Right = Math.Max(Right, place.X), Height = Math.Max(Height, place.Y) };
        }
    }
}
