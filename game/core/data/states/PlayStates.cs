namespace Corvane.Halcyte.AppStates;

/// <summary>Everything is loaded: waits for the account's check, then for the player.</summary>
public sealed class AppReady(AppStateMachine machine, int index) : AbstractAppState(machine, index)
{
    private bool _isEntered;
    private bool _isValidated;
    private bool _pinged;

    public override void Update()
    {
        // One step a frame: the account reads its storage before it is checked, and listeners hear of a checked one.
        if (!_isEntered)
        {
            App.AccountData.OnAppReady();
            _isEntered = true;
        }
        else if (!_isValidated)
        {
            App.AccountData.Validate();
            _isValidated = true;
        }
        else if (!_pinged && App.AccountData.IsValid)
        {
            _pinged = true;
            PingSystem.PingSafely(this, new AppReadyEvent());
        }
    }

    protected override void OnEnter()
    {
        _isEntered = _isValidated = _pinged = false;
        App.OnPlayEvent += OnAppPlay;
    }

    protected override void OnExit() => App.OnPlayEvent -= OnAppPlay;

    private void OnAppPlay()
    {
        if (AbstractHalcyteIntroPlayer.IntroPlayCount < 1) App.IntroPlayerPrefab.Copy();
        else MoveNext();
    }
}

/// <summary>The game runs. Shortly after play began, the tours start one after another.</summary>
public sealed class AppPlaying(AppStateMachine machine, int index, float tourPlayDelay) : AbstractAppState(machine, index)
{
    private const float SecondsBetweenTours = 0.5f;

    private float _tourPlayDelay = tourPlayDelay;
    private bool _userDataFiltered;
    private bool _isDone;
    private bool _tourPlayed;

    public override void Update()
    {
        if (!_userDataFiltered)
        {
            _userDataFiltered = true;
            App.Defaults.FilterEntireUserData();
            return;
        }
        if (!_isDone)
        {
            _isDone = true;
            PingSystem.PingSafely(this, new AppPlayingEvent());
        }
        if (_tourPlayed) return;
        if (_tourPlayDelay > 0)
        {
            _tourPlayDelay -= Clock.Delta;
            return;
        }
        _tourPlayed = true;
        var slots = GameSlotFactory.Instance;
        slots.PlaySlotGroupAsync(slots.tourContext, Id, SecondsBetweenTours);
    }

    protected override void OnEnter() => _userDataFiltered = _isDone = _tourPlayed = false;

    protected override void OnExit() { }
}
