/*
 * Finds the id of a server-side probability table for a character or item request and draws from
 * it. The lookups scan dropTables for the first definition that matches, then translate its
 * titleDataKey into an id through the title data. The caller passes this id to a PickUp overload,
 * which checks its preconditions, sends the draw and hands the reply to Answer. Answer serves the
 * callback and the blocking overloads alike, so failed replies are reported in one place.
 */
using System.Text.Json;
using Corvane.EngineTools.Components;
using Services;
using Wendmoor.Fablewick.BackEndTypes;

namespace Wendmoor.Fablewick.BackEndSingletons;

/// <summary>Draws characters and items from the server's probability tables. The server determines the results and their chances.</summary>
public sealed class BackEndDropTableManager : AbstractSingleton<BackEndDropTableManager>
{
    /// <summary>Table for each kind of summon. If several match, the first one is used.</summary>
    [Authored] public BackEndDropTableDefinition[] dropTables = [];

    /// <summary>
    /// Returns false for a null or empty key, for a key without an entry, and while there is no
    /// title data table.
    /// </summary>
    public static bool TryConvertTitleDateKeyToDropTableId(string? titleDataKey, [NotNullWhen(true)] out string? dropTableId)
    {
        // Set first, because the conditions below can end before TryGetValue assigns it.
        dropTableId = null;
        return !string.IsNullOrEmpty(titleDataKey) && FablewickTitleDatabase.Instance.TitleDataTable?.TryGetValue(titleDataKey, out dropTableId) == true;
    }

    public bool GetDropContextId(DropTableContext context, [NotNullWhen(true)] out string? dropTableId) => Find(d => d.IsMatching(context), out dropTableId);

    public bool GetDropTierId(Tier tier, [NotNullWhen(true)] out string? dropTableId) => Find(d => d.IsMatching(tier), out dropTableId);

    public bool GetDropRaceId(Race race, [NotNullWhen(true)] out string? dropTableId) => Find(d => d.IsMatching(race), out dropTableId);

    public bool GetDropJobId(Job job, [NotNullWhen(true)] out string? dropTableId) => Find(d => d.IsMatching(job), out dropTableId);

    public bool GetDropElementId(Element element, [NotNullWhen(true)] out string? dropTableId) => Find(d => d.IsMatching(element), out dropTableId);

    public bool GetItemDropContextId(ItemDropTableCategory category, ItemDropTableContext context, [NotNullWhen(true)] out string? dropTableId) =>
        Find(d => d.IsItemMatching(category, context), out dropTableId);

    public bool GetItemDropTierId(ItemDropTableCategory category, Tier tier, [NotNullWhen(true)] out string? dropTableId) =>
        Find(d => d.IsItemMatching(category, tier), out dropTableId);

    /// <summary>Draws once. The callback runs in a later frame.</summary>
    public void PickUp(string dropTableId, Action<BackEndDropTableContent, BaseSaveResult>? onSuccessCallback, Action<BaseSaveResult>? onErrorCallback)
    {
        // Throws in the caller's frame; this error doesn't go through onErrorCallback.
        CheckBackend();
        Server.Draw(dropTableId).Send(reply => Answer(reply, Read<BackEndDropTableContent>, onSuccessCallback, onErrorCallback));
    }

    /// <summary>Draws several times at once. The callback runs in a later frame.</summary>
    public void PickUp(string dropTableId, int count, Action<BackEndDropTableContent[], BaseSaveResult>? onSuccessCallback, Action<BaseSaveResult>? onErrorCallback)
    {
        CheckBackend();
        CheckCount(count);
        Server.Draw(dropTableId, count).Send(reply => Answer(reply, Read<BackEndDropTableContent[]>, onSuccessCallback, onErrorCallback));
    }

    /// <summary>Draws once and blocks the game until the reply is there.</summary>
    public (BackEndDropTableContent? Content, BaseSaveResult Result) PickUp(string dropTableId)
    {
        CheckBackend();
        // Without callbacks, the returned pair is the only answer. Content is null after a
        // failure, so Result has to be checked first.
        return Answer(Server.Draw(dropTableId).SendNow(), Read<BackEndDropTableContent>, null, null);
    }

    /// <summary>Draws several times at once and blocks the game until the reply is there.</summary>
    public (BackEndDropTableContent[]? Contents, BaseSaveResult Result) PickUp(string dropTableId, int count)
    {
        CheckBackend();
        CheckCount(count);
        return Answer(Server.Draw(dropTableId, count).SendNow(), Read<BackEndDropTableContent[]>, null, null);
    }

    protected override void OnAwakeRoutine() { }

    private static IBackendServer Server => GameServices.Backend.Server;

    private static void CheckBackend()
    {
        if (!GameServices.Backend.IsInitialized) throw new InvalidOperationException("[BackEndDropTableManager.PickUp] backend not initialized");
    }

    private static void CheckCount(int count)
    {
        // Zero and negative counts stop here and send nothing; 1 is the smallest count that
        // passes. The null parameter name keeps the message free of a parameter suffix.
        if (count < 1) throw new ArgumentOutOfRangeException(null, $"[{nameof(BackEndDropTableManager)}.{nameof(PickUp)}] invalid count = {count}");
    }

    /// <summary>
    /// T sets the expected shape: one object for a single draw, an array for several.
    /// </summary>
    private static T Read<T>(JsonElement elements) => elements.Deserialize<T>()!;

    /// <summary>Passes a reply on. If a draw has failed, the player is told the reason.</summary>
    private static (T?, BaseSaveResult) Answer<T>(BackendReturnObject reply, Func<JsonElement, T> read, Action<T, BaseSaveResult>? onSuccess, Action<BaseSaveResult>? onError) where T : class
    {
        var result = new BaseSaveResult(reply.IsSuccess, reply.Message, reply);
        if (!reply.IsSuccess)
        {
            // Runs before onError and also for the blocking overloads, which pass no callback.
            App.Instance.SystemMessagePlayer?.Invoke(Localization.Get(SettingHub.Essential.ServerError.GetErrorHandler(reply).messageKey));
            onError?.Invoke(result);
            return (null, result);
        }
        // Read only after the success check, because GetProperty throws if elements is missing.
        var drawn = read(reply.ReturnValue.GetProperty("elements"));
        onSuccess?.Invoke(drawn, result);
        return (drawn, result);
    }

    /// <summary>
    /// Array.Find gives null if nothing matches, and the conversion turns the null key into false.
    /// Only the first match counts: if its key has no title data, the result is false even if a
    /// later definition would match too.
    /// </summary>
    private bool Find(Predicate<BackEndDropTableDefinition> isMatching, [NotNullWhen(true)] out string? dropTableId) =>
        TryConvertTitleDateKeyToDropTableId(Array.Find(dropTables, isMatching)?.titleDataKey, out dropTableId);
}
