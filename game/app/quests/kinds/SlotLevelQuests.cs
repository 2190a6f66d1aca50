namespace Stellan.Alpha;

/// <summary>Quest: raise the heroes of a lane until their levels, as players see them, add up to a certain sum.</summary>
public sealed class SlotLevelQuestAsset : AbstractTypedQuestAsset
{
    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotDefinition targetSlot;

    /// <summary>The sum minus 1.</summary>
    [Authored(Min = 0)] public int max;

    public override int Max => max + 1;

    public override AbstractQuest GetScript() => new SlotLevelQuest(this);
}

public sealed class SlotLevelQuest(SlotLevelQuestAsset asset) : AbstractTypedQuest(asset)
{
    private SlotLevelMeter? _meter;

    protected override void OnInitialize() => _meter = new SlotLevelMeter(this, asset.targetSlot.Id, Measure);

    protected override void OnDeinitialize() => _meter?.Stop();
}

/// <summary>Endless quest: raise the sum of the levels of a lane's heroes.</summary>
public sealed class SlotLevelAccumulateQuestAsset : AbstractAccumulateQuestAsset
{
    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotDefinition targetSlot;

    /// <summary>The first goal minus 1.</summary>
    [Authored(Min = 0)] public int initLevel;

    /// <summary>Difference between two goals.</summary>
    [Authored(Min = 1)] public int incrementLevel;

    public override int Max => initLevel + 1;

    public override int Increment => incrementLevel;

    public override AbstractQuest GetScript() => new SlotLevelAccumulateQuest(this);
}

public sealed class SlotLevelAccumulateQuest(SlotLevelAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    private SlotLevelMeter? _meter;

    protected override void OnInitialize() => _meter = new SlotLevelMeter(this, asset.targetSlot.Id, Measure);

    protected override void OnDeinitialize() => _meter?.Stop();
}

/// <summary>
/// Adds up the levels of a lane's heroes: at once in the beginning, and later when the levels haven't changed for a moment.
/// </summary>
internal sealed class SlotLevelMeter
{
    private const float Pause = 0.2f;

    // Kept here, because the manager may no longer exist when the quest ends.
    private readonly StellanManager.QuestModule _module = StellanManager.I.Quest;
    private readonly AbstractQuest _quest;
    private readonly string _slotId;
    private readonly Action<int> _measure;
    private float timer;

    public SlotLevelMeter(AbstractQuest quest, string slotId, Action<int> measure)
    {
        (_quest, _slotId, _measure) = (quest, slotId, measure);
        quest.Listen<CharacterLevelChangedEvent>(e => CharacterFactory.Instance.Instances.TryGetValue(e.CharacterId, out var character) && character.Slot?.Id == slotId && Wait());
        quest.Listen<GameSlotSetCharacterEvent>(e => e.GameSlotId == slotId && Wait());
        _module.updateAction += Step;
    }

    public void Stop() => _module.updateAction -= Step;

    private bool Wait()
    {
        if (_quest.IsComplete) return false;
        timer = Pause;
        return true;
    }

    private void Step()
    {
        if (_quest.IsAchieved || timer < 0) return;
        timer -= Clock.Delta;
        if (timer > 0) return;
        timer = -1;
        int sum = 0;
        foreach (string? id in GameSlotFactory.Instance.Instances[_slotId].CharacterIds)
            if (!string.IsNullOrEmpty(id) && CharacterFactory.Instance.Instances.TryGetValue(id, out var character)) sum += character.Level + 1;
        _measure(sum);
    }
}
