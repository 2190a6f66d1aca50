namespace Stellan.Beta;

/// <summary>What a mail says and holds. A server wrote it: show it without markup.</summary>
public sealed class UIMailView : Component
{
    private const int LongestSender = 30;

    /// <summary>Gets the mail's heading.</summary>
    [Authored] public BindableEvent<string> title { get; } = new();

    /// <summary>Gets what the mail says.</summary>
    [Authored] public BindableEvent<string> content { get; } = new();

    /// <summary>Gets whom it is from.</summary>
    [Authored] public BindableEvent<string> sender { get; } = new();

    /// <summary>Gets when it was sent.</summary>
    [Authored] public BindableEvent<string> sentDateTime { get; } = new();

    /// <summary>Gets how long it is kept.</summary>
    [Authored] public BindableEvent<string> expirationDateTime { get; } = new();

    /// <summary>Counts down the time for which it is kept.</summary>
    [Authored] public Countdown? timeLeft;

    /// <summary>Show what is attached; more than these are not shown.</summary>
    [Authored] public UIMailboxItemView[] attachments = [];

    public void Set(MailData mail)
    {
        title.Invoke(mail.Title);
        content.Invoke(mail.Content);
        sender.Invoke(mail.SenderNickname.Length > 0 ? Localization.Get("Mail.From", ForeignText.CleanInside(Nicknames.Show(mail.SenderNickname), LongestSender)) : Localization.Get("Mail.RankSender"));
        sentDateTime.Invoke(mail.SentDateTime.ToDisplay());
        expirationDateTime.Invoke(mail.ExpirationDateTime.ToDisplay());
        if (timeLeft != null) timeLeft.Until = mail.ExpirationDateTime;
        attachments.Set(mail.Attachments);
    }
}

/// <summary>An attachment: a currency, a hero or an item.</summary>
public sealed class UIMailboxItemView : Component
{
    /// <summary>Shown for currencies, with their amount.</summary>
    [Authored(Required = true)] public CurrencyContextHolder currencyContextHolder;

    /// <summary>Shown for heroes.</summary>
    [Authored(Required = true)] public CharacterContextHolder characterContextHolder;

    /// <summary>Says what a hero whom the player has leaves instead.</summary>
    [Authored(Required = true)] public Label again;

    /// <summary>Shows a weapon or armour.</summary>
    [Authored(Required = true)] public ItemContextHolder itemContextHolder;

    /// <summary>Shown for artifacts.</summary>
    [Authored(Required = true)] public ArtifactContextHolder artifactContextHolder;

    /// <summary>What this game doesn't know leaves the place empty.</summary>
    public void Initialize(MailAttachment attachment)
    {
        var kind = attachment.item.contentType;
        currencyContextHolder.Owner.ActiveSelf = kind == MailAttachmentType.Currency && MailAttachmentExtensions.CurrencyOf(attachment) != null;
        characterContextHolder.Owner.ActiveSelf = kind == MailAttachmentType.Character && MailAttachmentExtensions.CharacterOf(attachment) != null;
        var item = kind == MailAttachmentType.Item ? MailAttachmentExtensions.ItemOf(attachment) : null;
        artifactContextHolder.Owner.ActiveSelf = item?.category == ItemCategory.Artifact;
        itemContextHolder.Owner.ActiveSelf = item != null && !artifactContextHolder.Owner.ActiveSelf;
        if (currencyContextHolder.Owner.ActiveSelf) currencyContextHolder.SetContext(MailAttachmentExtensions.CurrencyOf(attachment), attachment.itemCount);
        if (characterContextHolder.Owner.ActiveSelf) ShowHero(MailAttachmentExtensions.CharacterOf(attachment)!, MailAttachmentExtensions.GradeOf(attachment));
        if (itemContextHolder.Owner.ActiveSelf) itemContextHolder.SetContext(item, MailAttachmentExtensions.GradeOf(attachment), 0);
        if (artifactContextHolder.Owner.ActiveSelf) artifactContextHolder.SetContext(item, 0);
    }

    private void ShowHero(CharacterDefinition hero, int grade)
    {
        characterContextHolder.SetContext(hero, grade, 0);
        var worth = Echoes.Foresee(hero, grade);
        again.Owner.Parent!.ActiveSelf = worth != null;
        if (worth is not var (currency, amount)) return;
        if (currency.Definition == hero.CurrencyEquivalent) again.SetKey("Mail.Echoes", amount);
        else again.Text = CurrencyWords.Write(currency.Definition, amount);
    }
}

public static class UIMailboxItemViewExtensions
{
    public static void Set(this IReadOnlyList<UIMailboxItemView> views, IReadOnlyList<MailAttachment>? attachments)
    {
        for (int i = 0; i < views.Count; i++)
        {
            bool isUsed = i < attachments?.Count;
            views[i].Owner.ActiveSelf = isUsed;
            if (isUsed) views[i].Initialize(attachments![i]);
        }
    }
}
