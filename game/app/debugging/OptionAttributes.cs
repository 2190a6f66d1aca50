namespace Wendmoor.Fablewick;

/// <summary>The name under which the console shows an option; its own one without this.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
public class OptionNameAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>Gives a number buttons that change it by so much.</summary>
[AttributeUsage(AttributeTargets.Property)]
public class OptionStepAttribute(int step) : Attribute
{
    public int Step => step;
}

/// <summary>A number outside is refused.</summary>
[AttributeUsage(AttributeTargets.Property)]
public class OptionRangeAttribute(int least, int most) : Attribute
{
    public bool Contains(int value) => value >= least && value <= most;
}

/// <summary>Lower ones come first in their category; without this it is 0.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
public class OptionOrderAttribute(int order) : Attribute
{
    public int Order => order;
}
