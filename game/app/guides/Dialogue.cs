namespace Stellan.Beta;

/// <summary>One line of a talk, or a reward in its midst.</summary>
public sealed class Dialogue
{
    public enum DialogueType
    {
        Text = 0,
        Grant = 2,
        Summon = 3,
        Craft = 4,
    }

    /// <summary>A line, or which kind of reward.</summary>
    [Authored] public DialogueType dialogueType;

    /// <summary>The line: its text key.</summary>
    [Authored] public TextData textData;

    /// <summary>The currency that comes.</summary>
    [Authored] public GrantData? grantData;

    /// <summary>The hero who joins, unless he has already.</summary>
    [Authored] public SummonData? summonData;

    /// <summary>The weapon or armour that comes, unless the player has it.</summary>
    [Authored] public CraftData? craftData;

    /// <summary>What it gives; null for a line, and for what the player has already.</summary>
    internal AbstractWrapper? FindReward() => dialogueType switch
    {
        DialogueType.Grant => new CurrencyWrapper(grantData!.currency, grantData.amount),
        DialogueType.Summon when !CharacterFactory.Instance.Instances.ContainsKey(summonData!.character.Id) => new CharacterSummonWrapper(summonData.character, summonData.grade),
        DialogueType.Craft when !ItemFactory.Instance.Instances.ContainsKey(craftData!.item.Id) => new ItemCraftWrapper(craftData.item, craftData.grade),
        _ => null,
    };

    /// <summary>What a line says. It may begin with one tag: who speaks, or what is seen.</summary>
    /// <param name="textKey">The text's key.</param>
    public readonly record struct TextData(string textKey)
    {
        private const string ActorTag = "<actor=", EventTag = "<event=";

        public static TextData Parse(string textKey) => new(textKey);

        /// <summary>The speaker's picture: a name, perhaps with a mood behind a dot. Empty for the narrator.</summary>
        public string GetActor() => Find(ActorTag);

        /// <summary>The picture of a moment, or empty.</summary>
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
        /// <summary>What the player is given while the words are read.</summary>
        [Authored(Required = true)] public CurrencyDefinition currency;

        /// <summary>How much of it the player is given.</summary>
        [Authored(Min = 1)] public int amount;
    }

    public sealed class SummonData
    {
        /// <summary>The hero who joins the player then.</summary>
        [Authored(Required = true)] public CharacterDefinition character;

        /// <summary>The grade that he comes with.</summary>
        [Authored(Min = 0)] public int grade;
    }

    public sealed class CraftData
    {
        /// <summary>The weapon or the armour that the player gets then.</summary>
        [Authored(Required = true)] public ItemDefinition item;

        /// <summary>The grade that it comes with.</summary>
        [Authored(Min = 0)] public int grade;
    }
}
