using Category = Stellan.Beta.UIPopupListDisplay.Category;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Provides the storage of the offers, and marks the lists that contain new ones.</summary>
    public sealed class PopupModule(ProjectManager owner) : AbstractModule(owner)
    {
        private static readonly Category[] Categories = Enum.GetValues<Category>();

        private readonly bool[] _alerts = new bool[Categories.Length], _isDirty = new bool[Categories.Length];

        /// <summary>Called when a mark has changed.</summary>
        public Action? onPropertyChanged;

        /// <summary>Called in every frame to update the running offers.</summary>
        public Action? updateAction;

        public PopupManagerContext Context { get; } = new();

        /// <summary>The storage of the offers. Available when the player's data has been loaded.</summary>
        public UserData BackendData => field ??= UserDataFactory.Instance.Instances[SettingHub.I.Popup.dataDefinition.Id];

        public bool HasDynamicAlert => _alerts[(int)Category.Dynamic];

        public bool HasGenericStartAlert => _alerts[(int)Category.GenericStart];

        public bool HasGenericReturnAlert => _alerts[(int)Category.GenericReturn];

        public override void Initialize()
        {
            Context.Bind(this);
            Listen<AppPlayingEvent>(OnAppPlaying, StartOrder.Modules);
            Listen<PopupValidated>(OnValidated);
            Listen<PopupInvalidated>(OnInvalidated);
            Owner.updateAction += Update;
        }

        public override void Deinitialize()
        {
            Owner.updateAction -= Update;
            UnsubscribeActions();
            base.Deinitialize();
        }

        public void ToggleAlert(Category category, bool value)
        {
            if (!Enum.IsDefined(category) || _alerts[(int)category] == value) return;
            _alerts[(int)category] = value;
            onPropertyChanged?.Invoke();
        }

        public void UnsubscribeActions() => updateAction = null;

        private void Update()
        {
            foreach (var category in Categories)
                if (_isDirty[(int)category]) RefreshAlert(category);
            updateAction?.Invoke();
        }

        private void RefreshAlert(Category category)
        {
            _isDirty[(int)category] = false;
            // The list is open, so it needs no mark.
            if (UIPopupListDisplay.IsValid && UIPopupListDisplay.I?.CurrentCategory == category) return;
            ToggleAlert(category, DataHub.Popups.Any(p => p.IsActive && UIPopupListDisplay.IsIn(category, p)));
        }

        private bool OnAppPlaying(AppPlayingEvent _)
        {
            Array.Fill(_isDirty, true);
            return true;
        }

        private bool OnValidated(PopupValidated message)
        {
            if (DataHub.Popups[message.assetInstanceID] is { } popup && Array.FindIndex(Categories, c => UIPopupListDisplay.IsIn(c, popup)) is var i && !_alerts[i]) _isDirty[i] = true;
            return true;
        }

        /// <summary>
        /// Updates all marks that are set. The offer's own list can't be determined any more, because a purchase moves the offer to another
        /// list.
        /// </summary>
        private bool OnInvalidated(PopupInvalidated _)
        {
            for (int i = 0; i < _alerts.Length; i++) _isDirty[i] |= _alerts[i];
            return true;
        }
    }
}
