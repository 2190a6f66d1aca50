/*
 * Checks the feature locks of the UI module and how they live on in the player's save. Locks
 * change through UIUnlockRequest messages or LockAll, and are read again after Restart followed by
 * Play. The second test prepares a save without lock data, so that the module takes the flags from
 * the account data named by the fallback definition.
 */
using Tests.Start;

namespace Tests.Screens;

public sealed class UnlockFlagTests : GameTest
{
    protected override bool HasGoals => true;

    private static ProjectManager.UIModule Module => ProjectManager.I.UI;

    /// <summary>
    /// Looked up on each use, because Restart may replace the data that an earlier reference
    /// pointed to.
    /// </summary>
    private static UserData Storage => Module.ActiveBackendData!;

    [Fact]
    public void Requests_open_and_close_features_and_the_save_keeps_them()
    {
        Play();
        int changes = 0;
        Module.onPropertyChanged += () => changes++;
        Assert.False(Storage.HasItem("Locks"));
        Assert.True(Module is { IsWorldUnlocked: false, IsItemWeaponCraftUnlocked: true, IsItemArmorCraftUnlocked: false, IsMarkSummonX1Unlocked: true });
        // None and the number 3 match no lock and are passed over. World and Mine open and
        // ItemWeaponCraft closes, which makes three changes out of five requests.
        foreach (var type in (UILockType[])[UILockType.None, (UILockType)3, UILockType.World, UILockType.Mine, UILockType.ItemWeaponCraft])
            PingSystem.Ping(null, new UIUnlockRequest(type, type != UILockType.ItemWeaponCraft));
        Assert.Equal(3, changes);

        Restart(FirstDay.AddHours(1));
        Play();
        Assert.True(Module is { IsWorldUnlocked: true, IsMineUnlocked: true, IsItemWeaponCraftUnlocked: false });
        // LockAll returns to the starting state rather than closing everything:
        // IsMarkSummonX1Unlocked was true at the beginning and stays true.
        Module.LockAll();
        Assert.True(Module is { IsWorldUnlocked: false, IsMarkSummonX1Unlocked: true });
    }

    [Fact]
    public void Flags_and_highlights_of_older_saves_are_taken_over_once()
    {
        Play();
        foreach (string item in (string[])["ui", "Locks", "Menu"]) Storage.RemoveItem(item);
        var former = UserDataFactory.Instance.Instances["Account"];
        former.SetItemBool("ui", "iwou", true);
        former.SetItemBool("ui", "iaru", true);
        former.SetItemBool("ui", "ishu", false);
        former.SetItemBool("ui", "iwoh", false);
        var settings = SettingHub.I.UI;
        var fallback = settings.fallbackDataDefinition;
        settings.fallbackDataDefinition = former.Definition;
        try
        {
            Restart(FirstDay.AddHours(1));
            Play();
            Assert.True(Module is { IsWorldUnlocked: true, IsArenaUnlocked: true, IsShrineUnlocked: false });
            // A flag stored as false is taken over like one stored as true, but a flag missing
            // from the former data, such as the mine's, gets no key.
            Assert.True(Storage.HasItemKey("Locks", "IsShrineUnlocked") && Storage.HasItemKey("ui", "IsWorldUnlocked") && !Storage.HasItemKey("Locks", "IsMineUnlocked"));

            // The former flag changes after the takeover, and the shrine still stays closed, so
            // the second start no longer reads it.
            UserDataFactory.Instance.Instances["Account"].SetItemBool("ui", "ishu", true);
            Restart(FirstDay.AddHours(2));
            Play();
            Assert.False(Module.IsShrineUnlocked);
        }
        finally
        {
            settings.fallbackDataDefinition = fallback;
        }
    }
}
