namespace Corvane.Halcyte.AppStates;

/// <summary>Everything is loaded. Waits until the account has been checked, then until the player starts the game.</summary>
public sealed class AppReady(AppStateMachine machine, int index) : AbstractAppState(machine, index)
{
    private bool _isEntered;
    private bool _isValidated;
    private bool _pinged;

    public override void Update()
    {
        // One step in each frame: the account reads its storage, then it is checked, then listeners are told that it is ready.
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

/// <summary>The game is running. The tours start one after another, shortly after the state was entered.</summary>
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
