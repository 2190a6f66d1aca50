using Corvane.EngineTools.Assets.ValueAssets;
using Corvane.EngineTools.CameraHelper;
using Corvane.EngineTools.Components;
using Corvane.EngineTools.SceneObjectBankSystem;

namespace Corvane.Halcyte.Components
{
    /// <summary>A lane's own camera.</summary>
    public sealed class ThemeCamera : AbstractCameraComponent, IParallaxFollowTarget
    {
        /// <summary>Fills the screen.</summary>
        [Authored] public bool isFullscreen;

        /// <summary>Fades and shakes its picture.</summary>
        [Authored(Required = true)] public CameraToyConsole animator;

        /// <param name="reach">Half the height of what it sees.</param>
        /// <param name="rise">How much higher it looks than usual.</param>
        public void See(float reach, float rise)
        {
            if (Camera.Size != reach) Camera.Size = reach;
            animator.Rise = rise;
        }
    }

    /// <summary>A battle's landscape, with the places where fighters of trials stand.</summary>
    public sealed class ThemeGameObject : AbstractComponent
    {
        public const string TypeName = "Theme";

        /// <summary>Stands for it on screens.</summary>
        [Authored] public Sprite? icon;

        /// <summary>Stands for the landscape where stages are chosen.</summary>
        [Authored] public Sprite? preview;

        /// <summary>Where the party of a trial stands, in the order of its places.</summary>
        [Authored] public SceneObject[] playerPivots = [];

        /// <summary>Where the foes of a trial stand, in their order.</summary>
        [Authored] public SceneObject[] creepPivots = [];

        private Transform? _layers;
        private Vector3 _layersScale;

        /// <summary>What hangs into the picture's corners.</summary>
        private List<SpriteView> _corners = [];

        public string NameKey => $"{TypeName}.{Name}.Name";
        public string DescKey => $"{TypeName}.{Name}.Desc";

        /// <summary>Its layers are so much larger than authored, from their lower edge: for pictures that show more.</summary>
        /// <param name="factor">1 for the authored size.</param>
        /// <param name="width">Of what the picture shows: a wider one than the land has nothing in its corners.</param>
        public void Grow(float factor, float width)
        {
            if (_layers == null)
            {
                _layers = Owner.GetBelow<ParallaxFollowerContainer>()?.Pivot ?? Transform;
                _layersScale = _layers.Scale;
                _corners = _layers.Owner.AllBelow<SpriteView>().FindAll(static v => v is { Repeats: false, Sprite: not null } && v.Get<ParallaxFollower>() != null);
            }
            foreach (var corners in _corners) corners.Enabled = width <= corners.Sprite!.Size.X * _layersScale.X;
            var scale = _layersScale with { X = _layersScale.X * factor, Y = _layersScale.Y * factor };
            if (_layers.Scale == scale) return;
            _layers.Scale = scale;
            // They stay there, as large as they are.
            foreach (var corners in _corners)
            {
                corners.Transform.Scale = new Vector3(1 / factor, 1 / factor, 1);
                corners.Get<ParallaxFollower>()!.Lift = corners.Sprite!.Pivot.Y * _layersScale.Y * (factor - 1);
            }
        }

        /// <summary>Its layers follow the camera from now on, and its sky covers the camera's picture between two battles.</summary>
        public void SetCamera(ThemeCamera instance, GameStageLevel level)
        {
            Owner.GetBelow<ParallaxFollowerContainer>()?.Initialize(instance, GameStageFactory.Instance.Definitions[level.StageId].mode.CameraPositionOffset);
            if (instance.animator.fadeCanvas is LandCover cover) cover.Sky = Owner.AllBelow<SpriteView>(false).Find(v => v.Sprite == preview);
        }
    }

    /// <summary>Rain, snow, leaves: in the landscape. Where skills have no particles, to save power, it clears up.</summary>
    public sealed class WeatherGameObject : AbstractComponent
    {
        private List<ParticleSystem>? _systems;

        protected override void OnFrame()
        {
            if (!App.HasSingleton) return;
            bool isSeen = App.Instance.SkillImpactDirection.HasParticle;
            foreach (var system in _systems ??= Owner.AllBelow<ParticleSystem>()) system.IsEmitting = isSeen;
        }
    }

    /// <summary>Rain, snow, leaves: over the screen.</summary>
    public sealed class WeatherCanvasObject : AbstractComponent;

    /// <summary>Simple objects of the field.</summary>
    public abstract class AbstractGeneralGameObject : AbstractSceneObject<AbstractGeneralGameObject>
    {
        protected sealed override ISceneObjectPool<AbstractGeneralGameObject> GetSceneObjectPool() => GeneralGameObjectBank.Instance;
    }

    public sealed class GeneralGameObjectBank : AbstractSceneObjectBank<AbstractGeneralGameObject>
    {
        static GeneralGameObjectBank() => World.Resetting += static () => Instance = null!;

        /// <summary>The one made last.</summary>
        public static GeneralGameObjectBank Instance { get; private set; } = null!;

        protected override void OnCreate()
        {
            base.OnCreate();
            Instance = this;
        }
    }

    /// <summary>Marks a place of a party.</summary>
    public sealed class Shadow : AbstractGeneralGameObject
    {
        /// <summary>Shown while nobody stands there.</summary>
        [Authored(Required = true)] public SceneObject emptyMark;

        /// <summary>Shown while someone does.</summary>
        [Authored(Required = true)] public SceneObject occupiedMark;

        public bool IsEmpty
        {
            get => emptyMark.ActiveSelf;
            set => (emptyMark.ActiveSelf, occupiedMark.ActiveSelf) = (value, !value);
        }
    }

    /// <summary>A figure of an equipped item.</summary>
    public sealed class ItemEquipGameObject : AbstractSceneObject<ItemEquipGameObject>
    {
        protected override ISceneObjectPool<ItemEquipGameObject> GetSceneObjectPool() => ItemEquipGameObjectBank.Instance;
    }

    public sealed class ItemEquipGameObjectBank : AbstractSceneObjectBank<ItemEquipGameObjectBank, ItemEquipGameObject>;

    /// <summary>A figure of an item.</summary>
    public sealed class ItemViewGameObject : AbstractSceneObject<ItemViewGameObject>
    {
        protected override ISceneObjectPool<ItemViewGameObject> GetSceneObjectPool() => ItemViewGameObjectBank.Instance;
    }

    public sealed class ItemViewGameObjectBank : AbstractSceneObjectBank<ItemViewGameObjectBank, ItemViewGameObject>;
}

namespace Corvane.Halcyte.Assets
{
    /// <summary>A kind of landscape; its value is its own name.</summary>
    public sealed class ThemeContext : AbstractStringAsset
    {
        /// <summary>Looks at it.</summary>
        [Authored] public Components.ThemeCamera? cameraPrefab;

        /// <summary>Fills the screen.</summary>
        [Authored] public bool isFullscreen;

        public override string Value => Id;
    }
}
