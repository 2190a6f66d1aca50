/*
 * Describes a parameter of an analytics event as a name, a type and a value, and keeps the texts
 * for events, parameters and common values in one place. The constructor that the compiler picks
 * from the argument sets the type, so type and value agree, and neither can change afterwards.
 * Senders such as AbstractAppQuitter combine a constant from EventNames with an array of these
 * objects.
 */
namespace Corvane.Halcyte.AppComponents;

/// <summary>
/// Tells a logger which type to cast ParamValue to.
/// </summary>
public enum EventDataValueType
{
    String = 0,
    Long = 1,
    Double = 2,
}

/// <summary>One parameter of an analytics event, and the names that events use.</summary>
public sealed class EventData
{
    public EventData(string parameterName, string value) => (ParamName, ParamType, ParamValue) = (parameterName, EventDataValueType.String, value);

    /// <summary>
    /// Takes int arguments as well, because C# prefers the conversion from int to long over the one
    /// to double. For example, new EventData(ParamNames.Level, 5) holds the long 5 with the type
    /// Long.
    /// </summary>
    public EventData(string parameterName, long value) => (ParamName, ParamType, ParamValue) = (parameterName, EventDataValueType.Long, value);

    /// <summary>
    /// A float argument ends up here too, widened to double.
    /// </summary>
    public EventData(string parameterName, double value) => (ParamName, ParamType, ParamValue) = (parameterName, EventDataValueType.Double, value);

    public string ParamName { get; }

    public EventDataValueType ParamType { get; }

    /// <summary>
    /// Numbers are boxed, so they have to be unboxed to the exact type: a value of type Long is
    /// read with (long), and a direct cast to int throws InvalidCastException.
    /// </summary>
    public object ParamValue { get; }

    /// <summary>
    /// The texts identify events outside the program, so changing one starts a separate event
    /// instead of renaming the existing one. As constants they are also copied into assemblies that
    /// use them, which then have to be rebuilt.
    /// </summary>
    public static class EventNames
    {
        public const string AppInit = "app_init";
        public const string AppQuit = "app_quit";
        public const string SceneLoaded = "scene_loaded";
        public const string AppState = "app_state";
        public const string ValidateServer = "app_validate_server";
        public const string ValidateAgreement = "app_validate_agreement";
        public const string ValidateConsent = "app_validate_consent";
        public const string AuthenticateServer = "app_authenticate_server";
        public const string ValidateNickname = "app_validate_nickname";
        public const string ValidateGroup = "app_validate_group";
        public const string CurrencyTrack = "currency_track";
        public const string CurrencyEarn = "currency_earn";
        public const string CurrencyConsume = "currency_consume";
        public const string CharacterCreated = "character_created";
        public const string CharacterLevelUp = "character_levelup";
        public const string CharacterGradeUp = "character_gradeup";
        /// <summary>
        /// The text puts the words in another order than the constant's name, as with the element
        /// and skill events below, so search for the text itself when matching received events.
        /// </summary>
        public const string CharacterLevelLimitUp = "character_levelup_limit";
        public const string CharacterElementLevelUp = "character_levelup_element";
        public const string CharacterSkillLevelUp = "character_levelup_skill";
        public const string GameSlotUnlock = "slot_unlock";
        public const string GameStageUnlock = "stage_unlock";
        public const string GameStageVictory = "stage_victory";
        public const string GameStageDefeat = "stage_defeat";
        public const string GameStageConquer = "stage_conquer";
    }

    public static class ParamNames
    {
        public const string SecondsFromLastEvent = "seconds_from_last_event";
        public const string Platform = "platform";
        public const string Step = "step";
        public const string Method = "method";
        public const string Result = "result";
        public const string Message = "message";
        public const string Count = "count";
        public const string Amount = "amount";
        public const string Change = "change";
        public const string Tier = "tier";
        public const string Level = "level";
        public const string LevelLimit = "level_limit";
        public const string Grade = "grade";
        public const string ElementLevel = "level_element";
        public const string SkillIndex = "index_skill";
        public const string SkillLevel = "level_skill";
        public const string SceneIndex = "scene_index";
        public const string AppStateId = "app_state_id";
        public const string GroupId = "group_id";
        public const string GroupIds = "group_ids";
        /// <summary>
        /// Written without an underscore, unlike group_id above; the same goes for the character,
        /// slot and stage ids.
        /// </summary>
        public const string CurrencyId = "currencyid";
        public const string CharacterId = "characterid";
        public const string GameSlotId = "slotid";
        public const string GameStageId = "stageid";
        public const string GameStageLevel = "stage_level";
    }

    public static class ParamValues
    {
        public const string Enter = "enter";
        public const string Exit = "exit";
        public const string Requested = "requested";
        /// <summary>
        /// Lower case, whereas bool.ToString() gives "True", so use these constants rather than a
        /// converted bool to keep the values uniform.
        /// </summary>
        public const string True = "true";
        public const string False = "false";
        public const string GetCollection = "get_collection";
        public const string GetCache = "get_cache";
        public const string SetCache = "set_cache";
        public const string Retry = "retry";
        public const string Initialize = "initialize";
        public const string Authenticate = "authenticate";
        public const string Integration = "integration";
        public const string PlatformLogout = "platform_logout";
        public const string DeleteAccount = "delete_account";
        public const string ResetToken = "reset_token";
        public const string CheckServerStatus = "check_server";
        public const string CheckServerVersion = "check_version";
    }
}
