using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // The course of an expedition, from its first floor to its payment.
    public sealed partial class RoguelikeModule
    {
        private const string DueKey = "Due";

        private bool isEntering, isFighting, isEnding;

        /// <summary>Whether the expedition can be ended: it has neither ended nor is it about to.</summary>
        public bool CanEnd => !IsEnded && !isEnding;

        /// <summary>Whether the last expedition reached a higher floor than all before.</summary>
        public bool IsRecord { get; private set; }

        private GameSlot Slot => GameSlotFactory.Instance.Instances[Settings.slot.Id];

        /// <summary>
        /// What the player is still owed: the id of the key while the expedition lasts, and then the signature of the ended expedition
        /// until it is paid. If the game is killed before the expedition is saved or paid, the player gets it on the next visit.
        /// </summary>
        private string Due
        {
            get => Storage.GetItemString(Id, DueKey, "");
            set => Storage.SetItemString(Id, DueKey, value);
        }

        private string Signature => $"{run!.fs} {run.fi} {run.lr?.t} {string.Join(' ', run.rw.Select(static r => $"{r.id}:{r.amount}"))}";

        /// <summary>
        /// Pays for an expedition with a key or with the currency that an advert gives instead. Returns false if the player has none.
        /// </summary>
        public bool TakeFee(Currency key)
        {
            if (!CurrencyTools.Consume(key, 1)) return false;
            Due = Settings.currency!.Id;
            return true;
        }

        /// <summary>Starts a new expedition with the heroes that the player has chosen.</summary>
        public void EnterSession() => SettingHub.I.UI.OpenRoguelikeOverlayDisplay(RoguelikeRoomType.Battle, () =>
        {
            StopTours();
            PingSystem.Ping(this, new RoguelikeSessionBeginEvent());
            isEntering = isFighting = isEnding = false;
            run = new RoguelikeModuleSaveData { c0 = new RoguelikeCharacterSaveData?[PartySize], c1 = new RoguelikeCharacterSaveData?[RosterSize] };
            int place = 0;
            foreach (string? id in LoadoutFactory.Instance.Instances[Settings.loadout.Id].CharacterIds)
                if (!string.IsNullOrEmpty(id) && place < RosterSize) SetCharacterRoster(place++, new RoguelikeCharacterSaveData(id));
            FloorStart = FloorIndex = NextFloorStart;
            SetNextRoomsBattleOnly(FloorStart);
            SettingHub.I.UI.OpenRoguelikeStationPopup();
        });

        /// <summary>Continues an expedition that was interrupted.</summary>
        public void RestartSession() => SettingHub.I.UI.OpenRoguelikeOverlayDisplay(RoguelikeRoomType.Battle, () =>
        {
            StopTours();
            isEntering = isFighting = isEnding = false;
            Repair(run!);
            PingSystem.Ping(this, new RoguelikeSessionBeginEvent());
            SettingHub.I.UI.OpenRoguelikeStationPopup();
            if (!HasStandingCharacter) RoguelikeRoomSaveData.CreateDefeatRoom(FloorIndex).Select();
        });

        /// <summary>Ends an interrupted expedition without paying its rewards.</summary>
        public void AbandonSession()
        {
            if (!CanEnd) return;
            isEnding = true;
            PingSystem.Ping(this, new UILoadActivateRequest(0));
            IsEnded = true;
            Due = "";
            FloorMax = FloorIndex - 1;
            BackEndTransactionManager.Instance.FlushAll(_ => Store(() =>
            {
                isEnding = false;
                PingSystem.Ping(this, new UILoadDeactivateRequest(0));
                PingSystem.Ping(this, new RoguelikeSessionFinishedEvent());
            }));
        }

        /// <summary>Ends the expedition and pays a part of the rewards found, rounded up.</summary>
        public void ExitSession(bool isVictory, float rewardFactor)
        {
            if (!CanEnd) return;
            isEnding = true;
            PingSystem.Ping(this, new UILoadActivateRequest(0));
            Due = Signature;
            BackEndTransactionManager.Instance.FlushAll(_ =>
            {
                IsEnded = true;
                Store(() => Pay(isVictory, rewardFactor));
            });
        }

        /// <summary>
        /// Pays an expedition that ended without its payment being saved. Returns the key of an expedition that was never saved.
        /// </summary>
        public void PayDue()
        {
            if (!IsEnded || isEnding) return;
            if (Due == Settings.currency!.Id)
            {
                CurrencyOf(Settings.currency).AddAmount(1);
                Due = "";
            }
            else if (run is { lr: { } room } && Due == Signature && Settings.GetRoom(room.t) is RoguelikeSettings.EndSessionSettings end)
            {
                isEnding = true;
                PingSystem.Ping(this, new UILoadActivateRequest(0));
                Pay(room.t is RoguelikeRoomType.Escape or RoguelikeRoomType.Victory, end.rewardFactor);
            }
            // The saved expedition is damaged, so its finds are unknown and can't be paid.
            else if (IsOut) Due = "";
        }

        /// <summary>Leaves the ended expedition and sends the lanes back to their tours.</summary>
        public void CleanSession() => SettingHub.I.UI.OpenRoguelikeOverlayDisplay(run!.lr!.t, () =>
        {
            PingSystem.Ping(this, new RoguelikeSessionFinishedEvent());
            Slot.ResetCharacters();
            Slot.ResetStageLevel();
            RestartTours();
        });

        public void StopTours() => GameSlotFactory.Instance.StopSlotGroup(GameSlotFactory.Instance.tourContext);

        public void RestartTours() => GameSlotFactory.Instance.PlaySlotGroup(GameSlotFactory.Instance.tourContext);

        public void SetLastRoom(RoguelikeRoomSaveData? room)
        {
            Run.lr?.Deinitialize();
            Run.lr = room;
            room?.Initialize();
            if (Settings.uploadSaveDataOnSetLastRoom) Store(Announce);
            else Announce();

            void Announce() => PingSystem.Ping(this, new RoguelikeLastRoomUpdatedEvent());
        }

        public void SetNextRooms(int floorIndex, IReadOnlyList<RoguelikeRoomSaveData> rooms)
        {
            FloorIndex = floorIndex;
            Run.nr = [.. rooms];
            if (Settings.uploadSaveDataOnSetNextRooms) Store(Announce);
            else Announce();

            void Announce() => PingSystem.Ping(this, new RoguelikeNextRoomsUpdatedEvent());
        }

        /// <summary>
        /// Returns whether the room can be entered: it is behind a door of the current floor, and no other room is being entered.
        /// </summary>
        internal bool CanEnter(RoguelikeRoomSaveData room) => CanEnd && !isEntering && !isFighting && NextRooms?.Contains(room) == true;

        /// <summary>Returns whether the room's battle can start: it has neither been won nor is it in progress.</summary>
        internal bool CanFight(RoguelikeRoomSaveData room) => CanEnter(room) && LastRoom == room;

        /// <summary>Closes the curtain and opens a room behind it.</summary>
        internal void Enter(Action open)
        {
            isEntering = true;
            SettingHub.I.UI.OpenRoguelikeCurtainDisplay(true, () =>
            {
                isEntering = false;
                open();
            });
        }

        internal void Fight(GameStageLevel level)
        {
            isFighting = true;
            if (!Slot.IsUnlocked) Slot.SetIsUnlocked(true);
            Slot.SetCharacterIds([.. Party!.Select(static c => c?.id)]);
            Slot.Play(level);
        }

        private void Pay(bool isVictory, float rewardFactor)
        {
            var pay = new List<CurrencyExpression>();
            if (rewardFactor > 0)
                foreach (var reward in run!.rw)
                    if (CurrencyFactory.Instance.Instances.TryGetValue(reward.id, out var currency)) pay.Add(new CurrencyExpression(currency, (int)MathF.Ceiling(rewardFactor * reward.amount)));
            pay.Receive();
            int former = FloorMax;
            FloorMax = isVictory ? FloorIndex : FloorIndex - 1;
            IsRecord = FloorMax > former;
            Due = "";
            BackEndTransactionManager.Instance.FlushAll(_ =>
            {
                isEnding = false;
                PingSystem.Ping(this, new UILoadDeactivateRequest(0));
                if (isVictory) SettingHub.I.UI.OpenRoguelikeResultVictoryPopup(pay);
                else SettingHub.I.UI.OpenRoguelikeResultDefeatPopup(pay);
            });
        }

        /// <summary>
        /// Adapts a saved expedition to the current version of the game. Party and participating heroes share their records again.
        /// </summary>
        private void Repair(RoguelikeModuleSaveData stored)
        {
            stored.c1 = Fit(stored.c1, RosterSize, c => RosterContainerExtensions.FindCharacter(c?.id) != null && Array.Find(stored.c1, r => r?.id == c!.id) == c ? c : null);
            // Fallen heroes are left out, because the expedition may have been saved before they were removed from the party.
            stored.c0 = Fit(stored.c0, PartySize, c => c.IsTaken() ? Array.Find(stored.c1, r => r?.id == c.id && r.IsStanding()) : null);
            if (stored.lr != null && !Enum.IsDefined(stored.lr.t)) stored.lr = null;
            int last = FindFarthest(stored.fs);
            if (stored.nr.Count == 0 || stored.fi < 0 || stored.fi > last || !stored.nr.TrueForAll(IsKnown)) SetNextRoomsBattleOnly(Math.Clamp(stored.fi, 0, Math.Max(0, last - 1)));
            stored.fs = Math.Clamp(stored.fs, 0, stored.fi);

            static RoguelikeCharacterSaveData?[] Fit(RoguelikeCharacterSaveData?[] places, int size, Converter<RoguelikeCharacterSaveData?, RoguelikeCharacterSaveData?> convert)
            {
                var fitted = Array.ConvertAll(places, convert);
                Array.Resize(ref fitted, size);
                return fitted;
            }
        }

        private bool IsKnown(RoguelikeRoomSaveData room) => room.fi == FloorIndex && Enum.IsDefined(room.t) && (room.t != RoguelikeRoomType.Battle
            || room.GetVariation() is { } variation && room.li >= 0 && room.li <= Settings.stage.LevelLimit && room.md.TrueForAll(id => variation.GetModifiers([id]).Length > 0)
            && (room.el.Length == 0 || room.GetElement() != null) && room.rw.TrueForAll(static r => CurrencyFactory.Instance.Instances.ContainsKey(r.id)));

        private bool OnDamageApply(DamageAppliedEvent e)
        {
            if (run is not { lr.t: RoguelikeRoomType.Battle } || e.Damage.Target is not { isPlayerCharacter: true } target || target.genericMode?.Stage.Id != Settings.stage.Id) return false;
            if (Array.Find(run.c0, c => c.IsTaken() && c.id == target.ownerId) is not { } hero) return false;
            // After a deadly hit, a skill that reacts to it may have healed the hero, who still counts as fallen.
            hero.SetHealthPercent(e.Damage is { IsDefinitive: true, IsHeal: false } ? 0 : target.HealthNormal);
            return true;
        }

        private bool OnBattleEnded(GameSlotPlayEndedEvent e)
        {
            if (!isFighting || run is not { lr: { t: RoguelikeRoomType.Battle } room } || e.GameSlotId != Settings.slot.Id || e.GameStageLevel?.StageId != Settings.stage.Id) return false;
            isFighting = false;
            if (e.IsVictory) room.SetBattleRoomVictory();
            else room.SetBattleRoomDefeat();
            PingSystem.Ping(this, new RoguelikeBattleEndedEvent());
            return true;
        }
    }
}
