namespace Stellan.Beta;

/// <summary>A task, whose panel leads the player to the place where it is done.</summary>
public abstract class AbstractObjectiveGuide(GuideAssetInstance owner) : AbstractGuide(owner)
{
    public override bool HasNavigation => true;

    protected static UISettings Screens => SettingHub.I.UI;

    /// <summary>The saved number; 0 if there is none or it can't be read.</summary>
    protected int Saved => int.TryParse(Owner.Detail, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? Math.Max(number, 0) : 0;

    protected void Save(int number) => Owner.Detail = number.ToString(CultureInfo.InvariantCulture);

    /// <summary>Opens a lane's party. If the lane is locked, shows how to unlock it and opens the lane that can do that.</summary>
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

    /// <summary>
    /// Opens the party of the first lane on the stage, or the choice of a lane if there is none. For the stage of expeditions, opens their
    /// lobby.
    /// </summary>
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
            // Tells the player that the lane makes progress by itself, because nothing on its page has to be pressed.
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

/// <summary>A task that counts events, including some from before its beginning. Continues to count after it has been met.</summary>
public abstract class AbstractCountingGuide(GuideAssetInstance owner, int count) : AbstractObjectiveGuide(owner)
{
    protected int progress { get; private set; }

    public override int Max => count;

    public override int Value => progress;

    /// <summary>Progress that already counts when the task begins.</summary>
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

    /// <summary>Adds the value of each message to the progress; null for messages that don't count.</summary>
    protected void Count<TMessage>(Func<TMessage, int?> worthOf) => Listen<TMessage>(message =>
    {
        if (worthOf(message) is not { } worth) return false;
        progress = (int)Math.Min((long)progress + worth, int.MaxValue);
        Note();
        if (progress >= count) Owner.Achieve();
        return true;
    });

    /// <summary>Called when the progress has increased.</summary>
    protected virtual void Note()
    {
        Save(progress);
        InvokePropertyChanged();
    }
}

/// <summary>A task that is met by a state of the game, regardless of how it was reached.</summary>
public abstract class AbstractStateGuide(GuideAssetInstance owner) : AbstractObjectiveGuide(owner)
{
    public override void Activate()
    {
        Check();
        Watch();
    }

    protected abstract void Watch();

    protected abstract bool IsMet();

    /// <summary>Checks the state after each message that fits the condition.</summary>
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
