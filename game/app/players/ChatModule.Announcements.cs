using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // Announces great events of the player's game in the channel. An announcement contains a tag, the kind of event and ids, separated by
    // tabs. The game of each reader turns them into a sentence.
    public sealed partial class ChatModule
    {
        private const int LeastTier = 3;

        private readonly Queue<string> _announcements = [];
        private double _lastAnnouncementTime;

        public bool IsAnnouncementCooldown => AnnouncementCooldownNormalized < 1;

        /// <summary>Elapsed part of the pause after an announcement; 1 or more when the next one can be sent.</summary>
        public float AnnouncementCooldownNormalized => (float)((Clock.RealSeconds - _lastAnnouncementTime) / Settings.announceCooldown);

        public void QueueAnnounceMessage(string text) => _announcements.Enqueue(text);

        /// <summary>
        /// Sends the oldest announcement if the pause is over. If that fails, the announcement goes to the end of the queue.
        /// </summary>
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

        /// <summary>
        /// Turns an announcement into a sentence. Returns false if this version of the game doesn't know its subject. Players could send a
        /// forged announcement, so only ids, a number and the sender's name are read from it.
        /// </summary>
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
                    // Each level of the guardians' stage is a different guardian. Older versions of the game don't send the level.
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
