namespace Stellan.Beta;

/// <summary>Shows the element of a room's foes. Hidden if they have none.</summary>
public sealed class RoguelikeFoesElement : Component
{
    /// <summary>Shows the element's icon.</summary>
    [Authored(Required = true)] public Image icon;

    /// <summary>Shows the element's name.</summary>
    [Authored] public Label? text;

    private RoguelikeRoomSaveData? _room;

    public void Show(RoguelikeRoomSaveData room)
    {
        _room = room;
        var element = room.GetVariation() == null ? null : room.GetElement();
        Owner.ActiveSelf = element != null;
        if (element == null) return;
        icon.Sprite = element.icon;
        if (text != null) text.Text = Localization.Get("Expedition.FoesOf", Localization.Get($"Element.{element.Id}.Name"));
    }

    protected override void OnEnable() => Localization.OnLanguageChanged += ShowAgain;

    protected override void OnDisable() => Localization.OnLanguageChanged -= ShowAgain;

    private void ShowAgain()
    {
        if (_room != null) Show(_room);
    }
}
