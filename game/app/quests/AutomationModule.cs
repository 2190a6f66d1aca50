namespace Stellan;

public sealed partial class StellanManager
{
    /// <summary>Two features of the home screen: a button that raises the weakest hero, and trials that start automatically.</summary>
    public sealed partial class AutomationModule(StellanManager owner) : Module(owner)
    {
        public const int LevelsAtOnce = 10;

        /// <summary>
        /// Limits the price of a click that raises several levels to the player's gold divided by this number. A level that costs more is
        /// raised alone.
        /// </summary>
        private const int PartAtOnce = 10;

        /// <summary>Time in seconds for which a held button pauses when half of the gold has been spent.</summary>
        public const float SecondsToLetGo = 2.5f;

        private const float FirstRepeat = 0.5f, NextRepeat = 0.1f;

        /// <summary>
        /// Number of quick clicks, and longest time in seconds between two of them, after which the player is told that the button can be
        /// held. The first click ever also does that.
        /// </summary>
        private const int ClicksOfImpatience = 3;
        private const double SecondsOfImpatience = 1.5;

        private bool isLevelUpPress, _hasRaised, _hasRested, _knowsHolding;
        private float levelUpTimer;
        private int _quickClicks;
        private double _clickedAt;

        /// <summary>The currency and the player's amount of it at the beginning of the press.</summary>
        private (Currency? Gold, int Amount) _purse;

        /// <summary>Called when anything that is shown has changed.</summary>
        public Action? onPropertyChanged;

        public AdvertisementActivation Advertisement { get; private set; } = null!;

        public AutomationManagerContext Context { get; } = new();

        /// <summary>The saved values. Available from <see cref="AppReadyEvent"/> on.</summary>
        public AutomationData? Data { get; private set; }

        /// <summary>Whether the button is highlighted, because the player has never used it.</summary>
        public bool IsLevelUpHighlighted
        {
            get => Data?.IsLevelUpHighlighted ?? false;
            private set => Change(IsLevelUpHighlighted, value, () => Data!.IsLevelUpHighlighted = value);
        }

        /// <summary>Whether the switch is highlighted, because the player has never used it.</summary>
        public bool IsTrialHighlighted
        {
            get => Data?.IsTrialHighlighted ?? false;
            private set => Change(IsTrialHighlighted, value, () => Data!.IsTrialHighlighted = value);
        }

        /// <summary>Whether the advert for automatic trials is available today.</summary>
        public bool HasTrialAlert
        {
            get;
            private set => Change(field, value, () => field = value);
        }

        /// <summary>Whether trials start automatically.</summary>
        public bool IsTrialAutomated
        {
            get => IsTrialUnlocked && Data!.IsTrialAutomated;
            private set => Change(Data!.IsTrialAutomated, value, () => Data.IsTrialAutomated = value);
        }

        public bool IsTrialUnlocked => Data != null && UnlockQuest.IsComplete;

        /// <summary>Whether the player has bought automatic trials, so that they need no adverts.</summary>
        public bool IsTrialOwned
        {
            get => Data?.IsTrialOwned ?? false;
            set => Change(IsTrialOwned, value, () => Data!.IsTrialOwned = value);
        }

        /// <summary>Whether the player can switch automatic trials on and off now.</summary>
        public bool IsTrialActive => IsTrialUnlocked && (IsTrialOwned || Advertisement.IsActive);

        public bool IsTrialAdvertisementAvailable => Advertisement.IsAvailable;

        /// <summary>
        /// The hero whom the next click on the button would raise. Null if items are raised as well, because they have several prices.
        /// </summary>
        public Character? NextToRise => IncludesItems ? null : FindNext();

        /// <summary>Returns the price and the number of levels of the next click; 0 if there is no hero.</summary>
        public static (int Price, int Levels) GetRise(Character? next)
        {
            if (next == null || !CharacterLevelUpTools.GetLevelUpCurrency(next, out var gold)) return default;
            int most = LevelsAtOnce, levels, price;
            while ((price = CharacterLevelUpTools.GetLevelUpCostAsMuch(next, most, out levels)) > gold.Amount / PartAtOnce && levels > 1) most = levels - 1;
            return (price, levels);
        }

        private Alpha.Quest UnlockQuest => Owner.Quest[Owner.unlockTrialAutomationQuest.Id];

        private static bool IncludesItems => SettingHub.I.Item.includeInAutomation;

        /// <summary>Raises a hero. If none has been raised since the press began, tells the player the reason.</summary>
        public void OnLevelUpClick()
        {
            // This click only ends the press that has been paused.
            if (_hasRested)
            {
                _hasRested = false;
                return;
            }
            bool isFirst = IsLevelUpHighlighted;
            LevelUp();
            if (_hasRaised) HintAtHolding(isFirst);
            if (_hasRaised || GatherCharacters(static c => c.Level).MinBy(CharacterLevelUpTools.IsLevelMost) is not { } next) return;
            if (!CharacterLevelUpTools.CanLevelUp(next, out string reasonKey)) UIMessageOverlay.ShowRefusal(reasonKey);
        }

        public void OnLevelUpPress(bool isPress)
        {
            (isLevelUpPress, levelUpTimer) = (isPress, FirstRepeat);
            if (!isPress) return;
            _hasRaised = _hasRested = false;
            _purse = CharacterLevelUpTools.GetLevelUpCurrency(null, out var gold) ? (gold, gold.Amount) : default;
        }

        /// <summary>Raises the weakest hero in any lane who can be raised, by up to ten levels if they are cheap.</summary>
        public void LevelUp()
        {
            IsLevelUpHighlighted = false;
            if (IncludesItems) LevelUpByScore();
            else if (FindNext() is { } character) Raise(character);
        }

        public void OpenBossTryPackagePopup()
        {
            IsTrialHighlighted = false;
            SettingHub.I.UI.OpenBossTryPackagePopup();
        }

        /// <summary>Switches automatic trials on or off if they are available. Otherwise, shows how to get them.</summary>
        public void OnTrialClick()
        {
            if (!IsTrialUnlocked) UnlockQuest.ShowError();
            else if (!IsTrialActive) OpenBossTryPackagePopup();
            else
            {
                IsTrialHighlighted = false;
                IsTrialAutomated = !IsTrialAutomated;
                Tell(IsTrialAutomated ? "Strip.AutoTrials.On" : "Strip.AutoTrials.Off");
            }
        }

        /// <summary>Removes the mark, because the player has seen the offer.</summary>
        public void ToggleTrialAlert() => HasTrialAlert = false;

        public override void Initialize() => Advertisement = new AdvertisementActivation(this);

        public override void Deinitialize()
        {
            Data = null;
            base.Deinitialize();
        }

        public override void Activate()
        {
            Data = new AutomationData(Owner);
            Data.UpdateData();
            Context.Bind(this);
            Listen<QuestComplete>(OnQuestComplete);
            Listen<ServerTimeInitializedEvent>(OnServerTime);
            Listen<TimerDayChangedEvent>(OnDayChanged);
            Listen<ProductProcessComplete>(OnProductBought);
        }

        public override void Deactivate() => Unlisten();

        public override void Update()
        {
            Advertisement.Update();
            if (!isLevelUpPress) return;
            levelUpTimer -= Clock.Delta;
            if (levelUpTimer > 0) return;
            levelUpTimer += NextRepeat;
            _knowsHolding = true;
            LevelUp();
            RestAtHalf();
        }

        /// <summary>
        /// Pauses when half of the gold has been spent, so that the player can release the button. Gold is also needed to heal heroes
        /// during a fight.
        /// </summary>
        private void RestAtHalf()
        {
            if (!_hasRaised || _hasRested || _purse.Gold is not { } gold || gold.Amount > _purse.Amount / 2) return;
            (levelUpTimer, _hasRested) = (SecondsToLetGo, true);
            Tell("Workshop.HalfSpent");
        }

        private void HintAtHolding(bool isFirst)
        {
            _quickClicks = Clock.RealSeconds - _clickedAt <= SecondsOfImpatience ? _quickClicks + 1 : 1;
            _clickedAt = Clock.RealSeconds;
            if (_knowsHolding || (!isFirst && _quickClicks < ClicksOfImpatience)) return;
            _knowsHolding = true;
            Tell("Workshop.HoldHint");
        }

        /// <summary>
        /// Returns the weakest hero who can be raised. Among heroes of a lane with the same level, whose next levels cost the same, it is
        /// the one who helps the lane most, as on the lane's page. A hero whom the level would heal in a hard fight comes before them.
        /// </summary>
        private static Character? FindNext()
        {
            var first = GatherCharacters(static c => c.Level).Find(CanLevelUp);
            if (first?.Slot is not { } lane || HardFight.FindHurt(lane).Contains(first)) return first;
            var progress = LaneProgress.Of(lane)!;
            return lane.GetParty().Where(c => c.Level == first.Level && CanLevelUp(c)).MaxBy(c => progress.GetRise(c));
        }

        private static bool CanLevelUp(Character character) => CharacterLevelUpTools.CanLevelUp(character, out _);

        private static bool CanLevelUp(Character character, Item? item) =>
            item != null && character.Grade >= item.Definition.gradeForMainOptions && ItemLevelUpTools.CanLevelUp(item, out _);

        private void Raise(Character character)
        {
            _hasRaised = true;
            CharacterLevelUpTools.TryLevelUpAsMuch(character, GetRise(character).Levels, out int amount);
            Tell(character.Definition.LevelUpMessageFormatKey, Localization.Get(character.Definition.NameKey), amount);
        }

        private void Raise(Item item)
        {
            _hasRaised = true;
            ItemLevelUpTools.TryLevelUpAsMuch(item, LevelsAtOnce, out int amount);
            Tell(item.Definition.LevelUpMessageFormatKey, Localization.Get(item.Definition.NameKey), amount);
        }

        private static void Tell(string formatKey, params object[] values) => UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(formatKey, values), "");

        /// <summary>
        /// Returns all heroes in lanes, the weakest first. Equally strong ones are sorted: first those whom a level would heal in a hard
        /// fight, then those in lanes that are too weak, and last those in lanes that have won everything.
        /// </summary>
        private static List<Character> GatherCharacters(Func<Character, int> strengthOf)
        {
            GameSlot[] lanes = [.. GameSlotFactory.Instance.Tours];
            var hurt = Array.ConvertAll(lanes, static l => HardFight.FindHurt(l).FirstOrDefault(CanLevelUp));
            // Lanes with the same value stay in their order.
            var needy = lanes.OrderBy(static l => LaneProgress.Of(l)! switch
            {
                { IsTooWeak: true } => 0,
                { IsLandDone: false } => 1,
                _ => 2,
            });
            return [.. needy.SelectMany(static l => l.CharacterIds).FindCharacters().OrderBy(strengthOf).ThenBy(c => !hurt.Contains(c))];
        }

        /// <summary>
        /// Finds the weakest hero for whom an upgrade is possible, and raises the hero or an item, whichever is cheapest. At the same
        /// price, the hero comes first, then the weapon.
        /// </summary>
        private void LevelUpByScore()
        {
            foreach (var character in GatherCharacters(static c => c.BattleScore))
            {
                var items = character.GetItems();
                var choices = new List<(int Cost, Action Raise)>();
                if (CanLevelUp(character)) choices.Add((CharacterLevelUpTools.GetLevelUpCost(character), () => Raise(character)));
                foreach (var item in items.Take(2))
                    if (CanLevelUp(character, item)) choices.Add((ItemLevelUpTools.GetStaticLevelUpCost(item!), () => Raise(item!)));
                if (choices.Count == 0) continue;
                choices.MinBy(static c => c.Cost).Raise();
                return;
            }
        }

        private void Change(bool old, bool value, Action write)
        {
            if (value == old) return;
            write();
            onPropertyChanged?.Invoke();
        }

        /// <summary>Updates the mark for the advert. There is none while the feature is locked.</summary>
        private void RefreshTrialAlert() => HasTrialAlert = IsTrialUnlocked && !IsTrialOwned && IsTrialAdvertisementAvailable;

        private bool OnQuestComplete(QuestComplete e)
        {
            if (e.questId != UnlockQuest.ID) return false;
            UIMessageOverlay.Tell(static () => (Localization.Get("Quest.UnlockAutoTrials.Reward"), Localization.Get("Strip.AutoTrials")));
            RefreshTrialAlert();
            onPropertyChanged?.Invoke();
            return true;
        }

        private bool OnServerTime(ServerTimeInitializedEvent e)
        {
            if (e.ByFocus) return false;
            Advertisement.Begin();
            RefreshTrialAlert();
            return true;
        }

        private bool OnDayChanged(TimerDayChangedEvent _)
        {
            RefreshTrialAlert();
            return true;
        }

        /// <summary>Switches automatic trials on when the player has bought them.</summary>
        private bool OnProductBought(ProductProcessComplete message)
        {
            if (message.assetInstanceID != DataHub.Products[SettingHub.I.Product.bossAuto]?.ID) return false;
            IsTrialOwned = IsTrialAutomated = true;
            RefreshTrialAlert();
            return true;
        }
    }
}
