namespace Stellan.Beta;

/// <summary>All offers of one kind.</summary>
public static class UIPopupListDisplay
{
    public enum Category
    {
        Dynamic = 0,
        GenericStart = 1,
        GenericReturn = 2,
    }
}
