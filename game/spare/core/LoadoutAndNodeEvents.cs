/*
 * Reports changed runtime data of a loadout, identified by its id.
 */
namespace Corvane.Halcyte.EventTypes;

public readonly record struct LoadoutRuntimeDataChangedEvent(string LoadoutId);
