/*
 * Gives the program a concrete quitter whose behaviour is all inherited.
 */
namespace Wendmoor.Fablewick;

public sealed class FablewickAppQuitter : AbstractAppQuitter;
