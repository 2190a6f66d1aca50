using Wendmoor.Fablewick.UI.EventTypes;

namespace Stellan.Beta;

// Grades, weapons and the player's own name.

/// <summary>Raises a hero's grade.</summary>
public sealed class UpgradeTutorialGuideData : AbstractClosedTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new UpgradeTutorialGuide(this, instance);
}

public sealed class UpgradeTutorialGuide(UpgradeTutorialGuideData data, GuideAssetInstance owner) : AbstractKeptTutorialGuide(data, owner)
{
    public override bool HasNavigation => true;

    public override void OnNavigate()
    {
        Screens.OpenManagerWindow();
        GuideUsher.OpenUpgrade(CharacterUpgradeType.GradeLevel);
    }

    protected override void Watch() => Listen<CharacterUpgradeEvent>(_ =>
    {
        Owner.Achieve();
        return true;
    });

    protected override void FirstStep() => Enter<UICharacterUpgradeDisplay>(TrackerType.MenuManager, TrackerType.ManagerUpgrade, () =>
    {
        Progress = IsThere;
        Say(data.closing, GuideUsher.ShowUpgrade);
    });
}

/// <summary>Chooses the player's name.</summary>
public sealed class NicknameTutorialGuideData : AbstractClosedTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new NicknameTutorialGuide(this, instance);
}

public sealed class NicknameTutorialGuide(NicknameTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    protected override bool IsMet() => App.Instance.AccountData is FablewickAccountData { NicknameChangeCount: > 0 };

    protected override void Watch() => Listen<AccountNicknameChanged>(_ =>
    {
        Owner.Achieve();
        Say(data.closing);
        return true;
    });

    protected override void FirstStep() => Screens.OpenNicknameTutorialPopup("");
}

/// <summary>Makes weapons or armour.</summary>
public sealed class ItemCraftTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>Whether weapons or armour have to be made.</summary>
    [Authored] public ItemCategory category;

    /// <summary>How many have to be made.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new ItemCraftTutorialGuide(this, instance);
}

public sealed class ItemCraftTutorialGuide(ItemCraftTutorialGuideData data, GuideAssetInstance owner) : AbstractKeptTutorialGuide(data, owner)
{
    private const char Separator = '\t';
    private const int Craft = 2;

    public override int Max => data.count;

    /// <summary>How many were made since the goal began.</summary>
    public override int Value => Read(0);

    public override bool HasNavigation => true;

    protected override int Progress
    {
        get => Read(1);
        set
        {
            Write(Value, value);
            Owner.SaveNow();
        }
    }

    public override void OnNavigate()
    {
        Screens.OpenKingdomWindow();
        Screens.OpenEquipmentDisplay(Craft);
    }

    /// <summary>Something may be given with the first words: it counts.</summary>
    protected override void Watch()
    {
        Write(Value, Progress);
        Listen<ItemSummonedEvent>(e =>
        {
            if (ItemFactory.Instance.Definitions[e.ItemId].category != data.category) return false;
            Write(Value + 1, Progress);
            if (Value >= data.count) Owner.Achieve();
            return true;
        });
    }

    protected override void OnGiven() => Progress = OpeningRead;

    protected override void FirstStep() => Enter<UIEquipmentDisplay>(TrackerType.MenuKingdom, TrackerType.KingdomEquipment, () => Progress = IsThere);

    private int Read(int index) =>
        Owner.Detail.Split(Separator).ElementAtOrDefault(index) is { } text && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0;

    private void Write(int made, int step)
    {
        Owner.Detail = string.Create(CultureInfo.InvariantCulture, $"{made}{Separator}{step}");
        InvokePropertyChanged();
    }
}

/// <summary>Raises a weapon.</summary>
public sealed class ItemLevelUpTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>The weapon that has to be raised.</summary>
    [Authored(Required = true)] public ItemDefinition item;

    /// <summary>The level that it has to reach, from 0.</summary>
    [Authored(Min = 1)] public int targetLevel;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new ItemLevelUpTutorialGuide(this, instance);
}

public sealed class ItemLevelUpTutorialGuide(ItemLevelUpTutorialGuideData data, GuideAssetInstance owner) : AbstractKeptTutorialGuide(data, owner)
{
    private Item? Weapon => ItemFactory.Instance.Instances.GetValueOrDefault(data.item.Id);

    private int Level => Weapon?.Level ?? 0;

    /// <summary>What was given once is only filled up: nobody fetches a hoard by asking again and again.</summary>
    protected override List<Dialogue> Opening => Progress == 0 ? data.opening : [.. data.opening.Select(FillUp).OfType<Dialogue>()];

    protected override bool IsMet() => Level >= data.targetLevel;

    /// <summary>Behind the opening the finger comes only when it is asked for. The opening also brings the weapon to whoever lacks it, and what it takes to whoever has spent that elsewhere: the mine opens behind this goal.</summary>
    protected override void Begin()
    {
        if (Progress == 0 || Weapon is not { } weapon || (IsResumed && !ItemLevelUpTools.CanLevelUp(weapon, out _))) StartText();
        else if (IsResumed) FirstStep();
    }

    protected override void OnGiven() => Progress = OpeningRead;

    protected override void FirstStep() => Point(TrackerType.MenuManager, ManagerCharacter, isBehind: IsAtHero);

    private static Dialogue? FillUp(Dialogue line)
    {
        if (line is not { dialogueType: Dialogue.DialogueType.Grant, grantData: { currency: var currency, amount: var amount } }) return line;
        int lack = amount - CurrencyFactory.Instance.Instances[currency.Id].Amount;
        return lack <= 0 ? null : new Dialogue { dialogueType = line.dialogueType, grantData = new() { currency = currency, amount = lack } };
    }

    private static bool IsAtHero() => FindOpen<UICharacterDetailPopup>()?.Character?.Id == SettingHub.I.Character.defaultCharacter.Id;

    private void ManagerCharacter() => Point(TrackerType.ManagerCharacter, CharacterDetailEquipment, static () => UIManagerWindow.I?.ShowCharacter(SettingHub.I.Character.defaultCharacter), isBehind: IsAtHero);

    private void CharacterDetailEquipment() => Point(TrackerType.CharacterDetailEquipment, FirstLevelUp, isBehind: IsOpen<UIItemDetailPopup>);

    private void FirstLevelUp()
    {
        int level = Level;
        Point(TrackerType.ItemDetailWeaponLevelUp, () => When(IsMet, Owner.Achieve), isDone: () =>
        {
            // Who can't pay any more isn't held. He goes on by himself.
            bool isStuck = Level == level;
            level = Level;
            return isStuck || IsMet();
        });
    }
}
