/*
 * Assembles one markup text from a row template, a list of row data and a fixed remainder, and
 * shows the resulting parts side by side in their different states. An object's name decides its
 * state: every ContextHolder gets a State built from its own name, in which the flag of that name
 * is true. To show another state, name the object after the flag and list that flag in State.
 */
namespace Scenes.UI;

/// <summary>Shows the parts of lists and shops in all their states.</summary>
public sealed class ListPartsScene : TestScene
{
    /// <summary>
    /// Filled by string.Format: {0} is the name and thereby the flag, {1} the title, {2} the
    /// progress, used twice, {3} the icon and {4} the amount. A literal brace would have to be
    /// doubled.
    /// </summary>
    private const string Row = """
        <Include part="ProgressRow" name="{0}" title="{1}" closed="IsClosed" done="IsDone" claim="CanClaim" watch="CanWatch"
          max="20" value="{2}" text="{2} / 20" condition="Opens at level 25" icon="{3}" amount="{4}"><ContextHolder/></Include>
        """;

    /// <summary>
    /// Begins by closing the List and Rows objects that the constructor's markup opens, and ends by
    /// closing the outermost one. It must therefore follow the rows directly.
    /// </summary>
    private const string Rest = """
          </Object></Object>
          <Object name="Rewards" anchor="topLeft" size="660 160" offset="20 -902">
            <Panel style="Panel"/><HorizontalGroup padding="20" spacing="12"/>
            <Include part="RewardCell" icon="icons/gold" text="2.5K"/>
            <Include part="RewardCell" tier="Epic" icon="icons/bow"/>
            <Include part="RewardCell" name="IsDone" icon="icons/essence" text="40" taken="IsDone"><ContextHolder/></Include>
            <Include part="EmptyCell"/>
            <Include part="EmptyCell" text="?"/>
          </Object>
          <Include part="CountdownChip" anchor="topLeft" offset="708 -910" text="05:12:40"/>
          <Include part="ForeignLabel" name="Foreign" anchor="topLeft" offset="720 -990" limit="12" colour="Cream" text="Someone with a very long name"/>
          <Object name="Prices" anchor="top" size="1040 118" offset="0 -1132">
            <Panel style="Panel"/><HorizontalGroup padding="20 20" spacing="20"/>
            <Include part="PriceButton" icon="icons/gems" text="120"/>
            <Include part="AdvertButton"/>
            <Include part="PriceButton" name="IsDear" icon="icons/gold" text="4.2K" dear="IsDear"><ContextHolder/></Include>
            <Include part="PriceButton" name="IsSold" icon="icons/gold" text="4.2K" sold="IsSold"><ContextHolder/></Include>
          </Object>
          <Object name="Choices" anchor="topLeft" size="460 102" offset="20 -1320">
            <Panel style="Panel"/><ToggleGroup/><HorizontalGroup padding="20" spacing="8"/>
            <Include part="Choice" name="Pub" text="Pub" isOn="true"/>
            <Include part="Choice" name="Loft" text="Loft"/>
            <Include part="Choice" name="Ore" text="Ore"/>
          </Object>
          <Object name="Places" anchor="topLeft" size="500 100" offset="548 -1330">
            <HorizontalGroup spacing="16"/>
            <Include part="PlaceButton" text="Story"/>
            <Include part="PlaceButton" name="IsClosed" text="Artifacts" conditionKey="System.Locked.Artifact" closed="IsClosed"><ContextHolder/></Include>
          </Object>
          <Object name="Empty" anchor="top" size="1040 376" offset="0 -1500">
            <Panel style="Panel"/>
            <Include part="EmptyList" anchor="center" picture="kingdom/mail" title="No mail today" text="The pigeon comes by again tomorrow."/>
          </Object>
        </Object>
        """;

    public ListPartsScene()
    {
        Root.Add(new LocalizationManager { tsvPaths = ["texts"] });
        // The third row has no flag, so its name attribute is removed before formatting and it
        // shows plain progress of 10 / 20. Others keep theirs: the first becomes name="CanWatch"
        // with the text "20 / 20".
        string rows = string.Concat(new[]
        {
            ("CanWatch", "Open the loot box 3 times", 20, "icons/gems", "+10"), ("CanClaim", "Win 20 battles", 20, "icons/gems", "20"),
            ("", "Win 2 trials", 10, "icons/essence", "30"), ("IsDone", "Say good morning", 20, "icons/gold", "500"), ("IsClosed", "Win 3 duels", 0, "icons/ticket", "2"),
        }.Select(static r => string.Format(CultureInfo.InvariantCulture, Row.Replace("name=\"{0}\"", r.Item1.Length > 0 ? "name=\"{0}\"" : ""), r.Item1, r.Item2, r.Item3, r.Item4, r.Item5)));
        var screen = Content.Read($"""
            <Object anchor="stretch"><Canvas/><CanvasScaler/><Box colour="Teal"/>
              <Object name="Rows" anchor="top" size="1040 772" offset="0 -60"><Panel style="Panel"/>
              <Object name="List" anchor="stretch"><VerticalGroup padding="20" spacing="12"/>{rows}{Rest}
            """, "ListParts").Copy(Root);
        // Done after copying, when the holders exist and carry the names from the markup.
        foreach (var holder in screen.AllBelow<ContextHolder>()) holder.Context = new State(holder.Name);
        // Pub starts chosen, so the tap has to move the choice. Its result isn't looked at here; a
        // tap that misses shows in the check that follows.
        AddStep("Choose", static () => Pointer.Tap(World.Find("Loft")!));
        AddCheck("it is chosen", static () => World.Find("Loft")!.Get<Toggle>()!.IsOn);
    }

    /// <summary>A context in which only the flag of the given name is true.</summary>
    private sealed class State(string flag) : AbstractContext
    {
        /// <summary>
        /// Has to contain each flag that the markup binds to. A name that isn't listed, like that
        /// of the row without a flag, leaves them all false.
        /// </summary>
        private static readonly string[] Flags = ["IsClosed", "IsDone", "CanClaim", "CanWatch", "IsDear", "IsSold"];

        public override string ID => flag;

        /// <summary>
        /// For "IsDone" this gives true under IsDone and false under the other five. The values are
        /// plain booleans, so a state stays as it was built.
        /// </summary>
        protected override Dictionary<string, object?> GetDictionary() => Flags.ToDictionary(static f => f, f => (object?)(f == flag));
    }
}
