namespace Stellan.Beta;

public readonly record struct UIRoguelikeRestRegistry(SceneObject Prefab, RoguelikeRoomSaveData data) : IUICanvasRegistry;

/// <summary>Shows a rest by the fire, or the bell that wakes the fallen: whose health has risen, and how far.</summary>
public sealed class UIRoguelikeRestPopup : AbstractUIPopupCanvas<UIRoguelikeRestPopup, UIRoguelikeRestRegistry>
{
    /// <summary>Shows the number of the floor, counted from 1.</summary>
    [Authored] public Label? floorCurrentValue;

    /// <summary>Shows the number of heroes whose health has risen.</summary>
    [Authored(Required = true)] public Label informationText;

    /// <summary>Contains a row for each of these heroes.</summary>
    [Authored(Required = true)] public ScrollView scrollView;

    /// <summary>Template of a further row.</summary>
    [Authored(Required = true)] public Lazy<UIRoguelikeCharacterStretcher?> stretcherTemplate;

    /// <summary>Show these heroes by the fire, as far as there is room.</summary>
    [Authored] public CharacterContextHolder[] guests = [];

    private List<UIRoguelikeCharacterStretcher>? stretchers;
    private bool isLeaving;

    /// <summary>Closes the popup behind the curtain.</summary>
    public override void OnExitClick()
    {
        if (!IsActive || isLeaving) return;
        isLeaving = true;
        SettingHub.I.UI.OpenRoguelikeCurtainDisplay(false, () => IsActive = false);
    }

    protected override void ConstructPopup()
    {
        activateAction += () =>
        {
            // The room's own floor is shown, because the run goes up a floor before the first frame.
            if (floorCurrentValue != null) floorCurrentValue.SetKey("Expedition.Floor", Registry.data.fi + 1);
        };
        Listen<RoguelikeApplyRestorationEvent>(OnRestoration);
        Listen<RoguelikeApplyResurrectionEvent>(OnResurrection);
    }

    private void Show(IEnumerable<(string Id, float Former, float Next)> targets, string informationKey)
    {
        stretchers ??= scrollView.Content!.Owner.AllBelow<UIRoguelikeCharacterStretcher>();
        int count = 0;
        foreach (var (id, former, next) in targets)
        {
            if (count == stretchers.Count) stretchers.Add(stretcherTemplate.Value!.Owner.Copy(scrollView.Content!.Owner).Get<UIRoguelikeCharacterStretcher>()!);
            if (count < guests.Length) guests[count].SetContext(RosterContainerExtensions.FindCharacter(id));
            stretchers[count++].Activate(id, former, next);
        }
        for (int i = count; i < stretchers.Count; i++) stretchers[i].Deactivate();
        informationText.SetKey(informationKey, count);
    }

    private bool OnRestoration(RoguelikeApplyRestorationEvent e)
    {
        Show(e.Data.Select(static t => (t.Id, t.HealthPercentPrev, t.HealthPercentNext)), SettingHub.I.roguelike.restoration.informationKey);
        return true;
    }

    private bool OnResurrection(RoguelikeApplyResurrectionEvent e)
    {
        Show(e.Data.Select(static t => (t.Id, t.prev, t.next)), SettingHub.I.roguelike.resurrection.informationKey);
        return true;
    }
}
