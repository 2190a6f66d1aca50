using System.Text.Json;
using Services;

namespace Stellan.Beta;

public readonly record struct UICouponPopupRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>What a coupon gives.</summary>
/// <param name="uuid">Its identity.</param>
/// <param name="itemObject">What is in it.</param>
public sealed record BackEndCoupon(string uuid, MailAttachment[] itemObject)
{
    public static BackEndCoupon Parse(JsonElement reply) => new(reply.GetText("uuid"), [.. MailAttachment.ParseAll(reply.ArrayOf("itemObject"))]);
}

/// <summary>Redeems a code. It closes when the code was good.</summary>
public sealed class UICouponPopup : AbstractUIPopupCanvas<UICouponPopup, UICouponPopupRegistry>
{
    /// <summary>The popup has opened: time to empty the field.</summary>
    [Authored] public BindableEvent onLaunchEvent { get; } = new();

    /// <summary>Takes the code. What is typed appears there from the beginning, and again after a refusal.</summary>
    [Authored(Required = true)] public TextField field;

    /// <summary>Text key: nothing was typed.</summary>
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
                // What is wrong with the coupon is said in a sentence; only the server's own failures show their codes.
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
