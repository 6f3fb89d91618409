/*
 * Keeps damage flags as bits: DF_NONE is 0, DF_CRITICAL is 1.
 */
namespace Vorrelund;

[Flags]
public enum DamageFlags : ushort { DF_NONE, DF_CRITICAL }
