namespace Stellan;

public sealed partial class StellanManager
{
    /// <summary>Two comforts of the home screen: a button that raises whoever is weakest, and trials that begin by themselves for a while.</summary>
    public sealed partial class AutomationModule(StellanManager owner) : Module(owner)
    {
        public const int LevelsAtOnce = 10;

        /// <summary>Part of the gold that one click takes for several levels; a level that is dearer comes alone.</summary>
        private const int PartAtOnce = 10;

        /// <summary>So long a held button waits once half of the gold is spent.</summary>
        public const float SecondsToLetGo = 2.5f;

        private const float FirstRepeat = 0.5f, NextRepeat = 0.1f;

        /// <summary>So many clicks, each within so many seconds of the one before: whoever clicks like that, or for the first time ever, doesn't know that the button can be held.</summary>
        private const int ClicksOfImpatience = 3;
        private const double SecondsOfImpatience = 1.5;

        private bool isLevelUpPress, _hasRaised, _hasRested, _knowsHolding;
        private float levelUpTimer;
        private int _quickClicks;
        private double _clickedAt;

        /// <summary>What there was when the button went down.</summary>
        private (Currency? Gold, int Amount) _purse;

        /// <summary>After a change of anything that is shown.</summary>
        public Action? onPropertyChanged;

        public AdvertisementActivation Advertisement { get; private set; } = null!;

        public AutomationManagerContext Context { get; } = new();

        /// <summary>From app ready on.</summary>
        public AutomationData? Data { get; private set; }

        /// <summary>The player has never used the button.</summary>
        public bool IsLevelUpHighlighted
        {
            get => Data?.IsLevelUpHighlighted ?? false;
            private set => Change(IsLevelUpHighlighted, value, () => Data!.IsLevelUpHighlighted = value);
        }

        /// <summary>The player has never used the switch.</summary>
        public bool IsTrialHighlighted
        {
            get => Data?.IsTrialHighlighted ?? false;
            private set => Change(IsTrialHighlighted, value, () => Data!.IsTrialHighlighted = value);
        }

        /// <summary>Today's advert for automatic trials waits.</summary>
        public bool HasTrialAlert
        {
            get;
            private set => Change(field, value, () => field = value);
        }

        /// <summary>Trials begin by themselves.</summary>
        public bool IsTrialAutomated
        {
            get => IsTrialUnlocked && Data!.IsTrialAutomated;
            private set => Change(Data!.IsTrialAutomated, value, () => Data.IsTrialAutomated = value);
        }

        public bool IsTrialUnlocked => Data != null && UnlockQuest.IsComplete;

        /// <summary>The switch was bought and needs no advert any more.</summary>
        public bool IsTrialOwned
        {
            get => Data?.IsTrialOwned ?? false;
            set => Change(IsTrialOwned, value, () => Data!.IsTrialOwned = value);
        }

        /// <summary>The player may switch them on and off.</summary>
        public bool IsTrialActive => IsTrialUnlocked && (IsTrialOwned || Advertisement.IsActive);

        public bool IsTrialAdvertisementAvailable => Advertisement.IsAvailable;

        /// <summary>Whom the next click on the button would raise. Where items rise, too, nothing is said: their prices are several.</summary>
        public Character? NextToRise => IncludesItems ? null : FindNext();

        /// <summary>What that would take of the gold, and the levels that it would bring; 0 for nobody.</summary>
        public static (int Price, int Levels) GetRise(Character? next)
        {
            if (next == null || !CharacterLevelUpTools.GetLevelUpCurrency(next, out var gold)) return default;
            int most = LevelsAtOnce, levels, price;
            while ((price = CharacterLevelUpTools.GetLevelUpCostAsMuch(next, most, out levels)) > gold.Amount / PartAtOnce && levels > 1) most = levels - 1;
            return (price, levels);
        }

        private Alpha.Quest UnlockQuest => Owner.Quest[Owner.unlockTrialAutomationQuest.Id];

        private static bool IncludesItems => SettingHub.I.Item.includeInAutomation;

        /// <summary>Says why when nobody was raised since the button was touched.</summary>
        public void OnLevelUpClick()
        {
            // That only ends the press that has rested.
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

        /// <summary>Raises the weakest hero of all lanes who can be raised, by up to ten levels while they cost little.</summary>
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

        /// <summary>Switches automatic trials while their time runs; otherwise shows how to begin it.</summary>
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

        /// <summary>The player has looked.</summary>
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

        /// <summary>Gold heals in a fight, too: who holds the button has time to let go once half of it is spent.</summary>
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

        /// <summary>Of equals in a lane, for whom levels cost the same, the one who brings it most: him the lane's page advises, too. Whoever is healed by it goes before.</summary>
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

        /// <summary>All heroes in lanes as they stand now, the weakest first. Of equals whoever is healed by it in a hard fight, then those whose lane is too weak, and last those who have won all.</summary>
        private static List<Character> GatherCharacters(Func<Character, int> strengthOf)
        {
            GameSlot[] lanes = [.. GameSlotFactory.Instance.Tours];
            var hurt = Array.ConvertAll(lanes, static l => HardFight.FindHurt(l).FirstOrDefault(CanLevelUp));
            // Equals stay in their lanes' order.
            var needy = lanes.OrderBy(static l => LaneProgress.Of(l)! switch
            {
                { IsTooWeak: true } => 0,
                { IsLandDone: false } => 1,
                _ => 2,
            });
            return [.. needy.SelectMany(static l => l.CharacterIds).FindCharacters().OrderBy(strengthOf).ThenBy(c => !hurt.Contains(c))];
        }

        /// <summary>Of the weakest hero who or whose arms can be raised, whatever costs least. Of equals the hero comes first, then the weapon.</summary>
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

        /// <summary>No mark leads to what is closed.</summary>
        private void RefreshTrialAlert() => HasTrialAlert = IsTrialUnlocked && !IsTrialOwned && IsTrialAdvertisementAvailable;

        private bool OnQuestComplete(QuestComplete e)
        {
            if (e.questId != UnlockQuest.ID) return false;
            Tell("Quest.UnlockAutoTrials.Reward");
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

        /// <summary>Whoever has bought the switch wants it on.</summary>
        private bool OnProductBought(ProductProcessComplete message)
        {
            if (message.assetInstanceID != DataHub.Products[SettingHub.I.Product.bossAuto]?.ID) return false;
            IsTrialOwned = IsTrialAutomated = true;
            RefreshTrialAlert();
            return true;
        }
    }
}
