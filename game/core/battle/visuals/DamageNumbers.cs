using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>
/// The numbers over one fighter. Each stands a step above the last and aside; a fourth takes the place of the first, and
/// none leaves the picture.
/// </summary>
public sealed class DamageNumbers(CharacterGameObject fighter)
{
    private const float StepUp = 42, StepAside = 30;

    /// <summary>Half a number with its rims, as a part of its size.</summary>
    private const float HalfNumber = 0.65f;

    private readonly (FloatingText? Text, int Use)[] _places = new (FloatingText?, int)[3];
    private int _next;

    public void Show(FloatingText template, string number)
    {
        if (!Array.Exists(_places, IsShown)) _next = 0;
        if (IsShown(_places[_next])) _places[_next].Text!.Release();
        var text = FloatingTextBank.Instance.PlayDamageText(template, number, PositionOf(_next, template.label!.Size), Vector2.One);
        _places[_next] = (text, text.Uses);
        _next = (_next + 1) % _places.Length;
    }

    /// <summary>It may serve someone else by now.</summary>
    private static bool IsShown((FloatingText? Text, int Use) place) => place.Text is { Exists: true, Go.ActiveSelf: true } text && text.Uses == place.Use;

    private Vector3 PositionOf(int place, float size)
    {
        var position = fighter.FloatingTextPivot.WorldPosition;
        if (fighter.genericMode?.Slot?.Camera is { } view)
            position.Y = Math.Min(position.Y, view.Pivot.WorldPosition.Y + view.Camera.Size - HalfNumber * size - (_places.Length - 1) * StepUp);
        return position + new Vector3(place % 2 * StepAside, place * StepUp, 0);
    }
}
