using System.Text.Json.Serialization;

namespace Stellan.Beta;

/// <summary>A room behind a door. Fields that a type of room doesn't use are empty.</summary>
public sealed partial class RoguelikeRoomSaveData
{
    /// <summary>Type of the room.</summary>
    public RoguelikeRoomType t;

    /// <summary>Index of the room's floor.</summary>
    public int fi;

    /// <summary>Id of the battle's kind.</summary>
    public string vi = "";

    /// <summary>Index of the battle's level.</summary>
    public int li;

    /// <summary>Id of the element that the battle's foes have.</summary>
    public string el = "";

    /// <summary>Ids of the battle's special rules.</summary>
    public List<string> md = [];

    /// <summary>Rewards of the battle.</summary>
    public List<RoguelikeRewardSaveData> rw = [];

    /// <summary>Number of heroes that a rest heals, and the part of their health that each gets: 1 is all of it.</summary>
    public int hc, hf;

    /// <summary>Number of fallen heroes that are resurrected.</summary>
    public int rc;

    public RoguelikeRoomType Type => t;
    public int FloorIndex => fi;
    public string VariationId => vi;
    public int LevelIndex => li;
    public string ElementId => el;
    [JsonIgnore] public IReadOnlyList<string> ModifierIds => md;
    [JsonIgnore] public IReadOnlyList<RoguelikeRewardSaveData> Rewards => rw;
    public int RestorationCount => hc;
    public int RestorationFactor => hf;
    public int ResurrectionCount => rc;

    [JsonIgnore] public ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    [JsonIgnore] public string Title => Localization.Get(Settings.GetRoom(t).titleKey);

    /// <summary>Text that says what the room does; empty for a battle.</summary>
    [JsonIgnore] public string Description => Settings.GetRoom(t) is not RoguelikeSettings.DescribedRoomSettings room ? "" : Localization.Get(room.descriptionKey, t switch
    {
        RoguelikeRoomType.Restoration => hc,
        RoguelikeRoomType.Resurrection => rc,
        _ => ((RoguelikeSettings.EndSessionSettings)room).Percent,
    });

    private static RoguelikeSettings Settings => SettingHub.I.roguelike;

    public SceneObject GetViewTemplate() => Settings.GetRoom(t).view.Value!;

    /// <summary>Adds the room's card to the parent.</summary>
    public void Render(SceneObject parent)
    {
        var view = GetViewTemplate().Copy(parent);
        (view.Get<IRoom>() ?? view.GetBelow<IRoom>())!.SetRoom(this);
    }

    /// <summary>Called when the room becomes the one that was entered last.</summary>
    public void Initialize() => Settings.GetRoom(t);

    /// <summary>Called when another room is about to become the one that was entered last.</summary>
    public void Deinitialize() => Settings.GetRoom(t);
}

public interface IRoom
{
    void SetRoom(RoguelikeRoomSaveData data);
}
