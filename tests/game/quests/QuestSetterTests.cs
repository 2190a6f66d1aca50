/*
 * Binds one small object tree to three quests in turn and reads back what the setters put into its
 * labels and its image. The setters share a single context holder at the root, so one SetContext
 * drives the four branches together. The errors that a binding leaves are taken before the next
 * one, so that their counts stay apart.
 */
namespace Tests.Quests;

/// <summary>Tests what the rows of the arena's and the expeditions' quests show.</summary>
public sealed class QuestSetterTests : QuestTest
{
    private const string Template = """
        <Object anchor="stretch">
          <QuestContextHolder/>
          <Object name="Tier"><QuestArenaTierSetter title="Title" icon="Icon"/><Object name="Title"><Label/></Object><Object name="Icon"><Image/></Object></Object>
          <Object name="Floor"><QuestRoguelikeFloorSetter title="Title"/><Object name="Title"><Label/></Object></Object>
          <Object name="Reward"><QuestRewardSetter currencyContextHolder="Currency"/><Object name="Currency"><CurrencyContextHolder/><Label bind="Amount"/></Object></Object>
          <Object name="Advert"><QuestAdvertisementRewardSetter currencyContextHolder="Currency"/><Object name="Currency"><CurrencyContextHolder/><Label bind="Amount"/></Object></Object>
        </Object>
        """;

    [Fact]
    public void Each_shows_its_goal_and_its_reward()
    {
        Play();
        var row = Content.Read(Template, nameof(QuestSetterTests)).Copy();
        string Text(string path) => row.Find(path)!.Get<Label>()!.Text;

        row.Get<QuestContextHolder>()!.SetContext(Quests["ArenaTorch"]);
        Assert.Equal((Localization.Get("ArenaTier.Torch.Name"), $"{Quests["ArenaTorch"].Core.RewardAmount}"), (Text("Tier/Title"), Text("Reward/Currency")));
        Assert.NotNull(row.Find("Tier/Icon")!.Get<Image>()!.Sprite);
        Assert.Single(TakeErrors());

        row.Get<QuestContextHolder>()!.SetContext(Quests["ExpeditionFloor06"]);
        Assert.Equal(Localization.Get("Expedition.Floor06.Name"), Text("Floor/Title"));
        Assert.Single(TakeErrors());

        row.Get<QuestContextHolder>()!.SetContext(Quests["DailyVisit"]);
        Assert.Equal("1", Text("Advert/Currency"));
        // A daily quest is neither an arena tier nor an expedition floor, so two errors are
        // expected here, against one for either quest above.
        Assert.Equal(2, TakeErrors().Count);

        row.Get<QuestContextHolder>()!.RemoveContext();
        // The children are Tier, Floor, Reward and Advert, in the order of the template. Without a
        // quest, both reward branches are switched off, while the other two stay active.
        Assert.Equal([true, true, false, false], row.Children.Select(static c => c.ActiveSelf));
        row.Destroy();
    }
}
