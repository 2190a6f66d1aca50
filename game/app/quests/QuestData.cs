/*
 * Reads and writes a quest's progress directly in the BackendData of the quest module, as one item
 * under the quest's ID with a key for each value. Nothing is cached here, so the properties work
 * only while BackendData is set, from the module's Activate to its Deinitialize. UpdateData brings
 * the values of older saves to the current id and keys.
 */
namespace Stellan.Alpha;

public abstract partial class AbstractQuest
{
    /// <summary>The saved values of a quest, stored as one item in the quests' storage. They are read and written there directly.</summary>
    public sealed class QuestData(AbstractQuest instance)
    {
        /// <summary>
        /// These strings are part of the saves. If one were changed without an entry in FormerKeys,
        /// the value stored under it would read as its default.
        /// </summary>
        private const string questVersionKey = "ValueVersion", currentValueKey = "CurrentValue", additionalDataKey = "Data",
            isAchievedKey = "IsAchieved", isCompleteKey = "IsComplete", isAdvertisementCompleteKey = "IsAdsComplete", completeCountKey = "CompleteCount";

        private static readonly (string Former, string Key)[] FormerKeys =
        [
            ("cv", currentValueKey),
            ("ad", additionalDataKey),
            ("ia", isAchievedKey),
            ("ic", isCompleteKey),
            ("iaa", isAdvertisementCompleteKey),
            ("cc", completeCountKey),
        ];

        public string Id => instance.ID;

        public int QuestVersion
        {
            get => Data.GetItemInt(Id, questVersionKey, 0);
            set => Data.SetItemInt(Id, questVersionKey, value);
        }

        /// <summary>
        /// A negative stored number reads as 0, whereas the setter stores what it is given.
        /// CompleteCount does the same.
        /// </summary>
        public int CurrentValue
        {
            get => Math.Max(0, Data.GetItemInt(Id, currentValueKey, 0));
            set => Data.SetItemInt(Id, currentValueKey, value);
        }

        public string AdditionalData
        {
            get => Data.GetItemString(Id, additionalDataKey, "");
            set => Data.SetItemString(Id, additionalDataKey, value);
        }

        public bool IsAchieved
        {
            get => Data.GetItemBool(Id, isAchievedKey, false);
            set => Data.SetItemBool(Id, isAchievedKey, value);
        }

        public bool IsComplete
        {
            get => Data.GetItemBool(Id, isCompleteKey, false);
            set => Data.SetItemBool(Id, isCompleteKey, value);
        }

        public bool IsAdvertisementComplete
        {
            get => Data.GetItemBool(Id, isAdvertisementCompleteKey, false);
            set => Data.SetItemBool(Id, isAdvertisementCompleteKey, value);
        }

        public int CompleteCount
        {
            get => Math.Max(0, Data.GetItemInt(Id, completeCountKey, 0));
            set => Data.SetItemInt(Id, completeCountKey, value);
        }

        /// <summary>
        /// Null before the module's Activate and after its Deinitialize; the properties throw or
        /// fail then.
        /// </summary>
        private static UserData Data => StellanManager.I.Quest.BackendData!;

        public void UpdateData() => Update0000();

        /// <summary>Moves the values of older saves to the quest's own id, and copies those with short keys.</summary>
        private void Update0000()
        {
            // The move has to come first, because the copies look for the short keys under Id. For
            // a quest "a", the item "Quest.a" becomes "a", and then its "cv" is copied to
            // "CurrentValue".
            SavedKeys.Move(Data, "Quest." + Id, Id);
            foreach (var (former, key) in FormerKeys) SavedKeys.Copy(Data, Id, former, Data, Id, key);
        }
    }
}
