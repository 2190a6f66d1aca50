namespace Stellan.Beta;

/// <summary>The badge of a tier of the arena.</summary>
public sealed class ArenaTierView : Component
{
    /// <summary>The badge, and what lies behind it.</summary>
    [Authored] public Image? tierIcon, tierBackground;

    /// <summary>Gets the tier's name; the badge stands alone without it.</summary>
    [Authored] public Label? tierName;

    public void Set(ArenaTier? tier)
    {
        if (tier == null) return;
        if (tierIcon != null) tierIcon.Sprite = tier.icon;
        if (tierBackground != null) tierBackground.Sprite = tier.background;
        if (tierName != null) tierName.Text = Localization.Get(tier.nameKey);
    }

    public void Set(long score) => Set(ArenaTier.GetTier(score));

    /// <summary>What is no number changes nothing.</summary>
    public void Set(string scoreString)
    {
        if (long.TryParse(scoreString, CultureInfo.InvariantCulture, out long score)) Set(score);
    }
}
