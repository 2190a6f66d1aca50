using Corvane.Halcyte.Assets;
using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

/// <summary>Shows another player's profile, as part of a ranking or of a rival. The template binds its parts to views.</summary>
public sealed class AccountProfileView : Component
{
    /// <summary>Called with the player's name, and its prefix and suffix.</summary>
    [Authored] public BindableEvent<AccountNicknameData> nicknameSetter { get; } = new();

    /// <summary>Called with the layers of the player's portrait.</summary>
    [Authored] public BindableEvent<AccountPortraitData> portraitSetter { get; } = new();

    /// <summary>Called with the player's scores.</summary>
    [Authored] public BindableEvent<AccountAchievementsData> achievementsSetter { get; } = new();

    /// <summary>Called with the additional data of the ranking.</summary>
    [Authored] public BindableEvent<IReadOnlyList<string>?> extraSetter { get; } = new();

    public void Set(AccountProfileData profile)
    {
        nicknameSetter.Invoke(profile.Nickname);
        portraitSetter.Invoke(profile.Portrait);
        achievementsSetter.Invoke(profile.Achievements);
        extraSetter.Invoke(profile.Extra);
    }
}

/// <summary>Shows a player's name with its prefix and suffix.</summary>
public sealed class AccountNicknameView : Component
{
    /// <summary>Called with the name. It was chosen by another player, so it must be shown without markup.</summary>
    [Authored] public BindableEvent<string> nicknameSetter { get; } = new();

    /// <summary>Called with the prefix.</summary>
    [Authored] public BindableEvent<string> nicknamePrefixSetter { get; } = new();

    /// <summary>Called with the suffix.</summary>
    [Authored] public BindableEvent<string> nicknameSuffixSetter { get; } = new();

    public void Set(AccountNicknameData nickname)
    {
        AbstractAccountData data = App.Instance.AccountData;
        nicknameSetter.Invoke(Nicknames.Show(nickname.Nickname));
        nicknamePrefixSetter.Invoke(data.GetNicknamePrefix(nickname.PrefixAssetName ?? ""));
        nicknameSuffixSetter.Invoke(data.GetNicknameSuffix(nickname.SuffixAssetName ?? ""));
    }
}

/// <summary>Shows a player's portrait, which consists of three layers.</summary>
public sealed class AccountPortraitView : Component
{
    /// <summary>Called with the middle layer, the portrait itself.</summary>
    [Authored] public BindableEvent<Sprite?> portraitSetter { get; } = new();

    /// <summary>Called with the layer behind the portrait.</summary>
    [Authored] public BindableEvent<Sprite?> portraitBackgroundSetter { get; } = new();

    /// <summary>Called with the layer in front of the portrait.</summary>
    [Authored] public BindableEvent<Sprite?> portraitForegroundSetter { get; } = new();

    public void Set(AccountPortraitData portrait)
    {
        AbstractAccountData data = App.Instance.AccountData;
        portraitSetter.Invoke(data.GetPortraitIcon(portrait.PortraitAssetName ?? ""));
        portraitForegroundSetter.Invoke(data.GetPortraitForeground(portrait.ForegroundAssetName ?? ""));
        portraitBackgroundSetter.Invoke(data.GetPortraitBackground(portrait.BackgroundAssetName ?? ""));
    }
}
