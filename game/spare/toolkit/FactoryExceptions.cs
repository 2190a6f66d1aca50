/*
 * Separate exception types without members of their own, so that a catch clause can tell the
 * failures of a factory apart by type alone. They derive directly from Exception and share no
 * closer base, so handling several of them together takes a filter or several clauses.
 */
namespace Corvane.EngineTools.InstanceFactorySystem.Exceptions;

// Thrown if a method of a factory is called in the wrong phase.
public sealed class FactoryDefinitionsAlreadyLoadedException : Exception;
public sealed class FactoryDefinitionsNotLoadedException : Exception;
public sealed class FactoryDefinitionRelationsAlreadyBuiltException : Exception;
public sealed class FactoryDefinitionsNotPostProcessedException : Exception;
public sealed class FactorySavedInstancesAlreadyReloadedException : Exception;
public sealed class FactorySavedInstancesNotReloadedException : Exception;
public sealed class FactoryPrePolyFillDependenciesNotBuiltException : Exception;
public sealed class BeforePolyfillInitializationOfRelativePropertiesAlreadyDoneException : Exception;
public sealed class FactoryInstanceAddFailedException : Exception;
public sealed class FactoryInstanceNotDisposableException : Exception;
