namespace Stellan.Beta;

/// <summary>Shows a mail and its attachments. The texts come from a server, so they must be shown without markup.</summary>
public sealed class UIMailView : Component
{
    private const int LongestSender = 30;

    /// <summary>Raised with the mail's heading.</summary>
    [Authored] public BindableEvent<string> title { get; } = new();

    /// <summary>Raised with the mail's text.</summary>
    [Authored] public BindableEvent<string> content { get; } = new();

    /// <summary>Raised with the sender.</summary>
    [Authored] public BindableEvent<string> sender { get; } = new();

    /// <summary>Raised with the date on which the mail was sent.</summary>
    [Authored] public BindableEvent<string> sentDateTime { get; } = new();

    /// <summary>Raised with the date until which the mail is kept.</summary>
    [Authored] public BindableEvent<string> expirationDateTime { get; } = new();

    /// <summary>Counts down to the date until which the mail is kept.</summary>
    [Authored] public Countdown? timeLeft;

    /// <summary>Show the attachments. If there are more, they aren't shown.</summary>
    [Authored] public UIMailboxItemView[] attachments = [];

    public void Set(MailData mail)
    {
        title.Invoke(mail.Title);
        content.Invoke(mail.Content);
        sender.Invoke(mail.SenderNickname.Length > 0
            ? Localization.Get("Mail.From", ForeignText.CleanInside(Nicknames.Show(mail.SenderNickname), LongestSender))
            : Localization.Get("Mail.RankSender"));
        sentDateTime.Invoke(mail.SentDateTime.ToDisplay());
        expirationDateTime.Invoke(mail.ExpirationDateTime.ToDisplay());
        if (timeLeft != null) timeLeft.Until = mail.ExpirationDateTime;
        attachments.Set(mail.Attachments);
    }
}

/// <summary>An attachment: a currency, a hero or an item.</summary>
public sealed class UIMailboxItemView : Component
{
    /// <summary>Shows a currency with its amount.</summary>
    [Authored(Required = true)] public CurrencyContextHolder currencyContextHolder;

    /// <summary>Shows a hero.</summary>
    [Authored(Required = true)] public CharacterContextHolder characterContextHolder;

    /// <summary>Says what the player gets instead of a hero whom they already have.</summary>
    [Authored(Required = true)] public Label again;

    /// <summary>Shows a weapon or armour.</summary>
    [Authored(Required = true)] public ItemContextHolder itemContextHolder;

    /// <summary>Shows an artifact.</summary>
    [Authored(Required = true)] public ArtifactContextHolder artifactContextHolder;

    /// <summary>Shows an attachment. If this version of the game doesn't know it, its place stays empty.</summary>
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
