using Corvane.EngineTools.Assets.ValueAssets;

namespace Corvane.EngineTools.AnimatorHelper
{
    public interface IAnimatorHash
    {
        int Value { get; }
    }

    /// <summary>Name of an animator's state.</summary>
    public sealed class AnimatorStateNameAsset : AbstractIntegerAsset, IAnimatorHash
    {
        /// <summary>Name of the state in the animator's content file.</summary>
        [Authored] public string stateName = "";

        private int _hash;

        public override int Value => _hash != 0 ? _hash : _hash = stateName.ToAnimatorHash();
    }

    /// <summary>A value for one parameter of an animator.</summary>
    public sealed class AnimatorProperty
    {
        /// <summary>Type of the parameter, which determines which of the values is used.</summary>
        [Authored] public Type type;

        /// <summary>Name of the parameter in the animator's content file.</summary>
        [Authored] public string key = "";

        /// <summary>Value for a parameter of the type Bool.</summary>
        [Authored] public bool boolValue;

        /// <summary>Value for a parameter of the type Int.</summary>
        [Authored] public int intValue;

        /// <summary>Value for a parameter of the type Float.</summary>
        [Authored] public float floatValue;

        /// <summary>Whether a trigger is set rather than reset.</summary>
        [Authored] public bool triggerValue;

        public enum Type
        {
            Bool = 0,
            Int = 1,
            Float = 2,
            Trigger = 3,
        }
    }
}

/// <summary>Hashes of names, each calculated once.</summary>
public static class AnimatorHashExtensions
{
    private static readonly Dictionary<string, int> StringBaseDictionary = new(StringComparer.Ordinal);
    private static readonly Dictionary<Enum, string> ObjectBaseDictionary = [];

    public static int ToAnimatorHash(this string? value)
    {
        if (string.IsNullOrEmpty(value)) return 0;
        if (!StringBaseDictionary.TryGetValue(value, out int hash)) StringBaseDictionary.Add(value, hash = Animator.HashOf(value));
        return hash;
    }

    public static string ToAnimatorString(this Enum value)
    {
        if (!ObjectBaseDictionary.TryGetValue(value, out string? name)) ObjectBaseDictionary.Add(value, name = value.ToString());
        return name;
    }

    public static int ToAnimatorHash(this Enum value) => value.ToAnimatorString().ToAnimatorHash();
}

public static class AnimatorPropertyExtensions
{
    public static void Set(this Animator animator, Corvane.EngineTools.AnimatorHelper.AnimatorProperty property)
    {
        if (property.key == "") return;
        int hash = property.key.ToAnimatorHash();
        switch (property.type)
        {
            case Corvane.EngineTools.AnimatorHelper.AnimatorProperty.Type.Bool: animator.SetBool(hash, property.boolValue); break;
            case Corvane.EngineTools.AnimatorHelper.AnimatorProperty.Type.Int: animator.SetInt(hash, property.intValue); break;
            case Corvane.EngineTools.AnimatorHelper.AnimatorProperty.Type.Float: animator.SetFloat(hash, property.floatValue); break;
            case Corvane.EngineTools.AnimatorHelper.AnimatorProperty.Type.Trigger when property.triggerValue: animator.SetTrigger(hash); break;
            case Corvane.EngineTools.AnimatorHelper.AnimatorProperty.Type.Trigger: animator.ResetTrigger(hash); break;
            default: throw new ArgumentOutOfRangeException(nameof(property), property.type, "no such kind of parameter");
        }
    }
}
