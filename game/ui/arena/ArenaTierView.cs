namespace Stellan.Beta;

/// <summary>Shows the badge of an arena tier.</summary>
public sealed class ArenaTierView : Component
{
    /// <summary>Show the badge and its background.</summary>
    [Authored] public Image? tierIcon, tierBackground;

    /// <summary>Shows the tier's name. Left out if the badge stands alone.</summary>
    [Authored] public Label? tierName;

    public void Set(ArenaTier? tier)
    {
        if (tier == null) return;
        if (tierIcon != null) tierIcon.Sprite = tier.icon;
        if (tierBackground != null) tierBackground.Sprite = tier.background;
        if (tierName != null) tierName.Text = Localization.Get(tier.nameKey);
    }

    public void Set(long score) => Set(ArenaTier.GetTier(score));

    /// <summary>Shows the tier for a score. Does nothing if the text isn't a number.</summary>
    public void Set(string scoreString)
    {
        if (long.TryParse(scoreString, CultureInfo.InvariantCulture, out long score)) Set(score);
    }
}
