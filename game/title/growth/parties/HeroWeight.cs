namespace Wendmoor.Fablewick;

/// <summary>
/// The damage that heroes deal and the damage that they can take, both on the scale of battle scores, and the health that they take from
/// foes per second.
/// </summary>
public readonly record struct HeroWeight(double Blow, double Bear, double Pace = 0)
{
    /// <summary>Worth as the geometric mean, because heroes who only deal damage fall, and heroes who only take it don't win.</summary>
    public double Worth => Math.Sqrt(Blow * Bear);

    public static HeroWeight operator +(HeroWeight one, HeroWeight other) => new(one.Blow + other.Blow, one.Bear + other.Bear, one.Pace + other.Pace);

    public static HeroWeight operator -(HeroWeight one, HeroWeight other) => new(one.Blow - other.Blow, one.Bear - other.Bear, one.Pace - other.Pace);

    public static HeroWeight operator *(HeroWeight weight, double times) => new(weight.Blow * times, weight.Bear * times, weight.Pace * times);
}
