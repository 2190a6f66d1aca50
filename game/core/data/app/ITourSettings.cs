namespace Corvane.Halcyte.Interfaces;

public interface ITourSettings
{
    /// <summary>Factor of the parties' speed in tours.</summary>
    float TourMarchSpeedFactor { get; }
}
