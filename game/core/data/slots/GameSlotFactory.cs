using Corvane.EngineTools.Assets.ContextAssets;
using Corvane.EngineTools.GameObjectHelper;
using Corvane.EngineTools.SceneObjectBankSystem;
using CharacterGameObjectBank = Corvane.EngineTools.GameObjectHelper.CharacterGameObjectBank;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>All battle lanes. Lanes of one context are played, stopped and shown together.</summary>
public sealed class GameSlotFactory : AbstractInstanceFactoryKeyValueBased<GameSlotFactory, GameSlot, GameSlotDefinition>, IPingSender
{
    public const string StaticTableName = "GameSlots";

    /// <summary>Lanes that play by themselves.</summary>
    [Authored(Required = true)] public SimpleContextAsset tourContext;

    /// <summary>Lanes in which a chosen party fights one battle.</summary>
    [Authored(Required = true)] public SimpleContextAsset trialContext;

    /// <summary>Lanes in which duels are fought.</summary>
    [Authored(Required = true)] public SimpleContextAsset arenaContext;

    /// <summary>Lanes of roguelike runs.</summary>
    [Authored(Required = true)] public SimpleContextAsset roguelikeContext;

    /// <summary>So many wishes to clear the pools only count.</summary>
    [Authored] public int poolClearThreshold;

    /// <summary>Said when a lane's character is gone.</summary>
    [Authored] public string characterNotFoundMessageKey = "System.Slot.CharacterNotFound";

    private int _poolClearStack;

    public override string TableName => StaticTableName;

    public bool IsGameObjectBanksClearing { get; private set; }

    /// <summary>The lanes of the home screen.</summary>
    public IEnumerable<GameSlot> Tours => Instances.Values.Where(GameSlotExtensions.IsTourSlot);

    /// <summary>Everyone who could play does.</summary>
    public bool IsSlotGroupPlaying(SimpleContextAsset slotContext) =>
        SlotsOf(slotContext).All(static s => !s.HasCharacters || !s.TryGetStageLevel(out _) || s.Manager is { HasModeAI: true });

    public bool IsSlotGroupStopped(SimpleContextAsset slotContext) => !SlotsOf(slotContext).Any(static s => s.HasManager);

    /// <summary>All lanes at once, as they come back after a fight elsewhere.</summary>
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

    /// <summary>One lane after the other, some game seconds apart.</summary>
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

    /// <summary>Empties the pools of views, or only counts the wish: then the callback is not called.</summary>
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

    /// <summary>The group's lanes that keep their stage.</summary>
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
            // Its party may have left while the others began.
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
