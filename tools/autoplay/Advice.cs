using System.Globalization;
using Corvane.EngineTools.LocalizationSystem;
using Corvane.Halcyte.FactorySheetTypes;

namespace Autoplay;

/// <summary>
/// Follows the advice on each lane's page until it gives no more, and compares what the advice promised with what it brought and cost.
/// Fights for books and other materials aren't played but count as won.
/// </summary>
public sealed class Advice(HeadlessHost host, Script script)
{
    private const int MostSteps = 25, MostPresses = 12;
    private const double SecondsToOpen = 1;

    /// <summary>Returns whether every piece of advice brought what it promised.</summary>
    public bool Follow(TextWriter table)
    {
        bool isRight = true;
        foreach (var lane in News.Lanes.Where(static l => l.HasCharacters).ToList())
            for (int step = 0; step < MostSteps && Follow(lane, table, ref isRight); step++) { }
        return isRight;
    }

    private static int ScoreOf(GameSlot lane) => LaneProgress.Of(lane) is { } progress ? progress.ScoreAt(progress.Ahead) : 0;

    private bool Follow(GameSlot lane, TextWriter table, ref bool isRight)
    {
        var progress = LaneProgress.Of(lane)!;
        var level = progress.Ahead;
        SettingHub.I.UI.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        host.Step(SecondsToOpen);
        string head = $"{Localization.Get(lane.GetPlaceNameKey())} {level?.StageLevel + 1}: {ScoreOf(lane):N0} of {level?.RecommendedBattleScore:N0}";
        if (World.Find("TooWeak/Way/Text") is not { IsActive: true } way)
        {
            string idle = World.Find("TooWeak/Idle") is { IsActive: true } line ? line.Get<Label>()!.Text.Replace('\n', ' ') : "";
            // A page that says that nothing is left to do today must have taken into account every upgrade that the player can pay for.
            var party = lane.GetParty();
            var missed = idle.StartsWith(Localization.Get("Tours.Advice.Today"), StringComparison.Ordinal)
                ? PartyRise.FindUnshared(level, party).Find(static r => r.Helps && r.Lack == null)
                : null;
            isRight &= missed == null;
            table.WriteLine($"{head} [{idle}]{(missed == null ? "" : $" BUT {missed.Name} +{missed.Gain:N0} for {CurrencyWords.Write(missed.Bill)}")}");
            script.CloseAll();
            return false;
        }
        string words = way.Get<Label>()!.Text;
        var first = progress.Help?.Step;
        int before = PartyWorth.ScoreAt(level, lane.GetCharacters());
        var purse = CurrencyFactory.Instance.Instances.Values.ToDictionary(static c => c, static c => c.Amount);
        int promised = words.Split('+') is [_, .., var number] && int.TryParse(number, NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out int gain) ? gain : 0;
        script.Tap("TooWeak/Way");
        host.Step(SecondsToOpen);
        if (first?.Lack is var (currency, amount) && World.Find<UISectorDisplay>() is { IsActive: true })
        {
            table.WriteLine($"{head} [{words}] fetched for {Fetch(currency, amount)} keys");
            script.CloseAll();
            return true;
        }
        Buy(words, () => PartyWorth.ScoreAt(level, lane.GetCharacters()) >= before + promised);
        script.CloseAll();
        host.Step(SecondsToOpen);
        int came = PartyWorth.ScoreAt(level, lane.GetCharacters()) - before;
        string cost = string.Join(", ", purse.Where(static p => p.Key.Amount < p.Value).Select(static p => $"{p.Key.Id} {p.Value - p.Key.Amount:N0} of {p.Value:N0}"));
        // Scores are rounded both in the promise and in the result, so they may differ by one point.
        bool isKept = first?.IsLuck == true || (promised == 0 ? came > 0 : Math.Abs(came - promised) <= 1);
        isRight &= isKept;
        table.WriteLine($"{head} [{words}] came {came:N0}{(isKept ? "" : " NOT AS PROMISED")} for {cost}");
        return came != 0;
    }

    private static int Fetch(Currency currency, int amount)
    {
        var level = DailySupply.FindSource(currency)!.Level;
        int keys = DailySupply.CountKeys(currency, amount), left = keys;
        Currency?[] purses = [level.GetEnteringCurrency(), SettingHub.I.GameStage.TryGetAdvertisementFee(level, out var advert) ? CurrencyFactory.Instance.Instances[advert!.Id] : null];
        foreach (var purse in purses.OfType<Currency>())
        {
            int paid = Math.Min(left, purse.Amount);
            purse.SetAmount(purse.Amount - paid, clientTypeName: nameof(Script));
            left -= paid;
        }
        for (int i = 0; i < keys; i++)
        {
            foreach (var reward in level.GetVictoryRewards(true) ?? []) reward.Currency.SetAmount(reward.Currency.Amount + reward.ValueFiltered, clientTypeName: nameof(Script));
            level.SetLevelCleared();
        }
        return keys;
    }

    /// <summary>Confirms the question that has opened, or presses the upgrade button on the page that has opened.</summary>
    private void Buy(string words, Func<bool> isDone)
    {
        if (World.Find<UIAutoFillConfirmPopup>() is { IsActive: true } fill) fill.OnConfirmClick();
        else if (World.Find<UIConfirmPopup>() is { IsActive: true } question) question.OnConfirmButtonClick();
        else
        {
            if (Script.CanTap("Raise/Can")) Press("Raise/Can");
            if (UIItemUpgradeDisplay.I is { IsActive: true, UpgradeType: ItemUpgradeType.Option })
            {
                Press(Script.CanTap("Draw/Fill") ? "Draw/Fill" : "Draw/Replace");
                return;
            }
            // Raising the limit increases the score only through the levels that it allows, so these are bought on the hero's page.
            if (!isDone() && UICharacterUpgradeDisplay.I is { IsActive: true, Character: { } hero })
            {
                script.CloseAll();
                SettingHub.I.UI.OpenCharacterDetailPopup(hero, null);
                host.Step(SecondsToOpen);
            }
            // A hero's weapon and armour are on the same page, so the button is looked for in the row of the item that the advice names.
            var row = World.FindAll<UIItemDetailPopupItem>().Find(r => r.contextHolder.Item is { } item && words.Contains(Localization.Get(item.Definition.NameKey), StringComparison.Ordinal));
            for (int i = 0; i < MostPresses && !isDone() && Script.CanTap("LevelUp"); i++) Press("LevelUp", row?.Owner);
        }

        void Press(string button, SceneObject? within = null)
        {
            script.Tap(button, within);
            host.Step(SecondsToOpen / 2);
        }
    }
}
