using Services;

namespace Autoplay;

// What chance alone rarely asks for: each operation has its way, which is gone once until it fails, and once while it is slow.
public sealed partial class Storm
{
    private static readonly string[] Coupon = ["open coupon", "tap Code", "type FABLEWICK", "tap Use"], Duel = ["open arena", "tap Paper/Fight"];

    private static readonly (string Operation, string[] Steps)[] Errands =
    [
        (nameof(IBackendPosts.UseCoupon), Coupon),
        (nameof(IBackendPosts.ReceivePost), ["open mail", "tap MailRow/Take"]),
        (nameof(IBackendPosts.ReceiveAllPosts), ["open mail", "tap Window/All"]),
        // The second new name may cost gems, by another button.
        (nameof(IBackendAccount.UpdateNickname), ["give Gem 1000", "open account-name", "tap Window/Name", "key End", "type y", "key Return"]),
        (nameof(IPlatformSignIn.SignIn), ["open account", "tap Free/Connect"]),
        (nameof(IBackendAccount.ExchangePlatformCode), ["open account", "tap Free/Connect"]),
        (nameof(IBackendAccount.CheckFederation), ["open account", "tap Free/Connect"]),
        (nameof(IBackendAccount.LinkFederation), ["open account", "tap Free/Connect"]),
        (nameof(IBackendAccount.Withdraw), ["open account", "tap Window/Delete", "tap Answers/Confirm", "tap Answers/Confirm"]),
        // What has come is fresh for five minutes.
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

    /// <summary>One press may come too early, and one answer may lead to another question.</summary>
    private const int MostAnswers = 5;

    private bool _isReached;

    /// <summary>Each on the account as it was, on its next day: keys are back, and new letters have come. Whoever was refused may try again by himself, and then has no way there any more.</summary>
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
                // What was asked before is no answer.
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
            // After two months no more letters come.
            else if (!_isNew && !(steps[0] == "open mail" && ProjectManager.I.Mailbox.Mails.Count == 0)) _faults.Add($"{_news}: never asked; {end}");
            // A rival is looked for again by itself; the button to block somebody stays where it was.
            if (weather == Weather.Failed && _isReached && _words.Count == 0 && !hasGone && operation != nameof(IChatClient.AddBlock)) _faults.Add($"{_news}: the player hears nothing");
            if (!game.Host.HasEnded) game.Host.Close();
        }
        World.Reset();
    }

    /// <summary>Says where the way ended, and comes home.</summary>
    private string Go(HeadlessHost host, Script script, string[] steps)
    {
        string end = "";
        try
        {
            // The day's stamp card and its like come before the errand.
            new WayHome(host, script).Go();
            foreach (string step in steps)
            {
                // What was said or asked on the way is answered first.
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
        // Whoever is offered another try takes it.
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
