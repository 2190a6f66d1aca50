namespace Stellan.Beta;

/// <summary>A line of a dialogue, or a reward that is given during the dialogue.</summary>
public sealed class Dialogue
{
    public enum DialogueType
    {
        Text = 0,
        Grant = 2,
        Summon = 3,
        Craft = 4,
    }

    /// <summary>Whether this is a line, or else the type of the reward.</summary>
    [Authored] public DialogueType dialogueType;

    /// <summary>The line's text.</summary>
    [Authored] public TextData textData;

    /// <summary>The currency that is given.</summary>
    [Authored] public GrantData? grantData;

    /// <summary>The hero who joins, unless the player already has the hero.</summary>
    [Authored] public SummonData? summonData;

    /// <summary>The weapon or armour that is given, unless the player already has it.</summary>
    [Authored] public CraftData? craftData;

    /// <summary>Returns the reward; null for a line, and if the player already has the hero or item.</summary>
    internal AbstractWrapper? FindReward() => dialogueType switch
    {
        DialogueType.Grant => new CurrencyWrapper(grantData!.currency, grantData.amount),
        DialogueType.Summon when !CharacterFactory.Instance.Instances.ContainsKey(summonData!.character.Id) => new CharacterSummonWrapper(summonData.character, summonData.grade),
        DialogueType.Craft when !ItemFactory.Instance.Instances.ContainsKey(craftData!.item.Id) => new ItemCraftWrapper(craftData.item, craftData.grade),
        _ => null,
    };

    /// <summary>The text of a line. It can begin with a tag that names the speaker or a picture of an event.</summary>
    /// <param name="textKey">Key of the text.</param>
    public readonly record struct TextData(string textKey)
    {
        private const string ActorTag = "<actor=", EventTag = "<event=";

        public static TextData Parse(string textKey) => new(textKey);

        /// <summary>Returns the name of the speaker's picture, with an optional mood after a dot. Empty for the narrator.</summary>
        public string GetActor() => Find(ActorTag);

        /// <summary>Returns the name of the event's picture; empty if there is none.</summary>
        public string GetEvent() => Find(EventTag);

        public string GetText()
        {
            string text = Localize();
            int tag = text.IndexOf(ActorTag, StringComparison.Ordinal);
            if (tag < 0) tag = text.IndexOf(EventTag, StringComparison.Ordinal);
            return tag < 0 ? text : text.IndexOf('>', tag) is >= 0 and var end ? text[(end + 1)..] : "";
        }

        public override string ToString() => textKey ?? "";

        private string Localize() => string.IsNullOrEmpty(textKey) ? "" : Localization.Get(textKey);

        private string Find(string tag)
        {
            string text = Localize();
            int start = text.IndexOf(tag, StringComparison.Ordinal);
            if (start < 0) return "";
            int end = text.IndexOf('>', start);
            if (end >= 0) return text[(start + tag.Length)..end];
            Log.Error($"The tag of {textKey} is never closed");
            return "";
        }
    }

    public sealed class GrantData
    {
        /// <summary>The currency that is given during the dialogue.</summary>
        [Authored(Required = true)] public CurrencyDefinition currency;

        /// <summary>Amount of the currency.</summary>
        [Authored(Min = 1)] public int amount;
    }

    public sealed class SummonData
    {
        /// <summary>The hero who joins during the dialogue.</summary>
        [Authored(Required = true)] public CharacterDefinition character;

        /// <summary>Grade of the hero.</summary>
        [Authored(Min = 0)] public int grade;
    }

    public sealed class CraftData
    {
        /// <summary>The weapon or armour that is given during the dialogue.</summary>
        [Authored(Required = true)] public ItemDefinition item;

        /// <summary>Grade of the item.</summary>
        [Authored(Min = 0)] public int grade;
    }
}
