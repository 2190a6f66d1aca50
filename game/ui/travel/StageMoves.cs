namespace Stellan.Beta;

/// <summary>
/// Moves stages between lanes. All lanes involved leave their stages first, because a stage belongs to the lane that took it last.
/// </summary>
internal static class StageMoves
{
    /// <summary>
    /// Asks the player for confirmation if the lane would leave its stage, or would take the stage from another lane. Otherwise, continues
    /// at once.
    /// </summary>
    public static void Ask(GameSlot slot, GameStage stage, Action goOn)
    {
        var other = stage.Slot == slot ? null : stage.Slot;
        if (slot.HasStage && other != null) AskSwap("SwapStages", slot, other, goOn);
        else if (other != null) Open("TakeStage", Localization.Get("System.Confirm.TakeStage.Message", Localization.Get(other.Definition.NameKey)));
        else if (slot.GetStage() is not { } former || former == stage) goOn();
        else if (FindWeakness(slot, stage) is { } weakness) Open("LeaveStage", $"{DescribeMove(slot, former, stage)}\n{weakness}", "Answer.Stay");
        else Open("LeaveStage", DescribeMove(slot, former, stage));

        void Open(string question, string message, string? stayKey = null) =>
            SettingHub.I.UI.OpenConfirmPopup(Localization.Get($"System.Confirm.{question}.Title"), message, goOn, null, false, "Answer.GoOn", stayKey);
    }

    /// <summary>
    /// Asks whether two lanes exchange their stages. If both have a stage and a party, the question shows what each party is worth where
    /// the other one fights now.
    /// </summary>
    public static void AskSwap(string question, GameSlot slot, GameSlot other, Action goOn)
    {
        string title = $"System.Confirm.{question}.Title", message = $"System.Confirm.{question}.Message";
        if (!(slot.HasStage && other.HasStage && slot.HasCharacters && other.HasCharacters))
            SettingHub.I.UI.OpenConfirmPopup(Localization.Get(title), Localization.Get(message), goOn, null, false, "Answer.Swap");
        else SettingHub.I.UI.OpenExchangeQuestion(new ExchangeQuestion(title, message, "Answer.Swap", Send(slot, other), Send(other, slot), [Compare(other, slot), Compare(slot, other)], goOn));

        static HeroesMoving Send(GameSlot lane, GameSlot there) => new(Localization.Get(there.GetPlaceNameKey()), [.. lane.GetParty().Select(static c => c.Id)]);

        static string Compare(GameSlot lane, GameSlot comer)
        {
            var level = LaneProgress.Of(lane)!.Ahead;
            return Localization.Get("Party.ExchangeThere", Localization.Get(lane.GetPlaceNameKey()),
                $"{PartyWorth.ScoreAt(level, lane.GetCharacters()):N0}", $"{PartyWorth.ScoreAt(level, comer.GetCharacters()):N0}", $"{level?.RecommendedBattleScore:N0}");
        }
    }

    /// <summary>Sends the lane to the stage. A lane that fights there already takes over the stage that this one leaves.</summary>
    public static void Take(GameSlot slot, GameStage stage)
    {
        var level = stage.Definition.GetLevel(stage.LevelIndex);
        var (former, other) = (slot.GetStageLevel(), stage.Slot);
        slot.ResetStageLevel();
        if (other != null && other != slot)
        {
            other.ResetStageLevel();
            Send(other, former);
        }
        Send(slot, level);
    }

    /// <summary>Exchanges the stages of two lanes.</summary>
    public static void Swap(GameSlot slot, GameSlot other)
    {
        var (level, otherLevel) = (slot.GetStageLevel(), other.GetStageLevel());
        slot.ResetStageLevel();
        other.ResetStageLevel();
        Send(slot, otherLevel);
        Send(other, level);
    }

    /// <summary>Returns a text that says which stage the lane leaves, and what it earns afterwards.</summary>
    private static string DescribeMove(GameSlot slot, GameStage former, GameStage stage)
    {
        string leaves = Localization.Get("System.Confirm.LeaveStage.Message",
            Localization.Get(slot.Definition.NameKey), Localization.Get(former.Definition.GetLevel(0).NameKey), former.LevelAhead + 1);
        return LandPay.IsOpen ? $"{leaves}\n{LandPay.Compare("Travel.PaysThen", slot, stage)}" : leaves;
    }

    /// <summary>Returns a warning if the party is too weak to win where it would begin in the stage. Returns null if it may win.</summary>
    private static string? FindWeakness(GameSlot slot, GameStage stage)
    {
        var first = stage.Definition.GetLevel(stage.LevelIndex);
        int score = PartyWorth.ScoreAt(first, slot.GetCharacters()), advised = first.RecommendedBattleScore;
        return slot.HasCharacters && !ScoreOutlook.IsHopeful(score, advised) ? Localization.Get("Travel.TooWeak", $"{score:N0}", $"{advised:N0}") : null;
    }

    /// <summary>Sends the lane to the level. A lane without heroes waits there until it gets some.</summary>
    private static void Send(GameSlot slot, GameStageLevel? level)
    {
        slot.SetStageLevel(level);
        slot.PlayIfReady();
    }
}
