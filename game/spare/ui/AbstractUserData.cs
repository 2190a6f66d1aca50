namespace Stellan.Beta;

/// <summary>A component that holds something of the player's.</summary>
public abstract class AbstractUserData : Component;
