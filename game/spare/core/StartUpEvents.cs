/*
 * Requests validation of the player data and carries no payload.
 */
namespace Corvane.Halcyte.EventTypes;

public readonly record struct PlayerDataValidationRequest;
