namespace Wendmoor.Fablewick;

/// <summary>Sets the name that the console shows for an option; by default it is the member's name.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
public class OptionNameAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>Adds buttons that change a number by this step.</summary>
[AttributeUsage(AttributeTargets.Property)]
public class OptionStepAttribute(int step) : Attribute
{
    public int Step => step;
}

/// <summary>Limits the values of a number. Values outside the range are rejected.</summary>
[AttributeUsage(AttributeTargets.Property)]
public class OptionRangeAttribute(int least, int most) : Attribute
{
    public bool Contains(int value) => value >= least && value <= most;
}

/// <summary>Sets the position of an option in its category. Options with lower numbers come first; the default is 0.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
public class OptionOrderAttribute(int order) : Attribute
{
    public int Order => order;
}
