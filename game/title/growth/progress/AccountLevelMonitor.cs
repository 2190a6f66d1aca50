/*
 * Keeps the account's level and experience as amounts of two currencies and turns changes of them
 * into account messages. After AppReadyEvent, each late frame compares the experience with the
 * sheet row for the current level and pays for at most one level. A CurrencySaveDataChangedEvent
 * for either currency becomes AccountLevelChanged or AccountExpChanged, followed by
 * AccountChangedEvent. The flow rows listen to AccountLevelChanged and then unlock a stage and
 * raise its level lock. The monitor also passes named values to and from the back-end data
 * handler.
 */
using Wendmoor.Fablewick.UI.EventTypes;

namespace Wendmoor.Fablewick.UI.EventTypes
{
    public readonly record struct AccountLevelChanged(int AccountLevel);

    public readonly record struct AccountExpChanged(int AccountExp);

    /// <summary>Sent when something about the account has changed.</summary>
    public readonly record struct AccountChangedEvent;
}

namespace Wendmoor.Fablewick.FactoryTypeHelpers
{
    /// <summary>
    /// Level and experience of the account, both stored as currencies. With enough experience the level rises by itself, at most once in a
    /// frame.
    /// </summary>
    public sealed class AccountLevelMonitor : AbstractSheetLoader<AccountLevelMonitor, AccountLevelTable, AccountLevelTableHandler>, IPingSender, IPingReceiver
    {
        /// <summary>Currency whose amount is the level.</summary>
        [Authored(Required = true)] public CurrencyDefinition levelAsset;

        /// <summary>Currency whose amount is the experience.</summary>
        [Authored(Required = true)] public CurrencyDefinition expAsset;

        /// <summary>Number of characters for screens that show such a limit.</summary>
        [Authored] public int rosterLimit = 200;

        public int RosterLimit => rosterLimit;

        /// <summary>Whether the level rises by itself. This begins when the game is ready.</summary>
        public bool IsRunningAutoLevelUp { get; private set; }

        public Currency LevelInstance => CurrencyFactory.Instance.Instances[levelAsset.Id];

        public Currency ExpInstance => CurrencyFactory.Instance.Instances[expAsset.Id];

        public int Level => LevelInstance.Amount;

        public int Exp => ExpInstance.Amount;

        /// <summary>
        /// Rows are found by position: the one at index Level holds the price of the next level.
        /// With 50 rows, level 48 still reads row 48, while 49 is the last level. An empty sheet
        /// also counts as the last level, which keeps ExpRequired from reading a row that isn't
        /// there.
        /// </summary>
        public bool IsLevelMax => Level + 1 >= SheetObjects.Count;

        /// <summary>Experience that the next level requires; 0 at the last level.</summary>
        public int ExpRequired => IsLevelMax ? 0 : SheetObjects[Level].RequiredExp;

        /// <summary>Progress to the next level (0 to 1); 1 at the last level.</summary>
        public float ExpNormal => IsLevelMax ? 1 : Exp / (float)ExpRequired;

        private static AbstractHalcyteGameDataHandler Data => App.Instance.BackEndDataHandler;

        public bool GetBool(string key, bool defaultValue) => Data.GetBool(key, defaultValue);

        public int GetInt(string key, int defaultValue) => Data.GetInt(key, defaultValue);

        public float GetFloat(string key, float defaultValue) => Data.GetFloat(key, defaultValue);

        public string GetString(string key, string defaultValue) => Data.GetString(key, defaultValue);

        public void SetBool(string key, bool value) => Announce(() => Data.SetBool(key, value));

        public void SetInt(string key, int value) => Announce(() => Data.SetInt(key, value));

        public void SetFloat(string key, float value) => Announce(() => Data.SetFloat(key, value));

        public void SetString(string key, string value) => Announce(() => Data.SetString(key, value));

        protected override void BeforeAddSheetObjects() { }

        protected override AccountLevelTableHandler CreateSheetObject(AccountLevelTable row) => new(row.AccountLevel, row.RequiredExp);

        protected override void AfterAddSheetObjects() { }

        protected override void OnStart()
        {
            this.Listen<AppReadyEvent>(OnAppReady, StartOrder.Account);
            this.Listen<CurrencySaveDataChangedEvent>(OnCurrencyChanged);
        }

        protected override void OnLateFrame()
        {
            // The last level is ruled out before the price is read. The price is kept in a
            // variable because ExpRequired refers to the next row once the level has risen. If
            // leaving level 3 costs 100 and leaving level 4 costs 120, 250 experience gives level
            // 4 with 150 left, and a frame later level 5 with 30.
            if (!IsRunningAutoLevelUp || IsLevelMax || ExpRequired is var required && Exp < required) return;
            LevelInstance.AddAmount(1);
            ExpInstance.AddAmount(-required);
        }

        private bool OnAppReady(AppReadyEvent e) => IsRunningAutoLevelUp = true;

        /// <summary>
        /// Sends the particular message before the general one, with the amount read at that
        /// moment. For other currencies it sends nothing and returns false.
        /// </summary>
        private bool OnCurrencyChanged(CurrencySaveDataChangedEvent e)
        {
            if (e.CurrencyId == levelAsset.Id) PingSystem.Ping(this, new AccountLevelChanged(Level));
            else if (e.CurrencyId == expAsset.Id) PingSystem.Ping(this, new AccountExpChanged(Exp));
            else return false;
            PingSystem.Ping(this, new AccountChangedEvent());
            return true;
        }

        /// <summary>
        /// The message goes out only after the write, and not at all if the write throws. Old and
        /// new values aren't compared, so writing the same value again is announced too.
        /// </summary>
        private void Announce(Action change)
        {
            change();
            PingSystem.Ping(this, new AccountChangedEvent());
        }
    }

    public sealed class AccountLevelTable
    {
        public int AccountLevel;
        public int RequiredExp;
    }

    /// <summary>Requirements of one level.</summary>
    public sealed record AccountLevelTableHandler(int AccountLevel, int RequiredExp);

    /// <summary>Unlocks a stage when the account reaches a level.</summary>
    public sealed class AccountLevelFlowMonitor : FlowMonitor<AccountLevelFlowMonitor, AccountLevelFlowTable, AccountLevelFlowHandler>
    {
        protected override AccountLevelFlowHandler CreateSheetObject(AccountLevelFlowTable row) => new(row);
    }

    public sealed class AccountLevelFlowTable
    {
        public int AccountLevel;
        public string TargetStageId = "";
        public int TargetStageLevelLock;
    }

    public sealed class AccountLevelFlowHandler(AccountLevelFlowTable row) : FlowHandler
    {
        public int AccountLevel => row.AccountLevel;
        public string TargetStageId => row.TargetStageId;
        public int TargetStageLevelLock => row.TargetStageLevelLock;

        public override void Listen() => Listen<AccountLevelChanged>(OnAccountLevelChanged);

        public bool OnAccountLevelChanged(AccountLevelChanged e)
        {
            // The level must match exactly: a row for 10 ignores a message for 11. The automatic
            // rise adds one level at a time, so it doesn't skip a row's level.
            if (e.AccountLevel != AccountLevel) return false;
            var stage = FindStage(TargetStageId, nameof(OnAccountLevelChanged), "target stage");
            // The row stays subscribed, but both steps only open the stage further, so the same
            // level can be handled twice. A lock at 20 stays when the row says 10, and one at 5
            // rises to 10.
            if (!stage.IsUnlocked) stage.SetIsUnlocked(true);
            if (stage.LevelLock < TargetStageLevelLock) stage.SetLevelLock(TargetStageLevelLock);
            return true;
        }
    }
}
