/*
 * Checks what a change of nickname costs and when it is announced, and which defaults the profile
 * falls back to. Change sets the name on the account data of the running app and gives the answer
 * time to arrive; gems, change count and events are compared afterwards. The class itself is the
 * receiver that PingSystem.Listen requires.
 */
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.AppComponents;
using Corvane.Halcyte.FactoryTypes;
using Services;
using Stellan.Beta;
using Tests.Start;
using Wendmoor.Fablewick;
using Wendmoor.Fablewick.Types;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Tests.Account;

public sealed class AccountTests : GameTest, IPingReceiver
{
    private static FablewickAccountData Data => (FablewickAccountData)App.Instance.AccountData;

    private static Currency Gems => CurrencyFactory.Instance.Instances["Gem"];

    [Fact]
    public void A_name_costs_something_once_the_free_one_is_used_and_only_when_it_is_accepted()
    {
        Play();
        Gems.SetAmount(500);
        var heard = new List<string>();
        PingSystem.Listen<AccountNicknameChanged>(this, m =>
        {
            // Gems and count are read inside the handler, which proves that both are already
            // updated when the event arrives.
            heard.Add($"{m.nickname} {Gems.Amount} {Data.NicknameChangeCount}");
            return true;
        });
        // From 500 gems the first name is free, the second costs 300 and leaves 200, and the third
        // is refused without an event because 200 is too little.
        Change("Mira");
        Change("Mira II");
        Change("Mira III");
        Assert.Equal(["Mira 500 1", "Mira II 200 2"], heard);
        Change("Mira IV", true);
        Assert.Equal("Mira IV 200 3", heard[^1]);

        // Exactly the price, so the refusal comes from the server and not from a lack of gems.
        Gems.SetAmount(300);
        Faults.FailNext(nameof(IBackendAccount.UpdateNickname), "409", "DuplicatedParameterException");
        Change("Bram");
        Popup<UIAlertPopup>();
        Assert.Equal((300, 3, "Mira IV"), (Gems.Amount, Data.NicknameChangeCount, Data.Nickname));
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void The_profile_shows_what_is_worn_and_defaults_for_what_is_unknown()
    {
        Play();
        Assert.Equal(("Bram", "", ""), (Data.LocalPlayerPortraitIconName, Data.LocalPlayerPortraitBackgroundName, Data.LocalPlayerPortraitForegroundName));
        Data.SetLocalPlayerPortraitName("Lirael");
        Assert.Equal("portraits/Lirael", Data.GetLocalPlayerPortraitIcon()!.Path);
        Assert.Equal("portraits/Bram", Data.GetPortraitIcon("Nobody")!.Path);
        Assert.Equal("", Data.GetNicknamePrefix(""));
        var profile = AccountProfileData.Parse(AccountProfileData.Parse(Data, null, null).ToString());
        Assert.Equal((Services.Backend.Account.InDate, Data.Nickname, "Lirael"), (profile.InDate, profile.Nickname.Nickname, profile.Portrait.PortraitAssetName));
    }

    private static void Change(string name, bool isFree = false)
    {
        Data.SetNickname(name, isFree);
        Run(0.1);
    }
}
