namespace Wendmoor.Fablewick.UI.Components;

/// <summary>A formation in small: whom it asks for and what it gives.</summary>
public sealed class GameSlotFormationPreview : Component
{
    private const string NotFoundKey = "Formation.Message.NotFound";

    /// <summary>Its name.</summary>
    [Authored(Required = true)] public Label formationName;

    /// <summary>One for each character that it asks for; those too many are hidden.</summary>
    [Authored] public Image[] formationIcons = [];

    /// <summary>Stand between them.</summary>
    [Authored] public Image[] formationIconSeparators = [];

    /// <summary>What it gives.</summary>
    [Authored] public KeyValueView[] formationBuffs = [];

    /// <summary>What it shows from the start.</summary>
    [Authored] public Formation? formation;

    public void Refresh(Formation? value)
    {
        formation = value;
        formationName.Text = Localization.Get(value?.NameKey ?? NotFoundKey);
        // Without validators the formation's own sign stands for all.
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
