/*
 * Checks whether a room may be entered and then carries out its type. A battle becomes the last
 * room and opens its popup, and the fight itself starts in StartBattleRoomRound. A rest changes
 * the heroes at once and offers the next floor, and the other four types close the session through
 * End. The roster and the offered rooms are held by Module.
 */
namespace Stellan.Beta;

// Enters rooms when the player opens their doors.
public sealed partial class RoguelikeRoomSaveData
{
    /// <summary>Enters the room. Does nothing if the room is no longer offered or another one is being entered.</summary>
    /// <exception cref="NotImplementedException">The type is unknown.</exception>
    public void Select()
    {
        // Defeat and abort can be entered without a door, as SetBattleRoomDefeat does, so CanEnter
        // is asked for them only if they are among the offered rooms.
        bool isOffered = t is not (RoguelikeRoomType.Defeat or RoguelikeRoomType.Abort) || Module.NextRooms?.Contains(this) == true;
        if (isOffered && !Module.CanEnter(this)) return;
        switch (t)
        {
            case RoguelikeRoomType.Battle: SelectBattle(); break;
            case RoguelikeRoomType.Restoration: EnterRest(SettingHub.I.UI.OpenRoguelikeRecoveryPopup, Restore); break;
            case RoguelikeRoomType.Resurrection: EnterRest(SettingHub.I.UI.OpenRoguelikeRevivalPopup, Resurrect); break;
            case RoguelikeRoomType.Defeat: End(Settings.defeat, false, new RoguelikeSelectDefeatEvent()); break;
            case RoguelikeRoomType.Abort: End(Settings.abort, false, new RoguelikeSelectAbortEvent()); break;
            case RoguelikeRoomType.Escape: End(Settings.escape, true, new RoguelikeSelectEscapeEvent()); break;
            case RoguelikeRoomType.Victory: End(Settings.victory, true, new RoguelikeSelectVictoryEvent()); break;
            default: throw new NotImplementedException($"room type {t}");
        }
    }

    private void SelectBattle()
    {
        Module.SetLastRoom(this);
        Module.Enter(() => SettingHub.I.UI.OpenRoguelikeBattlePopup(this));
        PingSystem.Ping(Module, new RoguelikeSelectBattleEvent());
    }

    /// <summary>
    /// The popup is opened before the effect is applied, while the heroes still have their former
    /// health. A rest uses up its floor, hence fi + 1.
    /// </summary>
    private void EnterRest(Action<RoguelikeRoomSaveData> open, Action apply) => Module.Enter(() =>
    {
        open(this);
        apply();
        // Saved first: if the game is killed before the second save, the rest is over and can't be repeated.
        Module.SetNextRoomsBattleOnly(fi + 1);
        Module.SetLastRoom(this);
    });

    private void Restore()
    {
        PingSystem.Ping(Module, new RoguelikeSelectRestorationEvent());
        // Heroes who have lost the least health are healed first.
        var healed = new List<RoguelikeApplyRestorationTargetData>();
        // Fallen and fully healthy heroes take up no place: with hc 1 and health 1, 0.9, 0.4 and
        // 0, the hero with 0.9 is healed.
        foreach (var hero in Module.Roster!.Where(static c => c.IsStanding() && c.GetHealthPercent() < 1).OrderByDescending(static c => c!.GetHealthPercent()).Take(hc).ToArray())
        {
            float former = hero!.GetHealthPercent();
            hero.SetHealthPercent(former + hf);
            // The new health is read back, because SetHealthPercent limits the sum: 0.4 plus 1
            // becomes 1.
            healed.Add(new RoguelikeApplyRestorationTargetData(hero.id, former, hero.GetHealthPercent()));
        }
        PingSystem.Ping(Module, new RoguelikeApplyRestorationEvent(healed));
    }

    private void Resurrect()
    {
        PingSystem.Ping(Module, new RoguelikeSelectResurrectionEvent());
        var woken = new List<RoguelikeApplyResurrectionTargetData>();
        // Shuffled, so chance decides who wakes if more than rc have fallen. IsTaken keeps out
        // free places, which aren't standing either.
        foreach (var hero in CollectionExtensions.Shuffle(Module.Roster!.Where(static c => c.IsTaken() && !c.IsStanding()).ToArray()).Take(rc))
        {
            // Must come before SetHealthToMax, or the former health would be lost.
            woken.Add(new RoguelikeApplyResurrectionTargetData(hero!.id, hero.GetHealthPercent(), 1));
            hero.SetHealthToMax();
        }
        PingSystem.Ping(Module, new RoguelikeApplyResurrectionEvent(woken));
    }

    private void End<TMessage>(RoguelikeSettings.EndSessionSettings end, bool isVictory, TMessage message)
    {
        // For a defeat or abort without a door, this is the only check before the session ends.
        if (!Module.CanEnd) return;
        Module.SetLastRoom(this);
        Module.ExitSession(isVictory, end.rewardFactor);
        PingSystem.Ping(Module, message);
    }
}
