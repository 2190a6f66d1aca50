namespace Corvane.EngineTools.InstanceFactorySystem.Exceptions;

// Each names a misuse of the factories' phases.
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
