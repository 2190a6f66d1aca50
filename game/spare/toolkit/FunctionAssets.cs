/*
 * Base classes for assets that act as functions: a subclass supplies the body of Invoke, and
 * callers hold the asset by its parameter and result types. The variants differ in the number of
 * type arguments, and the last one is the result. A single argument therefore means that Invoke
 * takes nothing, and three mean two parameters and a result.
 */
namespace Corvane.EngineTools.Assets.FunctionAssets;

public abstract class AbstractFunctionAsset<TResult> : AbstractFunctionAsset
{
    public abstract TResult Invoke();
}

public abstract class AbstractFunctionAsset<TParam1, TParam2, TResult> : AbstractFunctionAsset
{
    public abstract TResult Invoke(TParam1 param1, TParam2 param2);
}

public abstract class AbstractFunctionAsset<TParam1, TParam2, TParam3, TResult> : AbstractFunctionAsset
{
    public abstract TResult Invoke(TParam1 param1, TParam2 param2, TParam3 param3);
}

public abstract class AbstractFunctionAsset<TParam1, TParam2, TParam3, TParam4, TResult> : AbstractFunctionAsset
{
    public abstract TResult Invoke(TParam1 param1, TParam2 param2, TParam3 param3, TParam4 param4);
}

public abstract class AbstractFunctionAsset<TParam1, TParam2, TParam3, TParam4, TParam5, TResult> : AbstractFunctionAsset
{
    public abstract TResult Invoke(TParam1 param1, TParam2 param2, TParam3 param3, TParam4 param4, TParam5 param5);
}

public abstract class AbstractFunctionAsset<TParam1, TParam2, TParam3, TParam4, TParam5, TParam6, TResult> : AbstractFunctionAsset
{
    public abstract TResult Invoke(TParam1 param1, TParam2 param2, TParam3 param3, TParam4 param4, TParam5 param5, TParam6 param6);
}
