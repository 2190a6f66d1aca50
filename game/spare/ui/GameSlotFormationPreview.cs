namespace Wendmoor.Fablewick.UI.Components;

/// <summary>Shows a formation in short: the characters that it requires and the stats that it improves.</summary>
public sealed class GameSlotFormationPreview : Component
{
    private const string NotFoundKey = "Formation.Message.NotFound";

    /// <summary>Shows the formation's name.</summary>
    [Authored(Required = true)] public Label formationName;

    /// <summary>Pictures of the required characters. Those that aren't needed are hidden.</summary>
    [Authored] public Image[] formationIcons = [];

    /// <summary>Separators between the pictures.</summary>
    [Authored] public Image[] formationIconSeparators = [];

    /// <summary>Rows for the improved stats.</summary>
    [Authored] public KeyValueView[] formationBuffs = [];

    /// <summary>The formation that is shown at first.</summary>
    [Authored] public Formation? formation;

    public void Refresh(Formation? value)
    {
        formation = value;
        formationName.Text = Localization.Get(value?.NameKey ?? NotFoundKey);
        // A formation without requirements shows its own icon in all places.
        int count = value == null ? 0 : value.validators.Length > 0 ? value.validators.Length : formationIcons.Length;
        for (int i = 0; i < formationIcons.Length; i++)
        {
            formationIcons[i].Owner.ActiveSelf = i < count;
            if (i < count) formationIcons[i].Sprite = value!.validators.Length > 0 ? value.validators[i].Icon : value.Icon;
        }
        for (int i = 0; i < formationIconSeparators.Length; i++) formationIconSeparators[i].Owner.ActiveSelf = i < count - 1;
        formationBuffs.Set(value?.buffs);
    }

    protected override void OnStart()
    {
        if (formation != null) Refresh(formation);
    }
}
