using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Stellan.Beta;
using Wendmoor.Fablewick;

namespace Stellan.DataBind;

/// <summary>One of a character's skills: what it does now and one level on, and what that level costs.</summary>
public sealed class CharacterSkillContext : AbstractContext, IPingReceiver
{
    private readonly Property<int> _level = new(), _levelNext = new(), _levelUpCost = new();
    private readonly Property<string> _descriptionKey = new(), _nextDescriptionKey = new(), _descriptionLevelUpKey = new();
    private readonly Property<bool> _isLevelMost = new(), _isLevelMax = new(), _enoughLevelUpCost = new(), _canLevelUp = new();

    private string? _currencyId;

    public Character? Instance { get; private set; }
    public CharacterDefinition? Definition { get; private set; }
    public int Index { get; private set; } = -1;
    public Skill? Skill { get; private set; }

    public bool CanLevelUp => _canLevelUp.Value;

    public override string ID => Instance?.Id ?? "";

    public void Initialize(Character character, int index, Skill skill)
    {
        (Instance, Definition, Index, Skill) = (character, character.Definition, index, skill);
        if (CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(character, out var currency)) _currencyId = currency.Id;
        RefreshLevel();
        RefreshCost(0);
        PingSystem.Listen<CharacterUpgradeEvent>(this, OnUpgrade);
        PingSystem.Listen<CharacterSkillLevelUpEvent>(this, OnLevelUp);
        PingSystem.Listen<CurrencyEarnedEvent>(this, OnEarned);
        PingSystem.Listen<CurrencyConsumedEvent>(this, OnConsumed);
    }

    /// <summary>The skill of someone who hasn't joined: at its first level.</summary>
    public void Initialize(CharacterDefinition definition, int index, Skill skill)
    {
        (Instance, Definition, Index, Skill) = (null, definition, index, skill);
        (_level.Value, _descriptionKey.Value) = (1, skill.FormatDescription(0));
    }

    public void Deinitialize()
    {
        PingSystem.Unlisten<CharacterUpgradeEvent>(this, OnUpgrade);
        PingSystem.Unlisten<CharacterSkillLevelUpEvent>(this, OnLevelUp);
        PingSystem.Unlisten<CurrencyEarnedEvent>(this, OnEarned);
        PingSystem.Unlisten<CurrencyConsumedEvent>(this, OnConsumed);
        (Instance, Skill, Index) = (null, null, -1);
    }

    protected override Dictionary<string, object?> GetDictionary() => new()
    {
        ["Icon"] = Skill!.Icon,
        ["NameKey"] = Skill.NameKey,
        ["ElementIcon"] = Definition!.element?.Icon,
        ["ElementNameKey"] = Definition.element?.NameKey,
        ["ElementDescriptionKey"] = Definition.element?.DescKey,
        ["Level"] = _level,
        ["DescriptionKey"] = _descriptionKey,
        ["LevelNext"] = _levelNext,
        ["NextDescriptionKey"] = _nextDescriptionKey,
        ["IsLevelMost"] = _isLevelMost,
        ["IsLevelMax"] = _isLevelMax,
        ["LevelUpCost"] = _levelUpCost,
        ["DescriptionLevelUpKey"] = _descriptionLevelUpKey,
        ["EnoughLevelUpCost"] = _enoughLevelUpCost,
        ["CanLevelUp"] = _canLevelUp,
        ["OpenSkillPopup"] = (Action)OpenSkillPopup,
        ["OpenSkillUpgrade"] = (Action)(() => SettingHub.I.UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, Instance)),
        ["LevelUp"] = (Action)LevelUp,
    };

    private void OpenSkillPopup()
    {
        if (Instance != null) SettingHub.I.UI.OpenCharacterSkillPopup(Instance);
        else SettingHub.I.UI.OpenCharacterSkillPopup(Definition!);
    }

    private void LevelUp()
    {
        if (!CharacterSkillLevelUpTools.TrySkillLevelUp(Instance!, Index, out string key)) UIMessageOverlay.ShowRefusal(key);
    }

    private void RefreshLevel()
    {
        int level = Instance!.SkillLevels[Index];
        (_level.Value, _descriptionKey.Value) = (level + 1, Skill!.FormatDescription(level));
        _isLevelMost.Value = CharacterSkillLevelUpTools.IsSkillLevelMost(Instance, Index);
        int next = _isLevelMost.Value ? level : level + 1;
        (_levelNext.Value, _nextDescriptionKey.Value) = (next + 1, Skill.FormatDescription(next));
        _isLevelMax.Value = CharacterSkillLevelUpTools.IsSkillLevelMax(Instance, Index);
        _levelUpCost.Value = CharacterSkillLevelUpTools.GetSkillLevelUpCostBySkillIndex(Instance, Index);
        _descriptionLevelUpKey.Value = Skill.FormatLevelUpDescription(level);
    }

    private void RefreshCost(int direction)
    {
        if (!Upgrades.MayChange(_canLevelUp.Value, direction)) return;
        _enoughLevelUpCost.Value = CharacterSkillLevelUpTools.CheckSkillLevelUpCostBySkillIndex(Instance!, Index);
        _canLevelUp.Value = CharacterSkillLevelUpTools.CanSkillLevelUpBySkillIndex(Instance!, Index);
        if (_canLevelUp.Value) PingSystem.Ping(ProjectManager.I, new CharacterPropertyChanged(CharacterUpgradeType.SkillLevel));
    }

    private bool OnUpgrade(CharacterUpgradeEvent e)
    {
        if (e.CharacterId != ID) return false;
        RefreshLevel();
        RefreshCost(0);
        return true;
    }

    private bool OnLevelUp(CharacterSkillLevelUpEvent e)
    {
        if (e.CharacterId != ID) return false;
        RefreshLevel();
        RefreshCost(0);
        return true;
    }

    private bool OnEarned(CurrencyEarnedEvent e) => OnCurrency(e.CurrencyId, 1);

    private bool OnConsumed(CurrencyConsumedEvent e) => OnCurrency(e.CurrencyId, -1);

    private bool OnCurrency(string id, int direction)
    {
        if (id != _currencyId) return false;
        RefreshCost(direction);
        return true;
    }
}
