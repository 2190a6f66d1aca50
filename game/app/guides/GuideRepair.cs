namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // Finds the goal with which the player continues, and repairs what has to be unlocked by then.
    public sealed partial class GuideModule
    {
        /// <summary>
        /// Unlocks everything that the goals before a position unlock, and gives the first hero the grade that they bring.
        /// </summary>
        /// <param name="max">Position in the chain. The goal at this position isn't included.</param>
        public void CheckIrregularity(int max)
        {
            int grade = 0;
            foreach (var guide in Settings.SortedValues.SkipWhile(static g => g.index < 0).TakeWhile(g => g.index < max))
            {
                guide.spec.UnlockAll(this);
                grade = Math.Max(grade, guide.spec.data is IVillageReward { HeroGrade: var earned } ? earned : 0);
            }
            var hero = CharacterFactory.Instance.Instances.GetValueOrDefault(SettingHub.I.Character.defaultCharacter.Id);
            if (hero != null && hero.Grade < grade) hero.SetGrade(grade);
        }

        /// <summary>Developer action: moves the player to a goal and unlocks everything before it.</summary>
        public void GoTo(GuideAsset goal)
        {
            Current?.Deactivate();
            (Data!.CurrentAssetID, Data.Index) = (goal.ID, goal.index);
            CheckIrregularity(goal.index);
            Begin(goal, goal.index);
            onPropertyChanged?.Invoke();
        }

        /// <summary>Returns the saved goal after repairing its state; null for a new player.</summary>
        private GuideAsset? FindSaved()
        {
            var chain = Settings.SortedValues;
            string id = Data!.CurrentAssetID;
            var saved = chain.Find(g => g.ID == id);
            // A damaged id counts as a removed goal, because the index still tells how far the player has come.
            if (saved == null && (id.Length > 0 || Data.Index > 0)) saved = FindSuccessor(chain, id);
            // An account with several heroes and no saved goal is older than the goals. A coupon can give a new player a second hero before
            // the first reward is taken, but a goal has been saved by then.
            else if (saved == null && !ActiveBackendData.HasItem(GuideModuleData.Id) && CharacterFactory.Instance.Instances.Count > 1) saved = FindByProgress(chain);
            if (saved != null) CheckIrregularity(saved.index);
            return saved;
        }

        /// <summary>
        /// Returns the goal that replaces a removed one. Progress towards the removed goal is deleted, but a waiting reward can still be
        /// taken.
        /// </summary>
        private GuideAsset FindSuccessor(List<GuideAsset> chain, string id)
        {
            var guide = chain.Find(g => g.formerly.Contains(id)) ?? chain[Math.Clamp(Data!.Index, 0, chain.Count - 1)];
            (Data!.CurrentAssetID, Data.Index) = (guide.ID, guide.index);
            ActiveBackendData.SetItemString(GuideModuleData.Id, nameof(GuideAssetInstance.Detail), "");
            return guide;
        }

        /// <summary>
        /// Returns the goal for an account that is older than the goals: the one after the last land that the player has completed. Unlocks
        /// all features, because none that the player has used may be locked again.
        /// </summary>
        private GuideAsset FindByProgress(List<GuideAsset> chain)
        {
            Owner.UI.UnlockAll();
            int next = chain.FindLastIndex(static g => g.spec.data is ILandLevelGoal { Land: var land, Level: var level } && land.GetLevel(level).IsLevelCleared()) + 1;
            var guide = chain[Math.Min(next, chain.Count - 1)];
            (Data!.CurrentAssetID, Data.Index) = (guide.ID, guide.index);
            return guide;
        }
    }
}
