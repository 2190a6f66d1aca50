namespace Stellan.UI;

// Each step of a screen's life is announced before and after its hooks run, by the canvas itself.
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

/// <summary>Closes every open canvas of one type that lets itself be closed so.</summary>
public readonly record struct UICanvasDisposeRequest(CanvasType type);

/// <summary>The screen's size changed: every canvas fits itself anew.</summary>
public readonly record struct UIResolutionUpdate;
