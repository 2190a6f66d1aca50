/*
 * Lets content files hold a coroutine as an asset, with one base class for each parameter count
 * from none to four. Invoke hands back an enumerator, which the caller has to advance step by step
 * for the routine to progress.
 */
namespace Corvane.EngineTools.Assets.RoutineAssets;

/// <summary>
/// Has no Invoke, so code that holds an asset by this type must cast it to the matching variant
/// first.
/// </summary>
public abstract class AbstractRoutineAssetBase : AbstractAsset;

/// <summary>A routine that content files can choose. The caller runs it on one of its components.</summary>
public abstract class AbstractRoutineAsset : AbstractRoutineAssetBase
{
    public abstract IEnumerator<Wait?> Invoke();
}

public abstract class AbstractRoutineAsset<TParam1> : AbstractRoutineAssetBase
{
    public abstract IEnumerator<Wait?> Invoke(TParam1 param1);
}

public abstract class AbstractRoutineAsset<TParam1, TParam2> : AbstractRoutineAssetBase
{
    public abstract IEnumerator<Wait?> Invoke(TParam1 param1, TParam2 param2);
}

public abstract class AbstractRoutineAsset<TParam1, TParam2, TParam3> : AbstractRoutineAssetBase
{
    public abstract IEnumerator<Wait?> Invoke(TParam1 param1, TParam2 param2, TParam3 param3);
}

public abstract class AbstractRoutineAsset<TParam1, TParam2, TParam3, TParam4> : AbstractRoutineAssetBase
{
    public abstract IEnumerator<Wait?> Invoke(TParam1 param1, TParam2 param2, TParam3 param3, TParam4 param4);
}
