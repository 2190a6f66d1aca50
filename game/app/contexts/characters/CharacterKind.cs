namespace Stellan.DataBind;

/// <summary>Entries of a character's definition. They are also used for objects that belong to a character.</summary>
internal static class CharacterKind
{
    public static ContextConstants<CharacterDefinition?> Constants { get; } = new()
    {
        { Named("Tier"), static c => c?.tier },
        { "TierLevel", static c => c?.tier?.level ?? 0 },
        { "IsTierNormal", static c => c?.tier?.level == 0 },
        { "IsTierElite", static c => c?.tier?.level == 1 },
        { "IsTierMythic", static c => c?.tier?.level == 2 },
        { "IsTierLegendary", static c => c?.tier?.level > 2 },
        { Named("Race"), static c => c?.race },
        { Named("Element"), static c => c?.element },
        { Named("Job"), static c => c?.job },
    };

    /// <summary>Entries such as "RaceId", "RaceIcon", "RaceNameKey" and "RaceDescriptionKey" for "Race".</summary>
    public static ContextConstants<AbstractDefinitionAsset?> Named(string name) => new()
    {
        { name + "Id", static d => d?.Id },
        { name + "Icon", static d => d?.Icon },
        { name + "NameKey", static d => d?.NameKey },
        { name + "DescriptionKey", static d => d?.DescKey },
    };
}
