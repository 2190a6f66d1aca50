namespace Stellan.Beta;

/// <summary>What a run has found so far, in a list that grows.</summary>
public sealed class RoguelikeRewardList : Component
{
    /// <summary>More than these scroll.</summary>
    private const int MostInView = 8;

    /// <summary>Holds the finds; it grows with them, up to a height.</summary>
    [Authored(Required = true)] public ScrollView scrollView;

    /// <summary>A further cell.</summary>
    [Authored(Required = true)] public Lazy<CurrencyContextHolder?> rewardTemplate;

    private List<CurrencyContextHolder>? rewards;

    public void Refresh(IReadOnlyList<RoguelikeRewardSaveData>? found)
    {
        rewards ??= scrollView.Content!.Owner.AllBelow<CurrencyContextHolder>();
        int count = 0;
        foreach (var reward in found ?? [])
        {
            if (!CurrencyFactory.Instance.Instances.TryGetValue(reward.id, out var currency)) continue;
            if (count == rewards.Count) rewards.Add(rewardTemplate.Value!.Owner.Copy(scrollView.Content!.Owner).Get<CurrencyContextHolder>()!);
            rewards[count++].SetContext(currency, reward.amount);
        }
        for (int i = count; i < rewards.Count; i++) rewards[i].RemoveContext();
        scrollView.NormalisedPosition = scrollView.NormalisedPosition with { Y = 1 };
        scrollView.Enabled = count > MostInView;
    }
}

/// <summary>Fills cells that are there, and hides the rest.</summary>
internal static class RoguelikeViews
{
    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    public static void ShowFinds(this CurrencyContextHolder[] holders, IReadOnlyList<RoguelikeRewardSaveData> rewards)
    {
        for (int i = 0; i < holders.Length; i++)
        {
            bool isUsed = i < rewards.Count;
            holders[i].Owner.ActiveSelf = isUsed;
            if (isUsed) holders[i].SetContext(rewards[i].id, rewards[i].amount);
            else holders[i].RemoveContext();
        }
    }

    public static void ShowRules(this ModifierContextHolder[] holders, IReadOnlyList<AbstractDamageModifier> modifiers)
    {
        for (int i = 0; i < holders.Length; i++)
        {
            bool isUsed = i < modifiers.Count;
            holders[i].Owner.ActiveSelf = isUsed;
            if (isUsed) holders[i].SetContext(modifiers[i]);
            else holders[i].RemoveContext();
        }
    }

    /// <summary>Who waits in a room; neighbouring doors show different ones.</summary>
    public static Sprite? FindFoe(this RoguelikeRoomSaveData room) =>
        room.GetVariation() is { figures: { Length: > 0 } figures } ? figures[Math.Max(0, CollectionSearchTools.GetIndexOf(Module.NextRooms, room)) % figures.Length] : null;

    /// <summary>Null where none waits.</summary>
    public static Sprite? FindBoss(this RoguelikeRoomSaveData room) =>
        room.GetVariation() is { bosses: [var boss, ..] } && room.GetStageLevel().Waves.Any(static w => w.Any(static f => f is { isBoss: true })) ? boss.character.battlerTemplate?.Owner.GetBelow<FigureView>()?.Sprite : null;

    public static Character? Find(this RoguelikeCharacterSaveData? record) => RosterContainerExtensions.FindCharacter(record?.id);

    /// <summary>Those of the run who can fight. Who fights already comes first.</summary>
    public static IEnumerable<Character> FindStanding() =>
        Module.Roster!.Where(static c => c.IsStanding()).OrderByDescending(static c => Module.HasCharacterParty(c!.id)).Select(Find).OfType<Character>();

    /// <summary>What the run's heroes are worth against those who wait in a room, wounds and all.</summary>
    public static PartyWorth FindWorth(this RoguelikeRoomSaveData room) =>
        room.GetVariation() is { } variation ? new(SettingHub.I.roguelike.stage.mode, room.GetElement(), variation.GetModifiers(room.md)) { Condition = ConditionOf } : new(SettingHub.I.roguelike.stage.mode) { Condition = ConditionOf };

    /// <summary>Whoever has a quarter of his health hits as hard as ever, but for a quarter of the time: he gets as far as another with half of his score.</summary>
    public static double ConditionOf(Character hero) => Module.GetCharacterRosterIndex(hero.Id) is >= 0 and var index ? Math.Sqrt(Module.Roster![index]!.GetHealthPercent()) : 1;

    /// <summary>Shows the party in its places.</summary>
    public static void ShowParty(UIRoguelikeCharacterAbstract[] places, Label? scoreText, Label? levelText, UIPartyFormation[] formations)
    {
        var party = Module.Party;
        string?[] ids = new string?[party?.Count ?? 0];
        int score = 0, level = 0;
        for (int i = 0; i < places.Length; i++)
        {
            if (i >= ids.Length || party![i].Find() is not { } character)
            {
                places[i].Deactivate();
                continue;
            }
            places[i].Activate(party[i]!);
            (ids[i], score, level) = (character.Id, score + character.BattleScore, level + character.Level + 1);
        }
        if (scoreText != null) scoreText.Text = $"{score:N0}";
        if (levelText != null) levelText.Text = level.ToString(CultureInfo.InvariantCulture);
        foreach (var formation in formations)
        {
            if (party == null) formation.Clear();
            else formation.Refresh(ids);
        }
    }
}
