using Corvane.EngineTools.SimpleAudioSystem;

namespace Stellan.Beta;

/// <summary>
/// Shows the gold in battles that pay for damage. Each hit throws out coins, most of which fly to the sum, and a bar fills up to the
/// player's best result.
/// </summary>
public sealed class GoldHaul : Component, IPingReceiver
{
    private const int MostCoins = 40;
    private const float SecondsBetweenRings = 0.12f;
    private const string Hop = "Invoke Trigger";

    /// <summary>The lane whose hits throw out coins.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>Template of a coin.</summary>
    [Authored(Required = true)] public GoldCoin coin;

    /// <summary>The area in which the coins fly. It covers the battle's picture.</summary>
    [Authored(Required = true)] public RectShape sky;

    /// <summary>The place to which the coins fly.</summary>
    [Authored(Required = true)] public RectShape purse;

    /// <summary>Lets the purse hop when coins arrive.</summary>
    [Authored(Required = true)] public Animator purseAnimator;

    /// <summary>Sound of an arriving coin.</summary>
    [Authored(Required = true)] public AudioData ring;

    /// <summary>Shows the gold so far.</summary>
    [Authored(Required = true)] public Label sum;

    /// <summary>Shows the damage so far.</summary>
    [Authored(Required = true)] public Label damage;

    /// <summary>Shows the damage as a part of the player's best result.</summary>
    [Authored(Required = true)] public ProgressBar bar;

    /// <summary>Show the damage that is missing to the best result, and the best result itself.</summary>
    [Authored(Required = true)] public Label missing, best;

    /// <summary>Lets the cup hop when the best result is exceeded.</summary>
    [Authored(Required = true)] public Animator cup;

    private long _best, _damage = -1;

    /// <summary>The damage of this battle if it exceeds the player's best result, or else 0.</summary>
    internal long NewBest => _damage > _best ? _damage : 0;

    private int _sum = -1, _coins;
    private double _rungAt;

    protected override void OnEnable() => this.Listen<DamageAppliedEvent>(OnDamage);

    protected override void OnStart()
    {
        _best = long.TryParse(SettingHub.I.Leaderboard.DamageTotalBasedRecord?.Score, CultureInfo.InvariantCulture, out long score) ? (long)UIGoldDisplay.Ranking.DecodeScore(score) : 0;
        best.Text = _best > 0 ? Localization.Get("GoldCave.BestIs", Write(_best)) : "";
    }

    protected override void OnFrame()
    {
        if (Owner.GetAbove<UITrialPopup>()?.VictoryRewards is [var gold, ..] && gold.ValueFiltered != _sum) sum.Text = Write(_sum = gold.ValueFiltered);
        if (contextHolder.GameSlot is { } slot && slot.DamageTotal != _damage) Show(slot.DamageTotal);
    }

    internal void Receive()
    {
        _coins--;
        if (Clock.Seconds < _rungAt + SecondsBetweenRings) return;
        _rungAt = Clock.Seconds;
        purseAnimator.SetTrigger(Hop);
        SoundEffectManager.Instance?.Play(ring);
    }

    /// <summary>Called when a coin has rolled away.</summary>
    internal void Lose() => _coins--;

    private static string Write(long amount) => $"{amount:N0}";

    private void Show(long newDamage)
    {
        if (_damage <= _best && newDamage > _best) cup.SetTrigger(Hop);
        _damage = newDamage;
        damage.Text = Write(newDamage);
        bar.Value = _best > 0 ? Math.Min(1, newDamage / (float)_best) : newDamage > 0 ? 1 : 0;
        missing.Text = newDamage > _best ? Localization.Get("GoldCave.NewBest") : _best > 0 ? Localization.Get("GoldCave.ToGo", Write(_best - newDamage)) : "";
    }

    private bool OnDamage(DamageAppliedEvent e)
    {
        if (e.Damage is not { IsHeal: false, Target: { isPlayerCharacter: false } target }
            || target.genericMode?.Slot is not { Camera.Camera: { } camera } slot || slot != contextHolder.GameSlot) return false;
        float scale = sky.Height / (2 * camera.Size);
        var start = (target.ParticlePosition - camera.Transform.WorldPosition) * scale;
        var to = sky.ToLocal(purse.WorldPosition);
        for (int i = e.Damage.IsCritical ? 5 : 2; i > 0 && _coins < MostCoins; i--, _coins++) coin.Copy(sky.Owner).Begin(this, start with { Z = 0 }, to);
        return true;
    }
}

/// <summary>A coin that a hit has thrown out.</summary>
public sealed class GoldCoin : Component
{
    private const float SecondsOfFlight = 0.75f, SecondsOfRolling = 1.3f, Weight = 1700, PartLost = 0.25f;

    /// <summary>Shows the coin as it turns.</summary>
    [Authored(Required = true)] public Image picture;

    private GoldHaul _haul = null!;
    private Vector3 _from, _top, _to, _speed;
    private float _seconds, _floor, _turn;
    private bool _isLost;

    /// <summary>Starts the coin's flight.</summary>
    /// <param name="haul">Told when the coin is gone.</param>
    /// <param name="from">Middle of the foe that was hit.</param>
    /// <param name="to">Position of the sum.</param>
    public void Begin(GoldHaul haul, Vector3 from, Vector3 to)
    {
        (_haul, _from, _to) = (haul, from + new Vector3(Chance.Float(-70, 70), Chance.Float(-20, 60), 0), to);
        _top = new Vector3(_from.X + Chance.Float(-60, 160), _from.Y + Chance.Float(180, 320), 0);
        _isLost = Chance.Float(0, 1) < PartLost;
        _speed = new Vector3(Chance.Float(-320, 220), Chance.Float(350, 620), 0);
        _floor = _from.Y - Chance.Float(130, 210);
        _turn = Chance.Float(5, 11);
        _seconds = -Chance.Float(0, 0.18f);
        Transform.Position = _from;
        picture.Colour = Colour.White.WithAlpha(0);
    }

    protected override void OnFrame()
    {
        _seconds += Clock.Delta;
        if (_seconds < 0) return;
        float way = _seconds / (_isLost ? SecondsOfRolling : SecondsOfFlight);
        // The turning coin alternately shows its faces and its edge.
        Transform.Scale = new Vector3(0.25f + 0.75f * MathF.Abs(MathF.Cos(_seconds * _turn)), 1, 1);
        picture.Colour = Colour.White.WithAlpha(_isLost ? Math.Clamp((1 - way) * 4, 0, 1) : 1);
        if (_isLost) Roll();
        else Transform.Position = Vector3.Lerp(Vector3.Lerp(_from, _top, way), Vector3.Lerp(_top, _to, way), way);
        if (way < 1) return;
        if (_isLost) _haul.Lose();
        else _haul.Receive();
        Owner.Destroy();
    }

    private void Roll()
    {
        _speed.Y -= Weight * Clock.Delta;
        var position = Transform.Position + _speed * Clock.Delta;
        if (position.Y < _floor) (position.Y, _speed.Y) = (_floor, MathF.Abs(_speed.Y) * 0.4f);
        Transform.Position = position;
    }
}
