using Corvane.EngineTools.Assets.ValueAssets;
using Corvane.EngineTools.CameraHelper;
using Corvane.EngineTools.Components;
using Corvane.EngineTools.SceneObjectBankSystem;

namespace Corvane.Halcyte.Components
{
    /// <summary>The camera of one lane.</summary>
    public sealed class ThemeCamera : AbstractCameraComponent, IParallaxFollowTarget
    {
        /// <summary>Whether the camera's picture fills the screen.</summary>
        [Authored] public bool isFullscreen;

        /// <summary>Fades and shakes the camera's picture.</summary>
        [Authored(Required = true)] public CameraToyConsole animator;

        /// <param name="reach">Half the height of the visible area, in world units.</param>
        /// <param name="rise">How much higher than usual the camera looks, in world units.</param>
        public void See(float reach, float rise)
        {
            if (Camera.Size != reach) Camera.Size = reach;
            animator.Rise = rise;
        }
    }

    /// <summary>The landscape of a battle, with the places of the fighters in trials.</summary>
    public sealed class ThemeGameObject : AbstractComponent
    {
        public const string TypeName = "Theme";

        /// <summary>Picture of the landscape on screens.</summary>
        [Authored] public Sprite? icon;

        /// <summary>Picture of the landscape where stages are chosen.</summary>
        [Authored] public Sprite? preview;

        /// <summary>Places of a trial's party, in the order of its members.</summary>
        [Authored] public SceneObject[] playerPivots = [];

        /// <summary>Places of a trial's foes, in their order.</summary>
        [Authored] public SceneObject[] creepPivots = [];

        private Transform? _layers;
        private Vector3 _layersScale;

        /// <summary>Decorations in the corners of the picture.</summary>
        private List<SpriteView> _corners = [];

        public string NameKey => $"{TypeName}.{Name}.Name";
        public string DescKey => $"{TypeName}.{Name}.Desc";

        /// <summary>Enlarges the layers from their lower edge, for pictures that show more of the landscape than usual.</summary>
        /// <param name="factor">Factor of the authored size.</param>
        /// <param name="width">
        /// Width of the visible area in world units. If it is wider than the landscape, the corners' decorations are hidden.
        /// </param>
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
            // The decorations keep their size and stay in the corners.
            foreach (var corners in _corners)
            {
                corners.Transform.Scale = new Vector3(1 / factor, 1 / factor, 1);
                corners.Get<ParallaxFollower>()!.Lift = corners.Sprite!.Pivot.Y * _layersScale.Y * (factor - 1);
            }
        }

        /// <summary>Lets the layers follow a camera, and uses the sky to cover that camera's picture between two battles.</summary>
        public void SetCamera(ThemeCamera instance, GameStageLevel level)
        {
            Owner.GetBelow<ParallaxFollowerContainer>()?.Initialize(instance, GameStageFactory.Instance.Definitions[level.StageId].mode.CameraPositionOffset);
            if (instance.animator.fadeCanvas is LandCover cover) cover.Sky = Owner.AllBelow<SpriteView>(false).Find(v => v.Sprite == preview);
        }
    }

    /// <summary>
    /// Weather within the landscape, such as rain, snow or leaves. It stops while particles of skills are switched off to save power.
    /// </summary>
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

    /// <summary>Weather over the whole screen.</summary>
    public sealed class WeatherCanvasObject : AbstractComponent;

    /// <summary>Base of simple objects on the battlefield.</summary>
    public abstract class AbstractGeneralGameObject : AbstractSceneObject<AbstractGeneralGameObject>
    {
        protected sealed override ISceneObjectPool<AbstractGeneralGameObject> GetSceneObjectPool() => GeneralGameObjectBank.Instance;
    }

    public sealed class GeneralGameObjectBank : AbstractSceneObjectBank<AbstractGeneralGameObject>
    {
        static GeneralGameObjectBank() => World.Resetting += static () => Instance = null!;

        /// <summary>The instance that was created last.</summary>
        public static GeneralGameObjectBank Instance { get; private set; } = null!;

        protected override void OnCreate()
        {
            base.OnCreate();
            Instance = this;
        }
    }

    /// <summary>Marks a place of the party on the ground.</summary>
    public sealed class Shadow : AbstractGeneralGameObject
    {
        /// <summary>Shown while the place is empty.</summary>
        [Authored(Required = true)] public SceneObject emptyMark;

        /// <summary>Shown while a fighter stands on the place.</summary>
        [Authored(Required = true)] public SceneObject occupiedMark;

        public bool IsEmpty
        {
            get => emptyMark.ActiveSelf;
            set => (emptyMark.ActiveSelf, occupiedMark.ActiveSelf) = (value, !value);
        }
    }

    /// <summary>An equipped item as a figure.</summary>
    public sealed class ItemEquipGameObject : AbstractSceneObject<ItemEquipGameObject>
    {
        protected override ISceneObjectPool<ItemEquipGameObject> GetSceneObjectPool() => ItemEquipGameObjectBank.Instance;
    }

    public sealed class ItemEquipGameObjectBank : AbstractSceneObjectBank<ItemEquipGameObjectBank, ItemEquipGameObject>;

    /// <summary>An item as a figure.</summary>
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
        /// <summary>Template of the camera that shows the landscape.</summary>
        [Authored] public Components.ThemeCamera? cameraPrefab;

        /// <summary>Whether the landscape fills the screen.</summary>
        [Authored] public bool isFullscreen;

        public override string Value => Id;
    }
}
