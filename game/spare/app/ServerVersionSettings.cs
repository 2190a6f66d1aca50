/*
 * Declares a sealed class that has no members of its own.
 */
namespace Stellan.Beta;

public sealed class ServerVersionSettings;
