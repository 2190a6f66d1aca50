using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

/// <summary>Shows that changes are being saved.</summary>
public sealed class UILoadOverlayFlusher : AbstractLoadOverlaySpinner<BackEndTransactionAutoFlushStartEvent, BackEndTransactionAutoFlushEndEvent>;

/// <summary>Shows that a roguelike run is being saved.</summary>
public sealed class UILoadOverlayUploader : AbstractLoadOverlaySpinner<RoguelikeUploadStartEvent, RoguelikeUploadEndEvent>;
