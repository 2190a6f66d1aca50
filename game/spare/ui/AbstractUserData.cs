namespace Stellan.Beta;

/// <summary>A component that holds data of the player.</summary>
public abstract class AbstractUserData : Component;
