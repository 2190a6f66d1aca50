using Corvane.EngineTools.LocalizationSystem;
using Engine;
using Stellan.Beta;

namespace Desktop;

/// <summary>Shows a message instead of the game, which can't run. The message's button ends the program.</summary>
internal sealed class MessageShow : WorldShow
{
    /// <param name="key">The texts' key, without ".Title" and ".Body".</param>
    /// <param name="data">Values to insert into the body.</param>
    public MessageShow(string key, params object[] data)
    {
        Content.Get<SceneObject>("MessageScene").Copy();
        SettingHub.Essential.OpenAlertPopup(Localization.Get(key + ".Title"), Localization.Get(key + ".Body", data), Application.Quit, false, false);
    }
}
