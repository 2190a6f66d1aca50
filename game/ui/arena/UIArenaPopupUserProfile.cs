/*
 * Fills a profile panel of the arena popup from one of two sources: the local player's account and
 * slots, or the rival's data in the parent's registry. The abstract base runs the whole sequence
 * in OnInitialize. For each part that is switched on, it asks a getter for the value, shows or
 * hides the wrapper by the getter's answer, and writes the value into the view. The two sealed
 * subclasses supply only the getters, so layout rules belong in the base and data sources in the
 * subclasses.
 */
namespace Stellan.Beta;

/// <summary>Shows a player in the arena. Only the marked parts are filled; the others stay as they are.</summary>
public abstract class UIArenaPopupUserProfile : UIArenaPopupComponent
{
    /// <summary>Whether each part is filled.</summary>
    [Authored] public bool hasPortrait, hasNickname, hasScore, hasBattleScore, hasTierView;

    /// <summary>Contain the parts. Hidden if there is nothing to show.</summary>
    [Authored] public SceneObject? portraitWrapper, nicknameWrapper, scoreWrapper, battleScoreWrapper, tierViewWrapper;

    /// <summary>Shows the portrait. Used only with hasPortrait.</summary>
    [Authored] public Image? portrait;

    /// <summary>Show these values as text.</summary>
    [Authored] public Label? nickname, score, battleScore;

    /// <summary>Shows the tier's badge.</summary>
    [Authored] public ArenaTierView? tierView;

    protected override void OnInitialize()
    {
        // The order of the conditions matters: with the flag off, neither the getter runs nor the
        // wrapper changes. With it on, the view itself must be assigned, since only the wrapper is
        // checked for null.
        if (hasPortrait && Show(portraitWrapper, GetPortrait(out var sprite))) portrait!.Sprite = sprite;
        if (hasNickname && Show(nicknameWrapper, GetNickname(out string name))) nickname!.Text = Nicknames.Show(name);
        // Grouped by the current culture, so 12345 reads "12,345" in English, while the battle
        // score below stays "12345" everywhere.
        if (hasScore && Show(scoreWrapper, GetScore(out long points))) score!.Text = $"{points:N0}";
        if (hasTierView && Show(tierViewWrapper, GetTier(out var tier))) tierView!.Set(tier);
        if (hasBattleScore && Show(battleScoreWrapper, GetBattleScore(out int power))) battleScore!.Text = power.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Like the other getters, returns false to hide the part; the value is then ignored.
    /// </summary>
    protected abstract bool GetPortrait(out Sprite? value);

    protected abstract bool GetNickname(out string value);

    protected abstract bool GetScore(out long value);

    protected abstract bool GetBattleScore(out int value);

    protected abstract bool GetTier(out ArenaTier? value);

    /// <summary>
    /// Passes the getter's answer through, so a part without a wrapper is still filled.
    /// </summary>
    private static bool Show(SceneObject? wrapper, bool isShown)
    {
        if (wrapper != null) wrapper.ActiveSelf = isShown;
        return isShown;
    }
}

public sealed class UIArenaPopupPlayerProfile : UIArenaPopupUserProfile
{
    protected override bool GetPortrait(out Sprite? value)
    {
        value = App.Instance.AccountData.GetLocalPlayerPortraitIcon();
        return true;
    }

    protected override bool GetNickname(out string value)
    {
        value = App.Instance.AccountData.Nickname;
        return true;
    }

    protected override bool GetScore(out long value)
    {
        value = Parent.Registry.PlayerScore;
        return true;
    }

    protected override bool GetBattleScore(out int value)
    {
        value = ProjectManager.I.Arena.Slots.Sum(static s => s.BattleScore);
        return true;
    }

    protected override bool GetTier(out ArenaTier? value)
    {
        // Derived from the same score that GetScore returns, so badge and number agree.
        value = ArenaTier.GetTier(Parent.Registry.PlayerScore);
        return true;
    }
}

public sealed class UIArenaPopupRivalProfile : UIArenaPopupUserProfile
{
    protected override bool GetPortrait(out Sprite? value)
    {
        value = App.Instance.AccountData.GetPortraitIcon(Parent.Registry.RivalData.User.PortraitName);
        return true;
    }

    protected override bool GetNickname(out string value)
    {
        value = Parent.Registry.RivalData.User.Nickname;
        return true;
    }

    protected override bool GetScore(out long value)
    {
        value = Parent.Registry.RivalScore;
        return true;
    }

    protected override bool GetBattleScore(out int value)
    {
        // Empty places in the roster count as 0: scores of 1200, null and 800 give 2000.
        value = Parent.Registry.RivalData.Roster.Sum(static s => s?.BattleScore ?? 0);
        return true;
    }

    protected override bool GetTier(out ArenaTier? value)
    {
        value = ArenaTier.GetTier(Parent.Registry.RivalScore);
        return true;
    }
}
