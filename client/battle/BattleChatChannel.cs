/*
 * Numbers the two chat channels in 16 bits, BCC_TEAM as 0 and BCC_ALL as 1.
 */
namespace Vorrelund;

public enum BattleChatChannel : ushort { BCC_TEAM, BCC_ALL }
