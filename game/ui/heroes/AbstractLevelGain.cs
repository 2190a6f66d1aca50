namespace Stellan.Beta;

/// <summary>Says by how much a score rises with the next level.</summary>
public abstract class AbstractLevelGain : Component
{
    /// <summary>Gone while there is no next level, nobody whom it would help, or not by a whole point.</summary>
    [Authored(Required = true)] public Label text;

    /// <summary>Text key: so much.</summary>
    [Authored] public string textKey = "Heroes.LevelGain";

    private readonly Ticker _looks = new(0.25);

    protected sealed override void OnEnable() => _looks.Hurry();

    protected sealed override void OnLateFrame()
    {
        if (!_looks.Tick()) return;
        int gain = FindGain() ?? 0;
        text.Owner.ActiveSelf = gain > 0;
        if (gain > 0) text.SetKey(textKey, $"{gain:N0}");
    }

    /// <summary>Null where there is none to speak of.</summary>
    protected abstract int? FindGain();
}
