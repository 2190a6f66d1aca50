namespace Stellan.Beta;

/// <summary>Shows where a level is fought, with its foes: the boss in the middle, the others beside it.</summary>
public sealed class StagePicture : HolderContextSetter<GameStageContext>
{
    private const float MostGrowth = 1.12f, MostGrowthAlone = 1.5f;

    /// <summary>Shows the landscape.</summary>
    [Authored(Required = true)] public Image place;

    /// <summary>
    /// Landscapes, named after their stages, or after a single level as "stage.level". The first one is used for all others.
    /// </summary>
    [Authored] public Sprite[] pictures = [];

    /// <summary>Show the bosses. Each foe is drawn as large as possible, with its feet on the lower edge.</summary>
    [Authored] public Image[] bosses = [];

    /// <summary>Show the other foes, in turn.</summary>
    [Authored] public Image[] creeps = [];

    /// <summary>Contains the foes. They grow with the landscape, but only so far that those beside the boss stay visible.</summary>
    [Authored(Required = true)] public RectShape figures;

    private readonly Dictionary<Image, Vector2> _rooms = [];
    private float _height;

    protected override void OnFrame()
    {
        float height = ((RectShape)Transform).Height;
        if (height == _height) return;
        _height = height;
        // The landscape is as wide as the picture. If the picture is higher, the landscape is enlarged and reaches beyond both sides.
        float scale = Math.Max(1, height / ((RectShape)place.Transform).Height);
        float foes = Math.Min(scale, Array.Exists(creeps, static c => c.Owner.ActiveSelf) ? MostGrowth : MostGrowthAlone);
        place.Transform.Scale = new Vector3(scale, scale, 1);
        figures.Scale = new Vector3(foes, foes, 1);
    }

    /// <summary>Shows a figure as large as the room allows, without empty space below its feet.</summary>
    public static void Stand(Image image, Sprite figure, Vector2 room)
    {
        image.Sprite = figure;
        ((RectShape)image.Transform).Size = figure.Size * Math.Min(room.X / figure.Size.X, room.Y / figure.Size.Y);
    }

    protected override bool Set(GameStageContext context)
    {
        var level = context.TargetStageLevel!;
        place.Sprite = Find(level.StageId) ?? Find($"{level.StageId}.{level.StageLevel}") ?? pictures[0];
        var foes = level.Waves.SelectMany(static wave => wave).OfType<EnemyCharacterSpawnData>().ToList();
        Show(bosses, foes.Where(static f => f.isBoss).Select(static f => f.asset.battlerTemplate?.Owner.GetBelow<FigureView>()?.Sprite));
        string[] looks = [.. foes.Where(static f => !f.isBoss).SelectMany(static f => f.spriteNames ?? []).Distinct()];
        Show(creeps, looks.Concat(looks).Select(static name => Sprite.Find($"figures/{name}")));
        _height = 0;
        return true;
    }

    protected override void Clear() { }

    private Sprite? Find(string name) => Array.Find(pictures, p => p.Path.EndsWith("/" + name, StringComparison.Ordinal));

    private void Show(Image[] images, IEnumerable<Sprite?> figures)
    {
        using var next = figures.GetEnumerator();
        foreach (var image in images)
        {
            bool isShown = next.MoveNext() && next.Current != null;
            image.Owner.ActiveSelf = isShown;
            if (!isShown) continue;
            var shape = (RectShape)image.Transform;
            if (!_rooms.TryGetValue(image, out var room)) _rooms.Add(image, room = shape.Size);
            Stand(image, next.Current!, room);
        }
    }
}
