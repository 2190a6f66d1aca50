/*
 * Checks the life of owned things: creating, loading, saving late in the frame and disposing of
 * them, and the storages that hold their values. Each test builds a ThingShop, and those that need
 * things then call Load. Run lets frames pass so that pending saves reach the shop's data, whose
 * write count shows when saving happened. Reopen starts a new run on the same data to show what
 * was really kept.
 */
namespace Tests.Data;

public sealed class OwnedThingTests : WorldTest
{
    [Fact]
    public void Saved_things_come_back_and_what_can_not_be_used_stays_saved()
    {
        var shop = new ThingShop(hasTwoStorages: true);
        shop.Load();
        // Hat belongs to the storage Small and Bag to Big, so both storages have something to
        // load. The sizes are the lengths of the names, here 3 for both.
        foreach (string id in (string[])["Hat", "Bag"]) Make(shop, id).SetInt("size", id.Length);
        var small = ThingShop.Storage("Small");
        // These two entries go straight into the storages, past the factory: one without a
        // definition, and a second Hat in the wrong storage.
        small.SetItemInt("Gone", "size", 9);
        ThingShop.Storage("Big").SetItemInt("Hat", "size", 77);
        Run();

        shop = Reopen(shop, hasTwoStorages: true);
        shop.Load();
        Assert.Equal(["Hat", "Bag"], shop.Things.Instances.Keys);
        // Small is read before Big, so its Hat with 3 wins over the one with 77.
        Assert.Equal(3, shop.Things.Instances["Hat"].GetInt("size", 0));
        // An entry that can't be loaded is reported but not deleted.
        Assert.Equal(9, ThingShop.Storage("Small").GetItemInt("Gone", "size", 0));
        Assert.Equal(
            ["[ThingFactory.ReloadSavedInstances] model not found; defId = Gone", "[ThingFactory.ReloadSavedInstances] duplicate exists; id = Hat"],
            TakeErrors().Select(static e => e.Message));
        Assert.Contains("definition not found; Nobody", Assert.Throws<NullReferenceException>(() => shop.Things.GetStorage("Nobody")).Message);
    }

    [Fact]
    public void A_thing_is_set_up_in_three_steps_at_once_or_as_loading_goes_on()
    {
        var shop = new ThingShop();
        // The routine has to be queued before Load, which runs it after the saved things have been
        // read. It queues another one itself, which still runs in the same Load.
        shop.Things.EnqueueInternalPolyFill(Fill());
        shop.Load();
        // While loading, each thing gets only its first step on creation. The other two steps then
        // run for all things together, so a thing can rely on the others being there.
        Assert.Equal(["standalone", "created", "standalone", "created", "relative", "relative", "complete", "complete"], shop.Things.Steps);
        shop.Things.Steps.Clear();
        Make(shop, "Cup");
        // Once loading is over, a new thing goes through all three steps before it counts as
        // created.
        Assert.Equal(["standalone", "relative", "complete", "created"], shop.Things.Steps);

        IEnumerator<Wait?> Fill()
        {
            Make(shop, "Hat");
            shop.Things.EnqueueInternalPolyFill(FillMore());
            yield return null;
        }

        IEnumerator<Wait?> FillMore()
        {
            Make(shop, "Bag");
            yield break;
        }
    }

    [Fact]
    public void What_is_owned_already_or_not_allowed_is_refused_before_anything_is_written()
    {
        var shop = new ThingShop();
        shop.Load();
        Make(shop, "Hat").SetInt("size", 5);
        Run();
        // Taken after a run, so the writes for making the hat and setting its size are already
        // included.
        int writes = shop.Data.Writes;
        // Hat is owned already and Key is turned down by CanCreateInstance. Both refusals give the
        // same message.
        foreach (string id in (string[])["Hat", "Key"])
        {
            var result = shop.Things.CreateInstance(UserDataChunkItem.CreateItem(id), out var thing);
            Assert.Equal((false, "[ThingFactory.CreateInstance] can not create instance."), (result.IsSuccess, result.Message));
            Assert.Null(thing);
        }
        // Saving happens late, so a wrong write would show up only after some frames.
        Run();
        Assert.Equal(writes, shop.Data.Writes);
        Assert.Equal(5, shop.Things.Instances["Hat"].GetInt("size", 0));
    }

    [Fact]
    public void Changes_are_saved_once_late_in_the_frame_and_only_of_what_is_kept()
    {
        var shop = new ThingShop();
        shop.Load();
        var hat = Make(shop, "Hat");
        // Gives the save caused by the creation time to happen. The next run then shows that
        // nothing is written while nothing has changed.
        Run(0.1);
        int writes = shop.Data.Writes;
        Run();
        Assert.Equal(writes, shop.Data.Writes);

        // Marking the hat three times writes nothing yet and leads to a single write later.
        for (int i = 0; i < 3; i++) hat.SetDirty();
        Assert.Equal(writes, shop.Data.Writes);
        Run();
        Assert.Equal(writes + 1, shop.Data.Writes);
        // A thing that is not kept can't be marked, and Save skips it. Of the two Save calls
        // below, only the second one writes, which makes two writes since the count was taken.
        hat.IsKept = false;
        hat.SetDirty();
        Assert.False(hat.IsDirty);
        hat.Save();
        hat.IsKept = true;
        hat.Save();
        Assert.Equal(writes + 2, shop.Data.Writes);
        hat.SetDirty();
        // Writes what is marked right away, without waiting for the end of the frame.
        shop.Things.ResolveDirties();
        Assert.Equal(writes + 3, shop.Data.Writes);
    }

    [Fact]
    public void A_thing_that_is_gone_does_not_come_back_with_a_late_save()
    {
        var shop = new ThingShop();
        shop.Load();
        var hat = Make(shop, "Hat");
        Run();
        // A save is pending when the hat is disposed, and it is marked once more afterwards.
        // Neither may bring the entry back.
        hat.SetInt("size", 4);
        hat.SetDirty();
        Assert.True(shop.Things.DisposeInstance(hat).IsSuccess);
        hat.SetDirty();
        Run(0.1);

        Assert.Empty(shop.Things.Instances);
        Assert.False(ThingShop.Storage("Small").HasItem("Hat"));
        Assert.False(hat.Owner.Exists);
        Assert.Throws<ObjectDisposedException>(() => shop.Things.DisposeInstance(hat));
        // The id is free again, which Make itself checks.
        Make(shop, "Hat");
    }

    [Fact]
    public void A_storage_keeps_every_kind_of_value()
    {
        var shop = new ThingShop();
        var storage = ThingShop.Storage("Big");
        var date = new DateTime(2026, 5, 20, 12, 0, 0, DateTimeKind.Local);
        storage.SetBool(true);
        storage.SetFloat(0.1f);
        // Line breaks, quotes and letters beyond ASCII must come through saving unchanged.
        storage.SetString("line\n\"quoted\" 하나");
        storage.SetLong("long", long.MinValue);
        storage.SetDouble("double", 0.1 + 0.2);
        storage.SetDateTime("date", date);
        // Values of different types can share a key, so the int does not replace the float.
        storage.SetFloat("same", 1.5f);
        storage.SetInt("same", 2);
        storage.SetItemInt("thing", "zero", 0);
        // Reading something that is missing returns the given default and does not create an item.
        Assert.Equal(5, storage.GetItemInt("nothing", "zero", 5));
        Assert.False(storage.HasItem("nothing"));
        Run();

        Reopen(shop);
        storage = ThingShop.Storage("Big");
        Assert.Equal((true, 0, 0.1f, "line\n\"quoted\" 하나"), (storage.GetBool(), storage.GetInt(), storage.GetFloat(), storage.GetString()));
        // The date was stored as local time and comes back as UTC.
        Assert.Equal((long.MinValue, 0.1 + 0.2, date.ToUniversalTime()), (storage.GetLong("long", 0), storage.GetDouble("double", 0), storage.GetDateTime("date", default)));
        Assert.Equal((1.5f, 2), (storage.GetFloat("same", 0), storage.GetInt("same", 0)));
        Assert.Equal(0, storage.GetItemInt("thing", "zero", 5));
        // Long values are kept as text under the same key as strings, so a string that is no
        // number makes reading fail instead of giving the default.
        Assert.Throws<FormatException>(() =>
        {
            storage.SetString("long", "many");
            return storage.GetLong("long", 0);
        });

        // Deletes the key for both of its types. Deleting all keys of an item leaves the item
        // itself, which is why RemoveItem succeeds once.
        storage.DeleteKey("same");
        storage.DeleteAllItemKeys("thing");
        Assert.False(storage.HasKey("same") || storage.HasItemKey("thing", "zero"));
        Assert.True(storage.HasItem("thing") && storage.RemoveItem("thing"));
        Assert.False(storage.RemoveItem("thing"));
        // Saved data depends on these column names, and the order is checked too.
        Assert.Equal(["id", "mb", "mi", "mf", "ms", "xb", "xi", "xf", "xs", "xd"], storage.SaveData.ToParam().Select(static c => c.Key));
    }

    private static Thing Make(ThingShop shop, string id)
    {
        Assert.True(shop.Things.CreateInstance(UserDataChunkItem.CreateItem(id), out var thing).IsSuccess);
        return thing!;
    }

    /// <summary>Starts a new run with the same data.</summary>
    private static ThingShop Reopen(ThingShop shop, bool hasTwoStorages = false)
    {
        // The old world has to go before the new shop is built, because the factories are reached
        // through static instances. What had not been written to the data by then is lost.
        World.Reset();
        return new ThingShop(shop.Data, hasTwoStorages);
    }
}
