namespace Stellan.DataBind;

/// <summary>A saved party.</summary>
public sealed class LoadoutContext() : InstanceContext<LoadoutContext, Loadout>(Table)
{
    private static class Part
    {
        public const int Places = 1, Score = 2;
    }

    private static readonly ContextTable<LoadoutContext> Table = new()
    {
        Constants =
        {
            { "Id", static c => c.ID },
            { "Icon", static c => c.Owned.Definition.Icon },
            { "NameKey", static c => c.Owned.Definition.NameKey },
            { "DescriptionKey", static c => c.Owned.Definition.DescKey },
        },
        Values =
        {
            { "IsUnlocked", Part.Places, static c => c.Owned.IsUnlocked },
            { "HasCharacters", Part.Places, static c => c.Owned.HasCharacters },
            { "CharacterIds", Part.Places, static c => c.Owned.CharacterIds },
            { "BattleScore", Part.Score, static c => c.Owned.SumUp(static character => character.BattleScore) },
        },
        Actions =
        {
            { "Clear", static c => c.Owned.ClearAllCharacters() },
            { "AutoFill", static c => c.Owned.Definition.Applier.AutoFillLoadout(c.Owned, null) },
        },
    };

    public int BattleScore => Get<int>("BattleScore");

    public override void Initialize(Loadout loadout)
    {
        Instance = loadout;
        Refresh();
        Follow<LoadoutSaveDataChangedEvent>(ID, static e => e.LoadoutId);
        Listen<CharacterSpecChangedEvent>(OnSpecChanged);
    }

    /// <summary>Sends a message for each part that was read.</summary>
    protected override void Refresh(int parts = Always)
    {
        base.Refresh(parts);
        for (int part = Part.Places; part <= Part.Score; part <<= 1)
            if ((parts & part) != 0) PingSystem.Ping(this, new LoadoutContextPropertyChanged(ID));
    }

    private bool OnSpecChanged(CharacterSpecChangedEvent e)
    {
        if (!Owned.HasCharacterInstanceId(e.CharacterId)) return false;
        Refresh(Part.Score);
        return true;
    }
}
