namespace Vorrelund;

/// A roofed or enclosed place: the colliders on its node and below it.
public class ShelterMarker : Component;
