using System.Text.Json.Serialization;

namespace Stellan.Beta;

/// <summary>A room behind a door. What a kind doesn't need stays empty.</summary>
public sealed partial class RoguelikeRoomSaveData
{
    /// <summary>The kind.</summary>
    public RoguelikeRoomType t;

    /// <summary>Its floor, from 0.</summary>
    public int fi;

    /// <summary>A battle's variation.</summary>
    public string vi = "";

    /// <summary>A battle's level.</summary>
    public int li;

    /// <summary>The element of a battle's foes.</summary>
    public string el = "";

    /// <summary>A battle's rules.</summary>
    public List<string> md = [];

    /// <summary>What a battle brings.</summary>
    public List<RoguelikeRewardSaveData> rw = [];

    /// <summary>How many a rest heals, and how much of their health each gets: 1 is all of it.</summary>
    public int hc, hf;

    /// <summary>How many a bell wakes.</summary>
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

    /// <summary>Empty for a battle.</summary>
    [JsonIgnore] public string Description => Settings.GetRoom(t) is not RoguelikeSettings.DescribedRoomSettings room ? "" : Localization.Get(room.descriptionKey, t switch
    {
        RoguelikeRoomType.Restoration => hc,
        RoguelikeRoomType.Resurrection => rc,
        _ => ((RoguelikeSettings.EndSessionSettings)room).Percent,
    });

    private static RoguelikeSettings Settings => SettingHub.I.roguelike;

    public SceneObject GetViewTemplate() => Settings.GetRoom(t).view.Value!;

    /// <summary>Puts its card into the parent.</summary>
    public void Render(SceneObject parent)
    {
        var view = GetViewTemplate().Copy(parent);
        (view.Get<IRoom>() ?? view.GetBelow<IRoom>())!.SetRoom(this);
    }

    /// <summary>It has become the room entered last.</summary>
    public void Initialize() => Settings.GetRoom(t);

    /// <summary>Another one will.</summary>
    public void Deinitialize() => Settings.GetRoom(t);
}

public interface IRoom
{
    void SetRoom(RoguelikeRoomSaveData data);
}
