using Corvane.EngineTools.SimpleAudioSystem;

namespace Stellan.Beta;

/// <summary>Lets rewards fly to the purse from where they were won. The amounts have already changed before.</summary>
public sealed class UIPurseFlight : Component
{
    private const int PiecesEach = 6;
    private const float Scatter = 90, SecondsBetween = 0.07f, SecondsToRead = 1.6f;

    /// <summary>Drawing orders above everything, and below a conversation, so that its text can be read.</summary>
    private const int OverAll = 710, BelowTalk = 599;

    private static UIPurseFlight? _instance;
    private static double _arrivesAt;

    /// <summary>Template of a flying piece.</summary>
    [Authored(Required = true)] public UIFlyingReward piece;

    /// <summary>The purses, one for each currency.</summary>
    [Authored(Required = true)] public CurrencyContextHolder[] purses = [];

    /// <summary>Sounds for the arrival of a currency's first piece, in the order of the purses.</summary>
    [Authored] public AudioData[] sounds = [];

    /// <summary>Lifts the purse above popups while something arrives there. Not used in wide windows.</summary>
    [Authored(Required = true)] public Canvas purseCanvas;

    static UIPurseFlight() => World.Resetting += static () => (_instance, _arrivesAt) = (null, 0);

    /// <summary>Lets rewards fly to the purse. Currencies without a purse don't fly.</summary>
    /// <param name="from">Middle of the place where they were won, in world space.</param>
    /// <param name="rewards">The currencies. Their amounts don't matter.</param>
    /// <param name="pieces">Number of pieces for each currency. Nothing waits for the arrival of a single piece.</param>
    public static void Begin(Vector3 from, IEnumerable<CurrencyDefinition> rewards, int pieces = PiecesEach)
    {
        if (_instance is not { Exists: true, Owner.IsActive: true } flight) return;
        flight.Get<Canvas>()!.SortingOrder = UIDialogueOverlay.I is { IsActive: true } ? BelowTalk : OverAll;
        foreach (var currency in rewards)
        {
            int index = Array.FindIndex(flight.purses, p => p.Definition == currency);
            if (index < 0) continue;
            if (pieces > 1) _arrivesAt = Clock.RealSeconds + UIFlyingReward.SecondsOfFlight;
            for (int i = 0; i < pieces; i++)
                flight.piece.Copy(flight.Owner).Begin(currency, from, flight.purses[index], i * SecondsBetween, pieces > 1 ? Scatter : 0, i == 0 ? flight.sounds.ElementAtOrDefault(index) : null);
        }
        // No page opens before the last piece has arrived.
        if (Clock.RealSeconds < _arrivesAt) Floor.Take(Turn.Reward, flight, UIFlyingReward.SecondsOfFlight + PiecesEach * SecondsBetween);
    }

    protected override void OnCreate() => _instance = this;

    protected override void OnFrame()
    {
        var window = purseCanvas.Top.Size;
        bool isLifted = Clock.RealSeconds < _arrivesAt + SecondsToRead && window.Y > window.X;
        if (purseCanvas.Enabled != isLifted) purseCanvas.Enabled = isLifted;
    }
}

/// <summary>A piece of a reward that flies to the purse.</summary>
public sealed class UIFlyingReward : Component
{
    public const float SecondsOfFlight = 0.65f;

    /// <summary>Shows the currency's icon.</summary>
    [Authored(Required = true)] public Image picture;

    private Vector3 _from, _bend;
    private CurrencyContextHolder _purse = null!;
    private AudioData? _sound;
    private float _seconds;

    public void Begin(CurrencyDefinition currency, Vector3 from, CurrencyContextHolder purse, float delay, float scatter, AudioData? sound)
    {
        _sound = sound;
        picture.Sprite = currency.icon;
        (_from, _purse, _seconds) = (from + new Vector3(Stray(), Stray() / 2, 0), purse, -delay);
        _bend = new Vector3(Stray(), 0, 0);
        Transform.WorldPosition = _from;

        float Stray() => scatter == 0 ? 0 : Chance.Float(-scatter, scatter);
    }

    protected override void OnFrame()
    {
        _seconds += Clock.RealDelta;
        float way = Math.Clamp(_seconds / SecondsOfFlight, 0, 1);
        way *= way;
        var icon = _purse.Owner.Find("Icon")!.Transform.WorldPosition;
        Transform.WorldPosition = Vector3.Lerp(_from, icon, way) + _bend * (4 * way * (1 - way));
        if (way < 1) return;
        if (_sound != null) SoundEffectManager.Instance?.Play(_sound);
        Owner.Destroy();
    }
}
