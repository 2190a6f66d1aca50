using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // The game tells the channel when something great happens to the player. It travels as tag, kind and ids with tabs
    // between; each reader's game makes the sentence.
    public sealed partial class ChatModule
    {
        private const int LeastTier = 3;

        private readonly Queue<string> _announcements = [];
        private double _lastAnnouncementTime;

        public bool IsAnnouncementCooldown => AnnouncementCooldownNormalized < 1;

        /// <summary>1 and more when the next one may go.</summary>
        public float AnnouncementCooldownNormalized => (float)((Clock.RealSeconds - _lastAnnouncementTime) / Settings.announceCooldown);

        public void QueueAnnounceMessage(string text) => _announcements.Enqueue(text);

        /// <summary>Sends the oldest one when its time has come. One that can't be sent goes to the end.</summary>
        public void DequeueAnnounceMessage()
        {
            if (_announcements.Count == 0 || IsAnnouncementCooldown) return;
            _lastAnnouncementTime = Clock.RealSeconds;
            string text = _announcements.Dequeue();
            if (!SendMessage(text)) _announcements.Enqueue(text);
        }

        private static string Announcement(params string[] parts) => string.Join(Separator, [ChatSettings.message_tag_announce, .. parts]);

        private static string Coloured(Colour colour, string text) => $"<color={colour with { A = 1 }}>{text}</color>";

        private static bool IsGreat(string characterId, [NotNullWhen(true)] out Character? character) =>
            CharacterFactory.Instance.Instances.TryGetValue(characterId, out character) && character.Definition.tier?.level >= LeastTier;

        /// <summary>False when this game doesn't know what it is about. Anybody can send one: nothing but ids, a number and the name is taken from it.</summary>
        private static bool TryTranslateAnnouncement(ChatMessage message)
        {
            string[] parts = message.Message.Split(Separator);
            string sender = ForeignText.CleanInside(Nicknames.Show(message.GamerName), ChatSettings.longest_name);
            switch (parts)
            {
                case [_, ChatSettings.message_tag_instantiate, var id, ..] when CharacterFactory.Instance.Definitions.TryGetValue(id, out var hero):
                    message.Message = Localization.Get(Settings.characterInstantiateAnnouncementKey, sender, Coloured(Settings.characterInstantiateNameColor, Localization.Get(hero.NameKey)));
                    break;
                case [_, ChatSettings.message_tag_upgrade, var id, var grade, ..]
                    when CharacterFactory.Instance.Definitions.TryGetValue(id, out var hero) && int.TryParse(grade, CultureInfo.InvariantCulture, out int number):
                    message.Message = Localization.Get(Settings.characterUpgradeAnnouncementKey, sender, Coloured(Settings.characterUpgradeNameColor, Localization.Get(hero.NameKey)),
                        Coloured(Settings.characterUpgradeGradeColor, number.ToString(CultureInfo.InvariantCulture)));
                    break;
                case [_, ChatSettings.message_tag_rc_cleared, var id, .. var rest] when GameStageFactory.Instance.Definitions.TryGetValue(id, out var stage):
                    // Each level of the guardians' stage is another guardian. Older games don't tell the level.
                    int level = rest is [var text, ..] && int.TryParse(text, CultureInfo.InvariantCulture, out int told) ? Math.Clamp(told, 0, stage.LevelLimit) : 0;
                    message.Message = Localization.Get(Settings.rcClearedAnnouncementKey, sender, Coloured(Settings.rcClearedNameColor, Localization.Get(stage.GetLevel(level).ProgressNameKey)));
                    break;
                default: return false;
            }
            message.GamerName = ChatSettings.gamer_name_announce;
            message.MessageType = ChatMessageType.System;
            message.Metadata[ChatSettings.metadata_key_subject] = parts[2];
            return true;
        }

        private bool OnCharacterObtained(CollectibleStackAddRequest e)
        {
            if (IsDevelopment || !IsGreat(e.CollectibleMetaId, out var character)) return false;
            QueueAnnounceMessage(Announcement(ChatSettings.message_tag_instantiate, character.Definition.Id));
            return true;
        }

        private bool OnCharacterUpgraded(CharacterUpgradeEvent e)
        {
            if (IsDevelopment || !IsGreat(e.CharacterId, out var character)) return false;
            QueueAnnounceMessage(Announcement(ChatSettings.message_tag_upgrade, character.Definition.Id, (character.Grade + 1).ToString(CultureInfo.InvariantCulture)));
            return true;
        }

        private bool OnStageCleared(GameStageLevelClearedChangedEvent e)
        {
            if (IsDevelopment || !Array.Exists(Settings.rcs, s => s.Id == e.GameStageId)) return false;
            QueueAnnounceMessage(Announcement(ChatSettings.message_tag_rc_cleared, e.GameStageId, e.GameStageLevelCleared.ToString(CultureInfo.InvariantCulture)));
            return true;
        }
    }
}
