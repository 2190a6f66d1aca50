using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

/// <summary>Another player's profile, as rankings and rivals carry it. The template says what shows its parts.</summary>
public sealed class AccountProfileView : Component
{
    /// <summary>Gets the player's name, with what stands before and behind it.</summary>
    [Authored] public BindableEvent<AccountNicknameData> nicknameSetter { get; } = new();

    /// <summary>Gets the layers of the player's portrait.</summary>
    [Authored] public BindableEvent<AccountPortraitData> portraitSetter { get; } = new();

    /// <summary>Gets the player's scores.</summary>
    [Authored] public BindableEvent<AccountAchievementsData> achievementsSetter { get; } = new();

    /// <summary>Gets what the ranking adds.</summary>
    [Authored] public BindableEvent<IReadOnlyList<string>?> extraSetter { get; } = new();

    public void Set(AccountProfileData profile)
    {
        nicknameSetter.Invoke(profile.Nickname);
        portraitSetter.Invoke(profile.Portrait);
        achievementsSetter.Invoke(profile.Achievements);
        extraSetter.Invoke(profile.Extra);
    }
}

/// <summary>A player's name with its ornaments.</summary>
public sealed class AccountNicknameView : Component
{
    /// <summary>Gets the name. Another player chose it: show it without markup.</summary>
    [Authored] public BindableEvent<string> nicknameSetter { get; } = new();

    /// <summary>Gets the text before the name.</summary>
    [Authored] public BindableEvent<string> nicknamePrefixSetter { get; } = new();

    /// <summary>Gets the text behind the name.</summary>
    [Authored] public BindableEvent<string> nicknameSuffixSetter { get; } = new();

    public void Set(AccountNicknameData nickname)
    {
        AbstractAccountData data = App.Instance.AccountData;
        nicknameSetter.Invoke(Nicknames.Show(nickname.Nickname));
        nicknamePrefixSetter.Invoke(data.GetNicknamePrefix(nickname.PrefixAssetName ?? ""));
        nicknameSuffixSetter.Invoke(data.GetNicknameSuffix(nickname.SuffixAssetName ?? ""));
    }
}

/// <summary>A player's portrait of three layers.</summary>
public sealed class AccountPortraitView : Component
{
    /// <summary>Gets the middle layer: the face itself.</summary>
    [Authored] public BindableEvent<Sprite?> portraitSetter { get; } = new();

    /// <summary>Gets what lies behind the face.</summary>
    [Authored] public BindableEvent<Sprite?> portraitBackgroundSetter { get; } = new();

    /// <summary>Gets what lies before the face.</summary>
    [Authored] public BindableEvent<Sprite?> portraitForegroundSetter { get; } = new();

    public void Set(AccountPortraitData portrait)
    {
        AbstractAccountData data = App.Instance.AccountData;
        portraitSetter.Invoke(data.GetPortraitIcon(portrait.PortraitAssetName ?? ""));
        portraitForegroundSetter.Invoke(data.GetPortraitForeground(portrait.ForegroundAssetName ?? ""));
        portraitBackgroundSetter.Invoke(data.GetPortraitBackground(portrait.BackgroundAssetName ?? ""));
    }
}
