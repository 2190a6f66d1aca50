namespace Stellan.Beta;

/// <summary>The content of the popup. All texts are localised already, except for the button's.</summary>
public sealed record UINews(Sprite? Picture, string Title, string Message, string ButtonKey, Action Go);

public readonly record struct UINewsRegistry(SceneObject Prefab, UINews News) : IUICanvasRegistry;

/// <summary>Announces one new thing, with a button for the next step.</summary>
public sealed class UINewsPopup : AbstractUIPopupCanvas<UINewsPopup, UINewsRegistry>
{
    /// <summary>Shows what is new.</summary>
    [Authored(Required = true)] public Image picture;

    /// <summary>Say what is new, what that means, and what comes next.</summary>
    [Authored(Required = true)] public Label title, message, button;

    public void Go()
    {
        if (!IsActive) return;
        IsActive = false;
        Registry.News.Go();
    }

    protected override void ConstructPopup() => launchAction += () =>
    {
        var news = Registry.News;
        picture.Sprite = news.Picture;
        (title.Text, message.Text, button.Text) = (news.Title, news.Message, Localization.Get(news.ButtonKey));
    };
}
