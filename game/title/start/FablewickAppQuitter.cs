using Corvane.Halcyte.AppComponents;

namespace Wendmoor.Fablewick;

public sealed class FablewickAppQuitter : AbstractAppQuitter;
