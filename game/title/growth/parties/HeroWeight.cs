namespace Wendmoor.Fablewick;

/// <summary>What heroes deal and what they bear, both counted like battle scores, and the health that they take from foes in a second.</summary>
public readonly record struct HeroWeight(double Blow, double Bear, double Pace = 0)
{
    /// <summary>Who deals much and bears nothing falls; who bears all beats nobody.</summary>
    public double Worth => Math.Sqrt(Blow * Bear);

    public static HeroWeight operator +(HeroWeight one, HeroWeight other) => new(one.Blow + other.Blow, one.Bear + other.Bear, one.Pace + other.Pace);

    public static HeroWeight operator -(HeroWeight one, HeroWeight other) => new(one.Blow - other.Blow, one.Bear - other.Bear, one.Pace - other.Pace);

    public static HeroWeight operator *(HeroWeight weight, double times) => new(weight.Blow * times, weight.Bear * times, weight.Pace * times);
}
