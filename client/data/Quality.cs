namespace Vorrelund;

/// <summary>The quality of items, skins and chests.</summary>
public enum Quality { QT_COMMON, QT_UNCOMMON, QT_RARE, QT_EPIC, QT_LEGENDARY, QT_ARTIFACT, QT_COUNT }
