/*
 * Carries an artifact's id and level by value, without a reference to the artifact.
 */
namespace Corvane.Halcyte.EventTypes;

public readonly record struct ArtifactCreatedEvent(string ArtifactId, int ArtifactLevel);

public readonly record struct ArtifactDisposedEvent(string ArtifactId, int ArtifactLevel);
