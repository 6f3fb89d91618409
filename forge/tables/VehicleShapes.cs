/*
 * Calculates the boxes and seat points of a vehicle from a few measures, with its middle at x and
 * z 0 and its front towards positive z. Write puts out body, cabin, bonnet point and seat count,
 * then three lists with one point per seat: beside the body, inside, and beside it again.
 */
namespace Vorrelund.Forge;

/// <summary>The shape of a vehicle follows from its size: a body, a cabin on it, and two seats in each row.</summary>
internal static class VehicleShapes
{
    private const double Row = 1.9, DoorStep = 1.2;

    public static string Write(SheetRow shape)
    {
        double width = shape.Number("width"), height = shape.Number("height"), length = shape.Number("length"), cabin = shape.Number("cabin");
        double floor = 0.5, bonnet = height * 0.6, front = length / 2 - shape.Number("bonnet");

        // Whole-number division pairs the seats: 0 and 1 sit 1.2 behind the cabin's front, 2 and 3
        // sit 3.1 behind it.
        var seats = Enumerable.Range(0, (int)shape.Number("seats"))
            .Select(seat => (Side: seat % 2 == 0 ? -1 : 1, Z: front - 1.2 - seat / 2 * Row)).ToArray();
        string[] Points(double side, double y) => [.. seats.Select(seat => Point(seat.Side * side, y, seat.Z))];

        return string.Join('\n', [
            "2",
            Point(0, (floor + bonnet) / 2, 0), Point(0, 0, 0), Point(width, bonnet - floor, length),
            Point(0, (bonnet + height) / 2, front - cabin / 2), Point(0, 0, 0), Point(width * 0.95, height - bonnet, cabin),
            Point(0, bonnet, front + shape.Number("bonnet") / 2),
            $"{seats.Length}",
            .. Points(width / 2 + DoorStep, 0), .. Points(width / 4, bonnet * 0.7), .. Points(width / 2 + DoorStep, 0)]) + "\n";
    }

    private static string Point(double x, double y, double z) => $"{SheetRow.Text(x)} {SheetRow.Text(y)} {SheetRow.Text(z)}";
}
