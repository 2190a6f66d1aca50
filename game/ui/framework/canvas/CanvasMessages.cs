namespace Stellan.UI;

// The canvas sends these messages before and after the hooks of each step.
public readonly record struct UICanvasInitializeBegin(AbstractUICanvas canvas);
public readonly record struct UICanvasInitializeFinish(AbstractUICanvas canvas);
public readonly record struct UICanvasActivateBegin(AbstractUICanvas canvas);
public readonly record struct UICanvasActivateFinish(AbstractUICanvas canvas);
public readonly record struct UICanvasLaunchBegin(AbstractUICanvas canvas);
public readonly record struct UICanvasLaunchFinish(AbstractUICanvas canvas);
public readonly record struct UICanvasEjectBegin(AbstractUICanvas canvas);
public readonly record struct UICanvasEjectFinish(AbstractUICanvas canvas);
public readonly record struct UICanvasDeactivateBegin(AbstractUICanvas canvas);
public readonly record struct UICanvasDeactivateFinish(AbstractUICanvas canvas);
public readonly record struct UICanvasDeinitializeBegin(AbstractUICanvas canvas);
public readonly record struct UICanvasDeinitializeFinish(AbstractUICanvas canvas);

/// <summary>Closes every open canvas of one type whose <see cref="AbstractUICanvas.IsEventDisposable"/> allows it.</summary>
public readonly record struct UICanvasDisposeRequest(CanvasType type);

/// <summary>Sent when the window's size has changed, so that every canvas fits itself to it.</summary>
public readonly record struct UIResolutionUpdate;
