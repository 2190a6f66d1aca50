using System.Text.Json;
using Services;

namespace Stellan.Beta;

public readonly record struct UICouponPopupRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The contents of a coupon.</summary>
/// <param name="uuid">ID of the coupon.</param>
/// <param name="itemObject">The things that the coupon contains.</param>
public sealed record BackEndCoupon(string uuid, MailAttachment[] itemObject)
{
    public static BackEndCoupon Parse(JsonElement reply) => new(reply.GetText("uuid"), [.. MailAttachment.ParseAll(reply.ArrayOf("itemObject"))]);
}

/// <summary>Redeems the code of a coupon. Closes if the code was valid.</summary>
public sealed class UICouponPopup : AbstractUIPopupCanvas<UICouponPopup, UICouponPopupRegistry>
{
    /// <summary>Raised when the popup has opened, so that the field can be emptied.</summary>
    [Authored] public BindableEvent onLaunchEvent { get; } = new();

    /// <summary>The field for the code. It has the focus from the beginning, and gets it back after a refusal.</summary>
    [Authored(Required = true)] public TextField field;

    /// <summary>Text key that says that the field is empty.</summary>
    [Authored, TextKey] public string emptyMessageKey = "";

    private string _couponCode = "";
    private bool _isSubmitting;

    public void OnCouponNumberInputUpdated(string text) => _couponCode = text;

    public void OnCouponNumberInputEnded(string text) => _couponCode = text;

    public void SubmitCouponNumber()
    {
        if (!IsActive || _isSubmitting) return;
        if (string.IsNullOrWhiteSpace(_couponCode))
        {
            UIMessageOverlay.ShowRefusal(emptyMessageKey);
            field.Submit();
            return;
        }
        _isSubmitting = true;
        PingSystem.Ping(this, new UILoadActivateRequest("", 0));
        GameServices.Backend.Posts.UseCoupon(_couponCode).Send(reply =>
        {
            _isSubmitting = false;
            PingSystem.Ping(this, new UILoadDeactivateRequest(0));
            if (!reply.IsSuccess)
            {
                // If something is wrong with the coupon, a sentence explains it. Only the server's own failures are shown with their codes.
                SettingHub.Essential.ServerError.GetCouponErrorHandler(reply).OpenAlert(reply.StatusCode == "404" ? null : reply, field.Submit);
                return;
            }
            BackEndCoupon.Parse(reply.ReturnValue).itemObject.ReceiveAndGrant();
            IsActive = false;
        });
    }

    protected override void ConstructPopup()
    {
        launchAction += onLaunchEvent.Invoke;
        launchAction += field.Submit;
    }
}
