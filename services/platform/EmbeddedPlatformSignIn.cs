/*
 * Answers sign-in requests through the answer queue, where a fault can turn success into failure
 * or delay the answer.
 */
namespace Services;

/// <summary>Signs in to this computer's account. The player isn't asked, because there is no other account.</summary>
internal sealed class EmbeddedPlatformSignIn(AccountService accountService, AnswerQueue answers, Faults faults) : IPlatformSignIn
{
    public bool IsSignedIn { get; private set; }
    public string ServerAuthCode => IsSignedIn ? accountService.NewCode() : "";

    public void InitializePlatform(Action<bool> onDone)
    {
        bool isDone = faults.TakeAnswer(nameof(InitializePlatform)) == null;
        answers.Add(() => onDone(isDone), faults.TakeDelay(nameof(InitializePlatform)));
    }

    public void SignIn(Action<bool> onDone)
    {
        bool isAccepted = faults.TakeAnswer(nameof(SignIn)) == null;
        // Signing in takes effect when the queued answer runs, right before onDone, so the
        // callback can already read a ServerAuthCode.
        answers.Add(() =>
        {
            IsSignedIn = isAccepted;
            onDone(isAccepted);
        }, faults.TakeDelay(nameof(SignIn)));
    }

    public void SignOut() => IsSignedIn = false;
}
