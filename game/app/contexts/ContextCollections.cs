using Corvane.Halcyte.FactoryTypes;

namespace Stellan.DataBind;

public sealed class AccountContextCollection : AbstractContextCollection<AccountContext>
{
    protected override void Fill()
    {
        var context = new AccountContext();
        context.Initialize();
        Database.Add(context);
    }

    protected override void Deinitialize(AccountContext context) => context.Deinitialize();
}

public sealed class CurrencyContextCollection : AbstractContextCollection<CurrencyContext>
{
    protected override void Fill()
    {
        var known = Database.Select(static c => c.ID).ToHashSet(StringComparer.Ordinal);
        foreach (var currency in CurrencyFactory.Instance.Instances.Values)
        {
            if (!known.Add(currency.Id)) continue;
            var context = new CurrencyContext();
            context.Initialize(currency);
            Database.Add(context);
        }
    }

    protected override void Deinitialize(CurrencyContext context) => context.Deinitialize();
}

// Collections without contexts yet: each is filled with its feature.
public abstract class EmptyContextCollection : IContextCollection
{
    public void Initialize() { }

    public void Deinitialize() { }
}

public sealed class CollectibleContextCollection : EmptyContextCollection;
public sealed class GameSlotContextCollection : EmptyContextCollection;
public sealed class GameStageContextCollection : EmptyContextCollection;
public sealed class CharacterContextCollection : EmptyContextCollection;
public sealed class ItemContextCollection : EmptyContextCollection;
public sealed class ArtifactContextCollection : EmptyContextCollection;
public sealed class LoadoutContextCollection : EmptyContextCollection;
