namespace Corvane.Halcyte.Components;

/// <summary>Gives each foe that uses the same model one of several looks.</summary>
public sealed class CharacterSpriteRandomizer : Component, IPingReceiver
{
    /// <summary>Looks from which one is drawn for each foe.</summary>
    [Authored] public Sprite[] availableSprites = [];

    /// <summary>Image that shows the look on a screen.</summary>
    [Authored] public Image? targetImage;

    /// <summary>Figure that shows the look in a battle.</summary>
    [Authored] public FigureView? targetRenderer;

    public void SetRandomSprite() => SetSprite(SimpleCollectionTools.Pick(availableSprites));

    /// <summary>Chooses a look by the last part of its path; a random one if none has that name.</summary>
    public void SetSprite(string spriteName)
    {
        if (Array.Find(availableSprites, s => s.Path == spriteName || s.Path.EndsWith("/" + spriteName, StringComparison.Ordinal)) is { } sprite) SetSprite(sprite);
        else SetRandomSprite();
    }

    public void SetSprite(Sprite? sprite)
    {
        if (targetRenderer != null) targetRenderer.Sprite = sprite;
        if (targetImage != null) targetImage.Sprite = sprite;
    }

    protected override void OnReset()
    {
        targetImage ??= Owner.GetBelow<Image>();
        targetRenderer ??= Owner.GetBelow<FigureView>();
    }

    protected override void OnEnable() => this.Listen<EnemyCharacterSpawnedEvent>(OnSpawned);

    private bool OnSpawned(EnemyCharacterSpawnedEvent e)
    {
        if (e.GameObject.Go != Owner) return false;
        if (e.Data.spriteNames is not { Length: > 0 } names)
        {
            SetRandomSprite();
            return false;
        }
        SetSprite(SimpleCollectionTools.Pick(names)!);
        return true;
    }
}

/// <summary>A character as a figure on a screen.</summary>
public sealed class DummyCharacterGameObject : Component
{
    /// <summary>Image that shows the figure.</summary>
    [Authored] public Image? image;

    /// <summary>Plays the figure's animations; without one the figure stands still.</summary>
    [Authored] public Animator? animator;

    /// <summary>Gives the figure one of several looks.</summary>
    [Authored] public CharacterSpriteRandomizer? spriteRandomizer;

    /// <summary>Height of the figure's middle, in its own units.</summary>
    [Authored] public float centerHeight = 80;

    public Animator? Animator => animator;
    public bool HasSpriteRandomizer => spriteRandomizer != null;
    public CharacterSpriteRandomizer? SpriteRandomizer => spriteRandomizer;
    public System.Numerics.Vector3 ParticlePosition => Transform.WorldPosition + new System.Numerics.Vector3(0, centerHeight * Transform.WorldScale.Y, 0);

    /// <summary>Gives the image the size of its sprite and puts its feet at the object's position.</summary>
    public void RepositionTarget()
    {
        if (image?.Sprite is not { } sprite || image.Transform is not RectShape shape) return;
        shape.Size = sprite.Size;
        shape.Pivot = new System.Numerics.Vector2(sprite.Pivot.X / sprite.Size.X, 1 - sprite.Pivot.Y / sprite.Size.Y);
        shape.Position = default;
    }

    protected override void OnReset()
    {
        image ??= Owner.GetBelow<Image>();
        animator ??= Owner.GetBelow<Animator>();
        spriteRandomizer ??= Owner.GetBelow<CharacterSpriteRandomizer>();
    }
}
