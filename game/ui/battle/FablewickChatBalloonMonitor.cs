using Corvane.EngineTools.GameObjectHelper;

namespace Wendmoor.Fablewick.UI;

/// <summary>Lets fighters shout now and then when they cast a skill, but only one fighter per lane at a time.</summary>
public sealed class FablewickChatBalloonMonitor : AbstractCharacterGameObjectMonitor<FablewickChatBalloonMonitor, FablewickChatBalloonMonitorData, string>
{
    private const float SecondsPerLetter = 0.2f;

    /// <summary>Time, in seconds, that the shortest shout stays.</summary>
    [Authored(Min = 0)] public float durationMin = 0.5f;

    /// <summary>Time, in seconds, that the longest shout stays.</summary>
    [Authored(Min = 0)] public float durationMax = 1.5f;

    protected override bool Validate(string request) => request != "";

    protected override FablewickChatBalloonMonitorData CreateData(CharacterGameObject character, string request)
    {
        var bank = ChatBalloonBank.Instance;
        var balloon = bank.Get(bank.defaultTemplate, character.HudPivot.WorldPosition, Quaternion.Identity, Vector3.One);
        balloon.Go.ActiveSelf = true;
        balloon.Go.Name = $"{balloon.PoolName} ({character.Name})";
        balloon.InitializeChatBalloon(request, Math.Clamp(SecondsPerLetter * request.Length, durationMin, durationMax), () =>
        {
            if (HasSingleton) Unregister(character);
        });
        var data = new FablewickChatBalloonMonitorData(character, balloon);
        data.Update();
        return data;
    }

    protected override void OnAwakeRoutine()
    {
        base.OnAwakeRoutine();
        Listen<CharacterSkillCastedEvent>(OnSkillCast);
        Listen<CharacterKillEvent>(OnKill);
        Listen<CharacterDeadEvent>(OnDead);
        Listen<CharacterGameObjectReleasedEvent>(OnReleased);
        Listen<ChatBalloonBankClearEvent>(OnBankClear);
    }

    private bool OnSkillCast(CharacterSkillCastedEvent e)
    {
        // In battles that pay for damage, the balloon's place over the party is needed for the sum.
        if (e.Character.genericMode is { IsForDamage: true } || Chance.Float() > e.Skill.chatBalloonChance) return false;
        // After the last blow, the balloon's place is needed for the words that end the battle.
        if (e.Character.genericMode is { IsFinished: true } or { Numbers.IsSkyTaken: true } || Registry.Keys.Any(c => c.genericMode == e.Character.genericMode)) return false;
        Register(e.Character, Localization.Get(e.Skill.WarCryKey));
        if (!Registry.TryGetValue(e.Character, out var shout)) return true;
        shout.Balloon.SetPicture(e.Skill.Icon);
        e.Character.genericMode?.Numbers.MakeWayFor(shout.Balloon);
        return true;
    }

    private bool OnKill(CharacterKillEvent e) => Forget(e.Damage.Target);

    private bool OnDead(CharacterDeadEvent e) => Forget(e.Damage.Target);

    private bool OnReleased(CharacterGameObjectReleasedEvent e) => Forget(e.GameObject);

    private bool OnBankClear(ChatBalloonBankClearEvent e)
    {
        Clear();
        return true;
    }

    private bool Forget(CharacterGameObject character)
    {
        Unregister(character);
        return true;
    }
}

/// <summary>A fighter's speech balloon in the sky of its lane.</summary>
public readonly struct FablewickChatBalloonMonitorData(CharacterGameObject character, ChatBalloon balloon) : ICharacterGameObjectMonitorData
{
    /// <summary>Ratio of width to height of a lane's picture, used while the picture hasn't been drawn yet.</summary>
    private const float LaneAspectRatio = 3.1f;

    /// <summary>
    /// Distances, in world units, from the picture's upper edge to the balloon's middle, and from its sides to the balloon's ends.
    /// </summary>
    private const float TopMargin = 52, SideMargin = 46;

    /// <summary>
    /// Widths, in design units, of a lane's picture, and of the room for the buttons and for the clock at its right end. Heroes' balloons
    /// leave the buttons free, but always reach a little beyond their hero. Foes' balloons leave only the clock free.
    /// </summary>
    private const float PictureWidth = 1016, ButtonRoom = 450, ClockRoom = 160;

    /// <summary>Distance, in world units, by which a hero's balloon always reaches beyond him.</summary>
    private const float Before = 30;

    public ChatBalloon Balloon => balloon;

    public void Update()
    {
        if (!character.Go.IsActive || !balloon.Go.IsActive || character.genericMode?.Slot.Camera is not { } view) return;
        var (middle, camera) = (view.Pivot.WorldPosition, view.Camera);
        float width = camera.SeenArea(camera.DrawnAspectRatio is > 0 and var drawn ? drawn : LaneAspectRatio, 1).Width;
        // A lower picture shows a wider part of the world, so that buttons and clock cover more world units.
        float worldPerUnit = width / PictureWidth, edge = middle.X + width / 2;
        var speaker = character.HudPivot.WorldPosition;
        float right = character.isPlayerCharacter ? Math.Max(edge - ButtonRoom * worldPerUnit, speaker.X + Before)
            : edge - (character.genericMode.ModeAI is { HasTimeLimit: true } ? ClockRoom * worldPerUnit : SideMargin);
        balloon.PlaceOver(speaker, middle.X - width / 2 + SideMargin, right, middle.Y + camera.Size - TopMargin);
    }

    public void Dispose()
    {
        if (balloon.IsLive) balloon.OnExited();
    }
}
