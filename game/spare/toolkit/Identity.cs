/*
 * Lets objects list their categories, which carry a context and an id.
 */
namespace Corvane.EngineTools;

public interface ICategory : IContextual, IIdentifiable;

public interface ICategorized
{
    IEnumerable<ICategory> GetCategories();
}
