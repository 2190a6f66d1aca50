namespace Stellan.Beta;

/// <summary>A task: its panel leads the player to where it is done.</summary>
public abstract class AbstractObjectiveGuide(GuideAssetInstance owner) : AbstractGuide(owner)
{
    public override bool HasNavigation => true;

    protected static UISettings Screens => SettingHub.I.UI;

    /// <summary>A number that was noted; anything else counts as none.</summary>
    protected int Saved => int.TryParse(Owner.Detail, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? Math.Max(number, 0) : 0;

    protected void Save(int number) => Owner.Detail = number.ToString(CultureInfo.InvariantCulture);

    /// <summary>A lane's party; of a closed lane, how it opens, and who can open it.</summary>
    protected static void OpenLane(string slotId)
    {
        var lane = GameSlotFactory.Instance.Instances[slotId];
        if (lane.IsUnlocked)
        {
            Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
            return;
        }
        UIMessageOverlay.ShowRefusal(lane.Definition.UnlockConditionKey);
        if (GameSlotUnlockFlowMonitor.Instance.GetSlotUnlockTrial(slotId, out var trial)) OpenLaneOn(trial!.GetStage()!.Definition);
    }

    /// <summary>The party of the first lane that plays the stage. Where none is on its way there, one is chosen. Expeditions have a door of their own.</summary>
    protected static void OpenLaneOn(GameStageDefinition stage)
    {
        if (stage == SettingHub.I.roguelike.stage)
        {
            OpenWorld()?.MoveToRoguelike();
            Screens.OpenRoguelikeLobbyDisplay();
            return;
        }
        if (Array.Find(SettingHub.I.GameSlot.tours, t => GameSlotFactory.Instance.Instances[t.Id] is { IsUnlocked: true, StageId: var id } && id == stage.Id) is { } lane)
        {
            OpenLane(lane.Id);
            // Nothing on the page asks for a click: whoever was sent there hears why.
            if (DataHub.GameSlotContexts[lane.Id] is { Progress.GetsOn: true }) UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Guide.GetsOn"), "");
        }
        else if (GameStageFactory.Instance.Instances[stage.Id] is { IsUnlocked: true } free) Screens.OpenGameSlotSelectDisplay(free);
    }

    protected internal static UIWorldWindow? OpenWorld()
    {
        Screens.OpenWorldWindow(0);
        return UIWorldWindow.I;
    }
}

/// <summary>A task that counts what happens from its beginning on, and what it finds done. It goes on counting when it is met.</summary>
public abstract class AbstractCountingGuide(GuideAssetInstance owner, int count) : AbstractObjectiveGuide(owner)
{
    protected int progress { get; private set; }

    public override int Max => count;

    public override int Value => progress;

    /// <summary>What counts already when the goal comes.</summary>
    protected virtual int Done => 0;

    public override void Activate()
    {
        if (Owner.Detail.Length == 0 && Done is > 0 and var done) Save(done);
        progress = Saved;
        InvokePropertyChanged();
        Watch();
        if (progress >= count) Owner.Achieve();
    }

    protected abstract void Watch();

    /// <summary>Adds what a message is worth; null when it isn't meant.</summary>
    protected void Count<TMessage>(Func<TMessage, int?> worthOf) => Listen<TMessage>(message =>
    {
        if (worthOf(message) is not { } worth) return false;
        progress = (int)Math.Min((long)progress + worth, int.MaxValue);
        Note();
        if (progress >= count) Owner.Achieve();
        return true;
    });

    /// <summary>The count has grown.</summary>
    protected virtual void Note()
    {
        Save(progress);
        InvokePropertyChanged();
    }
}

/// <summary>A task that is met by how things are, however they came to be so.</summary>
public abstract class AbstractStateGuide(GuideAssetInstance owner) : AbstractObjectiveGuide(owner)
{
    public override void Activate()
    {
        Check();
        Watch();
    }

    protected abstract void Watch();

    protected abstract bool IsMet();

    /// <summary>Looks again after each message that is meant.</summary>
    protected void CheckAfter<TMessage>(Func<TMessage, bool> isMeant) => Listen<TMessage>(message =>
    {
        if (!isMeant(message)) return false;
        Check();
        return true;
    });

    protected virtual void Check()
    {
        if (IsMet()) Owner.Achieve();
    }
}
