using Wendmoor.Fablewick.UI.EventTypes;

namespace Stellan.Beta;

// Grades, weapons and the player's name.

/// <summary>Lesson: raise a hero's grade.</summary>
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

/// <summary>Lesson: choose the player's name.</summary>
public sealed class NicknameTutorialGuideData : AbstractClosedTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new NicknameTutorialGuide(this, instance);
}

public sealed class NicknameTutorialGuide(NicknameTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    /// <summary>The server stores the name before the count is saved, and the game may be killed in between.</summary>
    protected override bool IsMet() => App.Instance.AccountData is FablewickAccountData { NicknameChangeCount: > 0 } or FablewickAccountData { HasNickname: true };

    protected override void Watch() => Listen<AccountNicknameChanged>(_ =>
    {
        Owner.Achieve();
        Say(data.closing);
        return true;
    });

    protected override void FirstStep() => Screens.OpenNicknameTutorialPopup("");
}

/// <summary>Lesson: make weapons or armour.</summary>
public sealed class ItemCraftTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>Category of the items.</summary>
    [Authored] public ItemCategory category;

    /// <summary>Number of items.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new ItemCraftTutorialGuide(this, instance);
}

public sealed class ItemCraftTutorialGuide(ItemCraftTutorialGuideData data, GuideAssetInstance owner) : AbstractKeptTutorialGuide(data, owner)
{
    private const char Separator = '\t';
    private const int Craft = 2;

    public override int Max => data.count;

    /// <summary>Number of items made since the goal began.</summary>
    public override int Value => Math.Min(Read(0), data.count);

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

    /// <summary>Begins to count before the opening, because items that are given in it count too.</summary>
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
        Owner.Detail.Split(Separator).ElementAtOrDefault(index) is { } text && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? Math.Max(number, 0) : 0;

    private void Write(int made, int step)
    {
        Owner.Detail = string.Create(CultureInfo.InvariantCulture, $"{made}{Separator}{step}");
        InvokePropertyChanged();
    }
}

/// <summary>Lesson: raise the level of a weapon.</summary>
public sealed class ItemLevelUpTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>The weapon.</summary>
    [Authored(Required = true)] public ItemDefinition item;

    /// <summary>The level, counted from 0.</summary>
    [Authored(Min = 1)] public int targetLevel;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new ItemLevelUpTutorialGuide(this, instance);
}

public sealed class ItemLevelUpTutorialGuide(ItemLevelUpTutorialGuideData data, GuideAssetInstance owner) : AbstractKeptTutorialGuide(data, owner)
{
    private Item? Weapon => ItemFactory.Instance.Instances.GetValueOrDefault(data.item.Id);

    private int Level => Weapon?.Level ?? 0;

    /// <summary>
    /// Number of the opening's last lines that are still to be read, if the game has ended between two of its gifts. Otherwise 0. Saved as
    /// a negative number instead of the progress.
    /// </summary>
    private int LinesLeft => int.TryParse(Owner.Detail, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) && number < 0 ? -number : 0;

    /// <summary>
    /// The opening. Currencies that have already been given are only refilled to their amounts, so that the player can't collect more of
    /// them by asking again.
    /// </summary>
    protected override List<Dialogue> Opening => Progress > 0 ? [.. data.opening.Select(FillUp).OfType<Dialogue>()] : LinesLeft > 0 ? [.. data.opening.TakeLast(LinesLeft)] : data.opening;

    protected override bool IsMet() => Level >= data.targetLevel;

    /// <summary>
    /// After the opening has been read, the hand appears only if the player asks for it. The opening is repeated if the player lacks the
    /// weapon or has spent the materials, because the mine, where they are found, is unlocked only after this goal.
    /// </summary>
    protected override void Begin()
    {
        if (Progress == 0 || Weapon is not { } weapon || (IsResumed && !ItemLevelUpTools.CanLevelUp(weapon, out _))) StartText();
        else if (IsResumed) FirstStep();
    }

    protected override void OnGiven() => Progress = OpeningRead;

    protected override void OnGivenPart(int linesLeft)
    {
        // A player who has read the opening before gets only what is missing, also after a restart.
        if (Progress == 0) Save(-linesLeft);
    }

    protected override void FirstStep() => Point(TrackerType.MenuManager, ManagerCharacter, isBehind: IsAtHero);

    private static Dialogue? FillUp(Dialogue line)
    {
        if (line is not { dialogueType: Dialogue.DialogueType.Grant, grantData: { currency: var currency, amount: var amount } }) return line;
        int lack = amount - CurrencyFactory.Instance.Instances[currency.Id].Amount;
        return lack <= 0 ? null : new Dialogue { dialogueType = line.dialogueType, grantData = new() { currency = currency, amount = lack } };
    }

    private static bool IsAtHero() => FindOpen<UICharacterDetailPopup>()?.Character?.Id == SettingHub.I.Character.defaultCharacter.Id;

    private void ManagerCharacter() =>
        Point(TrackerType.ManagerCharacter, CharacterDetailEquipment, static () => UIManagerWindow.I?.ShowCharacter(SettingHub.I.Character.defaultCharacter), isBehind: IsAtHero);

    private void CharacterDetailEquipment() => Point(TrackerType.CharacterDetailEquipment, FirstLevelUp, isBehind: IsOpen<UIItemDetailPopup>);

    private void FirstLevelUp()
    {
        int level = Level;
        Point(TrackerType.ItemDetailWeaponLevelUp, () => When(IsMet, Owner.Achieve), isDone: () =>
        {
            // If the player can't pay for another level, the hand goes away, and the player continues alone.
            bool isStuck = Level == level;
            level = Level;
            return isStuck || IsMet();
        });
    }
}
