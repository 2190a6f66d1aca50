namespace Corvane.Halcyte.EventTypes;

/// <summary>An artifact was created, at that level.</summary>
public readonly record struct ArtifactCreatedEvent(string ArtifactId, int ArtifactLevel);

/// <summary>An artifact was disposed.</summary>
public readonly record struct ArtifactDisposedEvent(string ArtifactId, int ArtifactLevel);
