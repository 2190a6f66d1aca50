namespace Stellan.Beta;

/// <summary>Provides a character to all objects below it.</summary>
public sealed class CharacterContextHolder : EntityContextHolder<CharacterContext>
{
    /// <summary>The character that is shown from the start.</summary>
    [Authored] public CharacterDefinition? character;

    public CharacterDefinition? Definition { get; private set; }

    public Character? Character { get; private set; }

    public override void SetContext()
    {
        if (character == null) return;
        if (CharacterFactory.Instance.Instances.TryGetValue(character.Id, out var owned)) SetContext(owned);
        else SetContext(character, 0, 0);
    }

    public void SetContext(Character? value)
    {
        if (value == null) return;
        RemoveContext();
        (Definition, Character) = (value.Definition, value);
        Attach(DataHub.CharacterContexts[value], false);
    }

    public void SetContext(CharacterDefinition? definition, int grade, int level)
    {
        if (definition == null) return;
        RemoveContext();
        Definition = definition;
        var context = new CharacterContext();
        context.Initialize(definition, grade, level);
        Attach(context, true);
    }

    protected override void Deinitialize(CharacterContext context) => context.Deinitialize();

    protected override void Forget() => (Definition, Character) = (null, null);
}
