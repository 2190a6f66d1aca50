using Services;

namespace Autoplay;

// Steps that lead to operations which random taps rarely reach. The steps are taken once while the operation fails, and once while it
// answers late.
public sealed partial class Storm
{
    private static readonly string[] Coupon = ["open coupon", "tap Code", "type FABLEWICK", "tap Use"], Duel = ["open arena", "tap Paper/Fight"];

    private static readonly (string Operation, string[] Steps)[] Errands =
    [
        (nameof(IBackendPosts.UseCoupon), Coupon),
        (nameof(IBackendPosts.ReceivePost), ["open mail", "tap MailRow/Take"]),
        (nameof(IBackendPosts.ReceiveAllPosts), ["open mail", "tap Window/All"]),
        // The name is confirmed by key, because the second change may cost gems and then has another button.
        (nameof(IBackendAccount.UpdateNickname), ["give Gem 1000", "open account-name", "tap Window/Name", "key End", "type y", "key Return"]),
        (nameof(IPlatformSignIn.SignIn), ["open account", "tap Free/Connect"]),
        (nameof(IBackendAccount.ExchangePlatformCode), ["open account", "tap Free/Connect"]),
        (nameof(IBackendAccount.CheckFederation), ["open account", "tap Free/Connect"]),
        (nameof(IBackendAccount.LinkFederation), ["open account", "tap Free/Connect"]),
        (nameof(IBackendAccount.Withdraw), ["open account", "tap Window/Delete", "tap Answers/Confirm", "tap Answers/Confirm"]),
        // Rankings are loaded again only after five minutes.
        (nameof(IBackendRankings.GetLeaderboardPage), ["wait 300", "open ranking-RankingProgress", "tap Pages/Next"]),
        (nameof(IBackendRankings.GetLeaderboards), ["open arena"]),
        (nameof(IBackendTables.Update), ["open arena-parties", "tap Buttons/Fill", "tap Buttons/Save"]),
        (nameof(IBackendRankings.SetRandomInformation), ["open arena-parties", "tap Buttons/Fill", "tap Buttons/Save"]),
        (nameof(IBackendRankings.GetRandomInformation), Duel),
        (nameof(IBackendTables.ReadLatest), Duel),
        (nameof(IBackendRankings.UpdateLeaderboardScore), [.. Duel, "until Paper/Enter 20", "wait 3", "tap Paper/Enter", "wait 90"]),
        (nameof(IBackendTables.DownloadCloudSave), ["open expedition"]),
        (nameof(IBackendTables.UploadCloudSave), ["open expedition", "tap Ways/Bench", "tap Buttons/Fill", "tap Buttons/Save", "tap Paper/Enter"]),
        (nameof(IBackendServer.Draw), [.. Coupon, "key Escape", "open shrine", "tap Heroes/Buttons/One"]),
        (nameof(IRewardedAdvert.Show), ["open store", "tap Ticket/Pay/Watch"]),
        (nameof(IChatClient.SendMessage), ["open chat", "tap Writing/Field", "type Hello", "tap Writing/Send"]),
        (nameof(IChatClient.Report), ["open chat", "tap Bubble/Touch", "tap Answers/ToReport", "tap Window/Send"]),
        (nameof(IChatClient.AddBlock), ["open chat", "tap Bubble/Touch", "tap Answers/ToBlock", "tap Answers/Confirm"]),
    ];

    /// <summary>Largest number of answers before a step: a press may come too early, and an answer may lead to another question.</summary>
    private const int MostAnswers = 5;

    private bool _isReached;

    /// <summary>
    /// Runs each errand on a new copy of the account, on its next day, when keys are back and new letters have come. After a failure, the
    /// game may repeat the operation by itself, and then the same steps no longer lead to it.
    /// </summary>
    private void RunErrands()
    {
        foreach (var (operation, steps) in Errands)
        {
            Run(operation, steps, Weather.Failed);
            Run(operation, steps, Weather.Slow);
        }
    }

    private void Run(string operation, string[] steps, Weather weather)
    {
        using var account = new TemporaryCopy(dataFolder);
        GameRun.SetClock(account.Folder, GameRun.FindDay(account.Folder) + 1, 9);
        using (var game = new GameRun(account.Folder, seed, watch: watch))
        {
            game.Host.ForgivesUntil = double.PositiveInfinity;
            game.Host.AfterStep = Look;
            _watchedUntil = double.PositiveInfinity;
            var script = new Script(game.Host);
            EnterGame(game.Host, script);
            game.Services.Faults.Asked += o =>
            {
                // Messages from before the operation aren't its answer.
                if (o != operation || _isReached) return;
                _isReached = true;
                _words.Clear();
            };
            _news = $"{operation} {(weather == Weather.Failed ? "fails" : "is slow")}";
            _words.Clear();
            _isReached = false;
            _purse = Purse();
            if (weather == Weather.Failed) game.Fail(operation);
            else game.Services.Faults.SlowNext(operation, SecondsSlow);
            string end = Go(game.Host, script, steps);
            bool hasGone = Tell(end);
            if (_isReached) _operations[operation] = weather;
            // An account of more than two months gets no more letters.
            else if (!_isNew && !(steps[0] == "open mail" && ProjectManager.I.Mailbox.Mails.Count == 0)) _faults.Add($"{_news}: never asked; {end}");
            // No message is needed if the game repeats the operation by itself, as it does when it looks for a rival, or if the player can
            // see that nothing has changed, as with the button that blocks another player. Whoever has too few heroes for a duel hasn't
            // asked for anything: only the lanes have uploaded a score.
            bool needsWord = operation != nameof(IChatClient.AddBlock) && !(operation == nameof(IBackendRankings.UpdateLeaderboardScore) && end.Length > 0);
            if (weather == Weather.Failed && _isReached && _words.Count == 0 && !hasGone && needsWord) _faults.Add($"{_news}: the player hears nothing");
            if (!game.Host.HasEnded) game.Host.Close();
        }
        World.Reset();
    }

    /// <summary>Takes the steps and returns home. Returns the reason why the steps ended early, or an empty text.</summary>
    private string Go(HeadlessHost host, Script script, string[] steps)
    {
        string end = "";
        try
        {
            // Pages that open by themselves, such as the day's stamp card, are closed before the errand.
            new WayHome(host, script).Go();
            foreach (string step in steps)
            {
                // Messages and questions that have come up are answered before the next step.
                for (int i = 0; i < MostAnswers && IsAsked && !step.Contains("Answers/"); i++)
                {
                    Answer();
                    host.Step(1);
                }
                script.Play(new StringReader(step));
                host.Step(1);
            }
        }
        catch (ScriptException e)
        {
            end = e.Message;
        }
        host.Step(SecondsToWatch);
        // If the game offers another try, it is accepted.
        Answer();
        host.Step(SecondsToWatch);
        try
        {
            new Hand(host, script, _chance).GoHome();
        }
        catch (ScriptException e)
        {
            _faults.Add($"{_news}: {e.Message}");
        }
        return end;
    }
}
