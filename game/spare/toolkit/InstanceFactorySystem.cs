/*
 * Answers whether two objects mean the same thing, or whether one lies within the context of
 * another. Identity needs both an equal context and an equal id, and the category searches build
 * on that or on plain object equality. The overloads for contextual objects only fetch the
 * contexts and pass them on. The extension classes at the end convert the contents of factories.
 */
namespace Corvane.EngineTools.InstanceFactorySystem;

/// <summary>Compares objects by their context and id, and follows contexts to their parents.</summary>
public static class InstanceFactorySystem
{
    public static bool ContextEquals(IContextual client, IContextual target) => client.Context.Is(target.Context);

    public static bool ContextEquals(IContextual client, IContext? context) => client.Context.Is(context);

    public static bool ContextEquals(IContext? context, IContext? target) => context.Is(target);

    /// <summary>
    /// The id alone isn't enough: instances with the same id in different contexts count as
    /// different.
    /// </summary>
    public static bool Is(IInstance instance, IInstance target) => ContextEquals(instance, target) && instance.Id == target.Id;

    public static bool Is(ICategory category, ICategory targetCategory) => ContextEquals(category, targetCategory) && category.Id == targetCategory.Id;

    public static bool Is<TDefinition>(TDefinition data, TDefinition target) where TDefinition : IInstanceDefinition =>
        ContextEquals(data, target) && data.Id == target.Id;

    /// <summary>Returns whether the context is the target or below it.</summary>
    public static bool IsContextualChildOf(IContext? context, IContext? target)
    {
        // Starts with the context itself, so a context counts as its own child. If C has the
        // parent B and B has the parent A, asking for C below A tests C, B and A and succeeds,
        // while A below C tests only A and fails. A null context gives false, even for a null
        // target. The chain of parents must end in null, or the loop may not end.
        for (; context != null; context = context.Parent)
            if (context.Is(target)) return true;
        return false;
    }

    public static bool IsContextualChildOf(IContextual client, IContextual target) => IsContextualChildOf(client.Context, target.Context);

    public static bool IsContextualChildOf(IContextual client, IContext? context) => IsContextualChildOf(client.Context, context);

    /// <summary>
    /// Asks the child question with swapped arguments, so a context is also its own parent.
    /// </summary>
    public static bool IsContextualParentOf(IContext? context, IContext? target) => IsContextualChildOf(target, context);

    public static bool IsContextualParentOf(IContextual client, IContextual target) => IsContextualChildOf(target.Context, client.Context);

    public static bool IsContextualParentOf(IContextual client, IContext? context) => IsContextualChildOf(context, client.Context);

    /// <summary>
    /// Returns the client's own object, which may be another one than the target. The first match
    /// wins.
    /// </summary>
    public static ICategory? FindCategory(ICategorized client, ICategory targetCategory) => client.GetCategories().FirstOrDefault(c => Is(c, targetCategory));

    public static bool HasCategory(ICategorized client, ICategory targetCategory) => FindCategory(client, targetCategory) != null;

    /// <summary>
    /// Returns the client's categories that are among the targets, without duplicates. Compares the objects themselves instead of their
    /// ids.
    /// </summary>
    public static IEnumerable<ICategory> FindCategories(ICategorized client, IEnumerable<ICategory> targetsCategories) => client.GetCategories().Intersect(targetsCategories);

    /// <summary>
    /// Stops at the first common category. Matching follows FindCategories, so it can differ from
    /// HasCategory, which goes by context and id.
    /// </summary>
    public static bool HasCategories(ICategorized client, IEnumerable<ICategory> targetsCategories) => FindCategories(client, targetsCategories).Any();
}

public static class DefinitionFactoryExtensions
{
    public static List<TResult> ConvertDefinitions<TDefinition, TResult>(this IDefinitionFactory<TDefinition> factory, Func<TDefinition, TResult> converter) =>
        [.. factory.Definitions.Values.Select(converter)];
}

/// <summary>
/// The results are appended, so entries that the list already has are kept.
/// </summary>
public static class InstanceFactoryExtensions
{
    /// <summary>Converts all instances and adds the results to the given list.</summary>
    public static void ConvertInstances<TInstance, TDefinition, TSaveResult, TResult>(
        this IInstanceFactory<TInstance, TDefinition, TSaveResult> factory, Func<TInstance, TResult> converter, List<TResult> conversions) =>
        conversions.AddRange(factory.Instances.Values.Select(converter));
}
