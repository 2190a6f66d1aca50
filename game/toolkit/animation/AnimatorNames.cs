using Corvane.EngineTools.Assets.ValueAssets;

namespace Corvane.EngineTools.AnimatorHelper
{
    public interface IAnimatorHash
    {
        int Value { get; }
    }

    /// <summary>The name of an animator's state.</summary>
    public sealed class AnimatorStateNameAsset : AbstractIntegerAsset, IAnimatorHash
    {
        /// <summary>The state, as the animator's own file calls it.</summary>
        [Authored] public string stateName = "";

        private int _hash;

        public override int Value => _hash != 0 ? _hash : _hash = stateName.ToAnimatorHash();
    }

    /// <summary>One value for one parameter.</summary>
    public sealed class AnimatorProperty
    {
        /// <summary>Which of the values counts.</summary>
        [Authored] public Type type;

        /// <summary>The parameter, as the animator's own file calls it.</summary>
        [Authored] public string key = "";

        /// <summary>What a switch is set to.</summary>
        [Authored] public bool boolValue;

        /// <summary>For whole numbers.</summary>
        [Authored] public int intValue;

        /// <summary>What a decimal is set to.</summary>
        [Authored] public float floatValue;

        /// <summary>Sets the trigger; else takes it back.</summary>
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

/// <summary>Hashes of names, worked out once.</summary>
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
