using Engine.Figures;

namespace Stellan.Beta;

/// <summary>
/// Lets some of the player's heroes walk about. They change each time the kingdom is opened. A hero who waits elsewhere isn't among them.
/// </summary>
public sealed class UIKingdomStrollers : Component
{
    /// <summary>Template of a walking hero.</summary>
    [Authored(Required = true)] public UIKingdomStroller stroller;

    /// <summary>Places where they walk, in design units from the middle of the lower edge.</summary>
    [Authored] public Vector2[] places = [];

    private readonly List<UIKingdomStroller> _strollers = [];

    protected override void OnEnable()
    {
        while (_strollers.Count < places.Length) _strollers.Add(stroller.Copy(Owner));
        var heroes = CollectionExtensions.Shuffle(CharacterFactory.Instance.Instances.Values
            .Where(static c => c.Definition.isPlayer && !(UIVillageCall.IsAtForge && c.Definition == SettingHub.I.Character.defaultCharacter)).ToArray());
        for (int i = 0; i < places.Length; i++)
        {
            _strollers[i].Owner.ActiveSelf = i < heroes.Length;
            if (i < heroes.Length) _strollers[i].Begin(heroes[i].Definition, places[i]);
        }
    }
}

/// <summary>A hero who walks to and fro, and stands still in between.</summary>
public sealed class UIKingdomStroller : Component
{
    private const float Reach = 50, PixelsPerSecond = 24;

    /// <summary>Shows the hero, who looks to the right.</summary>
    [Authored(Required = true)] public FigureImage picture;

    private Vector2 _home;
    private float _x, _target, _restSeconds;

    public void Begin(CharacterDefinition hero, Vector2 place)
    {
        picture.Sprite = hero.portrait;
        _home = place;
        _x = _target = Chance.Float(-Reach, Reach);
        _restSeconds = Chance.Float(0, 3);
        var shape = (RectShape)Transform;
        (shape.AnchorMin, shape.AnchorMax, shape.Pivot) = (new(0.5f, 0), new(0.5f, 0), new(0.5f, 0));
        Stand();
    }

    protected override void OnFrame()
    {
        if (_restSeconds > 0)
        {
            _restSeconds -= Clock.Delta;
            if (_restSeconds > 0) return;
            _target = Chance.Float(-Reach, Reach);
            picture.Owner.Transform.Rotation = _target < _x ? Transform.HalfTurn : Quaternion.Identity;
            picture.Clip = "Walk";
        }
        float step = PixelsPerSecond * Clock.Delta;
        if (Math.Abs(_target - _x) > step)
        {
            _x += _target > _x ? step : -step;
            Place();
            return;
        }
        _x = _target;
        _restSeconds = Chance.Float(2, 6);
        Stand();
    }

    private void Stand()
    {
        picture.Clip = FigureSheet.Rest;
        Place();
    }

    private void Place() => ((RectShape)Transform).Offset = _home + new Vector2(_x, 0);
}
