using System.Net;

namespace Vorrelund.Server;

/// A player in a battle, with the lines to his game.
internal sealed class BattlePlayer : Fighter
{
    private readonly Character mCharacter;

    public BattlePlayer(uint id, int team, Account account, Player player, Character character, UnitData data)
        : base(id, team, data, character.Skin == 0 ? data.mDefaultSkin : character.Skin)
    {
        (Account, Player, mCharacter) = (account, player, character);
        Skins = [.. Server.Skins.GetWorn(player, character.Kind)];
        Health = GetMaxHealth();
    }

    public static BattlePlayer Make(uint id, int team, Account account)
    {
        var player = account.Player!;
        var character = player.Characters.Find(known => known.Kind == player.SelectedCharacter) ?? player.Characters[0];
        return new BattlePlayer(id, team, account, player, character, UnitDataManager.Instance.GetData(character.Kind)!);
    }

    public Account Account { get; }
    public Player Player { get; }
    protected override List<Skin> Skins { get; }

    // ---------- his game

    /// Null before he comes.
    public Link? Link;

    /// Where his datagrams come from, and what they have to show.
    public EndPoint? Address;
    public uint Token { get; } = (uint)Random.Shared.NextInt64(1, uint.MaxValue);

    public bool IsLoaded;

    /// He has left, or never came.
    public bool IsGone;

    /// The place on the map that he has chosen.
    public int? Start;

    public void Send(Frame frame) => Link?.Send(frame);

    // ---------- his body

    /// How far he may be from where he should be, besides what he can have run.
    private const float Tolerance = 5;

    /// Longer than this nobody guesses where he has gone to.
    private const float LongestGuess = 0.3f;
    private double mHeardAt;
    private Vector3 mVelocity;

    private float Speed => Data.mSpeed * Defines.UNIT_SPEED_FACTOR;

    /// Where his game says that he is. What lies too far off comes from before he was moved elsewhere, or cannot be.
    public void Hear(Request request, double now)
    {
        Vector3 position = new(request.F32(), request.F32(), request.F32()), way = position - Position;
        float yaw = request.F32(), aimDistance = request.F32(), passed = (float)(now - mHeardAt);
        bool possible = way.Length() <= Tolerance + 1.5f * Speed * passed && float.IsFinite(yaw) && float.IsFinite(aimDistance);
        if (!possible || Condition == Condition.Dead) return;
        Travelled += way.Length();
        if (passed > 0) mVelocity = way.Normalized * Math.Min(Speed, way.Length() / passed);
        (Position, Yaw, AimDistance, mHeardAt) = (position, yaw, aimDistance, now);
    }

    public void SetOut(float yaw) => mVelocity = MathHelper.Vector2To3(BattleMap.Direction(yaw), 0) * Speed;
    public void Stop() => mVelocity = Vector3.Zero;

    public void Arrive(double now) => (mHeardAt, mVelocity) = (now, Vector3.Zero);

    /// Where he must be by now: the others would see him start back if they heard of an earlier place.
    public Vector3 Guess(double now) => Position + mVelocity * Math.Min(LongestGuess, (float)(now - mHeardAt));

    private IEnumerable<Badge> Badges => mCharacter.Badges.Select(id => Player.Badges.Find(badge => badge.Id == id) ?? sNoBadge);
    private static readonly Badge sNoBadge = new() { Rank = 0, Level = 0 };

    private float GetMaxHealth()
    {
        float tough = Player.Talents.Contains((uint)TalentKind.TK_1) ? TalentDataManager.Instance.GetData((uint)TalentKind.TK_1)?.mData[0] ?? 0 : 0;
        float badges = Badges.Sum(badge => badge.Stats.Count(stat => stat == (int)BadgeStat.BS_HEALTH)
            * BadgeStatDataManager.Instance.CalcStat(BadgeStat.BS_HEALTH, badge.Level));
        return Data.mMaxHealth * (1 + tough) + badges;
    }

    // ---------- how he is written

    /// How the lists of all battles name him.
    public void WriteIdentity(Frame frame) => frame.U16(Entrance.WorldId).U32(Account.Id);

    /// For MSG_PLAYERS_BATTLE_INFO.
    public void Write(Frame frame)
    {
        frame.U32(Id);
        WriteIdentity(frame);
        frame.Text(Player.Name, Defines.MAX_PLAYER_NAME_WSTR).U16(Player.Level).U16(Player.SoloLadder.Rank).U16(Player.SquadLadder.Rank);
        frame.U32(mCharacter.Kind).U32(mCharacter.Skin).Row(6, Player.Talents, (frame, kind) => frame.U32(kind));
        foreach (var badge in Badges) Server.Badges.WriteStats(frame, badge);
        frame.U32(Player.Wealth).U16(Player.Nameplate).U32(Unit);
    }
}
