using Corvane.EngineTools.Assets.ContextAssets;
using Corvane.EngineTools.GameObjectHelper;
using Corvane.EngineTools.SceneObjectBankSystem;
using CharacterGameObjectBank = Corvane.EngineTools.GameObjectHelper.CharacterGameObjectBank;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>All battle lanes. Lanes with the same context are played, stopped and shown together.</summary>
public sealed class GameSlotFactory : AbstractInstanceFactoryKeyValueBased<GameSlotFactory, GameSlot, GameSlotDefinition>, IPingSender
{
    public const string StaticTableName = "GameSlots";

    /// <summary>Context of the lanes that play by themselves.</summary>
    [Authored(Required = true)] public SimpleContextAsset tourContext;

    /// <summary>Context of the lanes in which a chosen party fights a single battle.</summary>
    [Authored(Required = true)] public SimpleContextAsset trialContext;

    /// <summary>Context of the lanes for duels.</summary>
    [Authored(Required = true)] public SimpleContextAsset arenaContext;

    /// <summary>Context of the lanes for expeditions.</summary>
    [Authored(Required = true)] public SimpleContextAsset roguelikeContext;

    /// <summary>Number of requests to clear the pools that are skipped before one is carried out; 0 to carry out each.</summary>
    [Authored] public int poolClearThreshold;

    /// <summary>Text key of the message when a lane's character doesn't exist any more.</summary>
    [Authored] public string characterNotFoundMessageKey = "System.Slot.CharacterNotFound";

    private int _poolClearStack;

    public override string TableName => StaticTableName;

    public bool IsGameObjectBanksClearing { get; private set; }

    /// <summary>Lanes of the home screen.</summary>
    public IEnumerable<GameSlot> Tours => Instances.Values.Where(static s => GameSlotDefinitionExtensions.IsTourSlot(s.Definition));

    /// <summary>Returns whether every lane of the context that can play has a battle.</summary>
    public bool IsSlotGroupPlaying(SimpleContextAsset slotContext) =>
        SlotsOf(slotContext).All(static s => !s.HasCharacters || !s.TryGetStageLevel(out _) || s.Manager is { HasModeAI: true });

    public bool IsSlotGroupStopped(SimpleContextAsset slotContext) => !SlotsOf(slotContext).Any(static s => s.HasManager);

    /// <summary>Starts all lanes of a context at once and without a fade, for example after a battle elsewhere.</summary>
    public void PlaySlotGroup(SimpleContextAsset slotContext, string clientId = "")
    {
        foreach (var slot in Instances.Values.ToArray())
        {
            if (WhyNot(slot, slotContext) is { } reason)
            {
                Log.Info($"[GameSlotFactory.PlaySlotGroup] skip {reason}... ({slot.Id})");
                continue;
            }
            slot.PlayInSight();
            Log.Info($"[GameSlotFactory.PlaySlotGroup] playing slot... ({slot.Id})");
        }
        StartRoutine(ReportPlayed(slotContext, clientId));
    }

    /// <summary>Starts the lanes of a context one after the other, with a delay in game seconds between them.</summary>
    public void PlaySlotGroupAsync(SimpleContextAsset slotContext, string clientId = "", float delay = 0) => StartRoutine(PlayOneByOne(slotContext, clientId, delay));

    public void StopSlotGroup(SimpleContextAsset slotContext, string clientId = "")
    {
        foreach (var slot in SlotsOf(slotContext).Where(static s => s.HasManager).ToArray()) slot.Stop();
        StartRoutine(ReportStopped(slotContext, clientId));
    }

    public bool TourContainsCharacter(string characterInstanceId) =>
        Tours.Any(s => s.HasCharacterInstanceId(characterInstanceId));

    public void ToursSetActive(bool value) => SetActive(tourContext, value);
    public void TrialSetActive(bool value) => SetActive(trialContext, value);
    public void ArenasSetActive(bool value) => SetActive(arenaContext, value);
    public void RoguelikeSetActive(bool value) => SetActive(roguelikeContext, value);

    /// <summary>
    /// Clears the pools of fighters, texts and particles, or only counts the request (see poolClearThreshold). The callback is called only
    /// if the pools have been cleared.
    /// </summary>
    public void ClearGameObjectBanks(Action? callback = null)
    {
        if (poolClearThreshold > 0 && _poolClearStack < poolClearThreshold) _poolClearStack++;
        else StartRoutine(ClearBanks(callback));
    }

    private static IEnumerable<ISceneObjectPool> ViewBanks()
    {
        if (CharacterGameObjectBank.HasSingleton) yield return CharacterGameObjectBank.Instance;
        if (HealthBarBank.HasSingleton) yield return HealthBarBank.Instance;
        if (ChatBalloonBank.HasSingleton) yield return ChatBalloonBank.Instance;
        if (FloatingTextBank.HasSingleton) yield return FloatingTextBank.Instance;
        if (ParticleGameObjectBank.HasSingleton) yield return ParticleGameObjectBank.Instance;
    }

    private static string? WhyNot(GameSlot slot, SimpleContextAsset slotContext) =>
        slot.Context == null ? "slot with no context"
        : !slot.Context.Is(slotContext) ? "slot with other context"
        : !slot.IsPersistent ? "temporary slot"
        : !slot.IsUnlocked ? "locked slot"
        : !slot.TryGetStageLevel(out _) ? "slot without stage"
        : !slot.HasCharacters ? "slot without characters"
        : slot.HasManager ? "playing slot"
        : null;

    /// <summary>Returns the persistent lanes of a context.</summary>
    private IEnumerable<GameSlot> SlotsOf(SimpleContextAsset slotContext) =>
        Instances.Values.Where(s => s.IsPersistent && s.Context != null && s.Context.Is(slotContext));

    private void SetActive(SimpleContextAsset slotContext, bool value)
    {
        foreach (var slot in Instances.Values.ToArray())
            if (slot.Context != null && slot.Context.Is(slotContext)) slot.Owner.ActiveSelf = value;
    }

    private IEnumerator<Wait?> PlayOneByOne(SimpleContextAsset slotContext, string clientId, float delay)
    {
        var slots = Instances.Values.Where(s => WhyNot(s, slotContext) == null).OrderBy(static s => s.Definition.Id, StringComparer.Ordinal).ToArray();
        foreach (var slot in slots)
        {
            // The lane's party may have left while the other lanes started.
            if (WhyNot(slot, slotContext) != null) continue;
            slot.Play();
            for (float left = delay; left > 0; left -= Clock.Delta) yield return null;
        }
        yield return Wait.For(ReportPlayed(slotContext, clientId));
    }

    private IEnumerator<Wait?> ReportPlayed(SimpleContextAsset slotContext, string clientId)
    {
        while (!IsSlotGroupPlaying(slotContext)) yield return null;
        PingSystem.Ping(this, new GameSlotGroupPlayed(slotContext.Id, clientId));
    }

    private IEnumerator<Wait?> ReportStopped(SimpleContextAsset slotContext, string clientId)
    {
        while (!IsSlotGroupStopped(slotContext)) yield return null;
        PingSystem.Ping(this, new GameSlotGroupStopped(slotContext.Id, clientId));
    }

    private IEnumerator<Wait?> ClearBanks(Action? callback)
    {
        _poolClearStack = 0;
        IsGameObjectBanksClearing = true;
        var banks = ViewBanks().ToArray();
        foreach (var bank in banks)
        {
            bank.Clear();
            yield return null;
        }
        foreach (var bank in banks)
        {
            bank.DestroyExistingInstances();
            yield return null;
        }
        IsGameObjectBanksClearing = false;
        callback?.Invoke();
    }
}
