/*
 * Turns the plan's rivers, roads, piers, walls, places, groups and streets into things, decks,
 * fences and grounds. The constructor of MapLayout calls the builders in a fixed order, and they
 * share mTaken, the record of ground in use: Put asks it and may refuse, while Place and Stretch
 * set things down regardless. What is built first keeps its ground, and what comes later fills the
 * gaps. Chance comes from one seeded sequence, so an added or dropped draw changes the draws after
 * it.
 */
using System.Numerics;

namespace Vorrelund.Forge;

// Bridges, walls, houses, yards and roadsides.
internal sealed partial class MapLayout
{
    /// <summary>Builds a bridge wherever a road crosses a river.</summary>
    private void BuildBridges(PlanLine road)
    {
        foreach (var river in All("river"))
            for (float along = 0; along < road.Way.Length; along += 2)
            {
                var (at, ahead) = road.Way.At(along);
                // Samples lie 2 apart, less than this reach of 3.6, so a crossing is not stepped
                // over. The first sample in reach becomes the deck's middle, a little short of the
                // river's, and the extra 7 at both ends makes up for that: a river 20 wide gets a
                // deck 34 long.
                if (river.Way.Distance(at) > 3.6f) continue;
                BuildBridge(new Plot(at, new(road.Width / 2 + 0.5f, river.Width / 2 + 7), Heading.Yaw(ahead)),
                    road.Is("dirt") ? "WoodDeck" : "StoneDeck");
                // The next samples are still in reach of this crossing and would add more bridges.
                // With the loop's own 2, the search goes on 62 further along.
                along += 60;
            }
    }

    private void BuildBridge(Plot deck, string kind)
    {
        Decks.Add(deck);
        Stretch(kind, deck.At, deck.Yaw, deck.Half.X * 2, deck.Half.Y * 2);
        foreach (int side in new[] { -1, 1 })
        {
            var rail = new Plot(deck.ToWorld(new(side * deck.Half.X, 0)), new(0.5f, deck.Half.Y), deck.Yaw, 1.5f);
            AddFence(rail);
            Stretch("Parapet", rail.At, rail.Yaw, 1, deck.Half.Y * 2);
        }
    }

    private void BuildPier(PlanLine pier)
    {
        var along = pier.Points[1] - pier.At;
        var deck = new Plot(pier.Middle, new(pier.Width / 2, along.Length() / 2), Heading.Yaw(along));
        bool isLarge = along.Length() > 30;
        Decks.Add(deck);
        // Unlike a bridge, a pier has no road strip that took its ground beforehand.
        mTaken.Add(deck);
        Stretch("WoodDeck", deck.At, deck.Yaw, deck.Half.X * 2, deck.Half.Y * 2);
        foreach (int side in new[] { -1, 1 })
        {
            // A pier 40 long gets posts at -14, -8, -2, 4, 10 and 16 from its middle.
            for (float post = 6 - deck.Half.Y; post < deck.Half.Y; post += 6)
                Stretch("Post", deck.ToWorld(new(side * (deck.Half.X + 0.2f), post)), 0);
            Stretch(isLarge ? "Trawler" : "Boat", deck.ToWorld(new(side * (deck.Half.X + (isLarge ? 3.6f : 2)), deck.Half.Y * 0.2f)),
                deck.Yaw + 90 + side * 90 + Any(-3, 3));
        }
    }

    private void BuildLandmark(PlanLine place)
    {
        Place(place.Word, place.At, place.Number("yaw", 0));
        // Place has just appended the landmark, so nothing may be added to Things between these
        // two lines.
        Things[^1] = Things[^1] with { Doorway = place.Count("doorway", 0) };
        float radius = mBook[place.Word].Half.Length();
        for (int i = 0; i < 9; i++)
            Put(Pick("Rock", "Bush", "Crate"), place.At + Heading.Ahead(i * 40 + Any(0, 30)) * (radius + Any(1, 5)), Any(0, 360));
    }

    /// <summary>Builds a wall without gaps, whatever is there already. Its pieces are stretched to fit.</summary>
    private void BuildWall(PlanLine wall)
    {
        var piece = mBook[wall.Word].Half;
        foreach (var (from, to) in wall.Points.Zip(wall.Points.Skip(1)))
        {
            // Rounding the count up means pieces are only ever shortened: a wall of 10 with pieces
            // 4 wide takes 3 of them, each scaled to 0.83.
            float length = Vector2.Distance(from, to), yaw = Heading.Yaw(to - from) - 90, count = MathF.Ceiling(length / (piece.X * 2));
            for (int i = 0; i < count; i++) Stretch(wall.Word, Vector2.Lerp(from, to, (i + 0.5f) / count), yaw, length / count / (piece.X * 2));
            // One barrier serves the whole stretch, longer by half the wall's thickness at both
            // ends so that corners close.
            AddFence(new Plot((from + to) / 2, piece with { X = length / 2 + piece.Y }, yaw, 1.6f));
        }
    }

    private void BuildGroup(PlanLine line)
    {
        var group = mBook.Find("group", line);
        float yaw = line.Number("yaw", 0);
        var ground = new Plot(line.At, group.At / 2, yaw);
        PutGroup(group, line.At, yaw);
        (line.Is("square") ? Squares : Yards).Add(ground);
        // This must follow PutGroup, or the group's own parts would find the ground taken.
        if (group.Is("closed")) mTaken.Add(ground);
    }

    /// <summary>Builds houses on both sides that look to the street, in the style of the nearest town. Returns their grounds.</summary>
    private IEnumerable<Plot> BuildStreet(PlanLine street)
    {
        // As an iterator, this builds only while its caller enumerates. The constructor collects
        // all streets into an array first, so no yard takes ground from a house still to come.
        var town = Plan.Where(line => line.Kind is "town" or "hamlet").MinBy(line => (line.At - street.Points[1]).Length())
            ?? throw street.Wrong("no town is near");
        var style = mBook.Find("style", town);
        var paint = new Paint(style.Text("walls"), style.Text("roofs"));
        foreach (int side in new[] { 1, -1 })
            for (float along = 2; along < street.Way.Length - 2;)
            {
                string kind = Pick<string>(style.Words.AsSpan(1));
                var half = mBook[kind].Half;
                var (at, ahead) = street.Way.At(MathF.Min(along + half.X, street.Way.Length));
                var outward = Heading.Right(ahead) * side;
                // The front stands 1.6 from the street's edge: a house 10 deep on a street 8 wide
                // has its middle at 4 + 5 + 1.6 = 10.6.
                var house = new Plot(at + outward * (street.Width / 2 + half.Y + 1.6f), half, Heading.Yaw(-outward));
                if (!Put(kind, house.At, house.Yaw, gap: 0.6f, paint: paint))
                {
                    // The next try draws a new kind, which may be small enough to fit.
                    along += 2.5f;
                    continue;
                }
                yield return house;
                along += half.X * 2 + (OneIn(3) ? Any(3, 5) : 0.8f);
            }
        // Reached only when the houses are enumerated to the end. At night the constructor hangs
        // lanterns along all roads instead.
        if (!street.Is("dirt") && !IsNight) LightRoad(street, "Lamp");
    }

    private void LightRoad(PlanLine road, string lamp)
    {
        for (float along = 12; along < road.Way.Length; along += 27)
        {
            var (at, ahead) = road.Way.At(along);
            var kerb = at + Heading.Right(ahead) * (road.Width / 2 + 1.3f);
            // Place does not ask for free ground, so it is checked here.
            if (mTaken.IsFree(kerb, 0.1f) && !Decks.Exists(deck => deck.Distance(at) < 9)) Place(lamp, kerb, Heading.Yaw(-Heading.Right(ahead)));
        }
    }

    /// <summary>Puts flowers in front of a house, and one of the yards behind it.</summary>
    private void BuildYard(Plot house)
    {
        Yards.Add(house.Grown(3));
        foreach (int side in new[] { -1, 1 })
            if (!OneIn(3)) Put("Planter", house.ToWorld(new(side * Any(3.4f, 5), house.Half.Y - 0.3f)), house.Yaw, gap: -0.3f);
        var yard = mBook.Find("group", "yard" + mRandom.Next(1, 7));
        if (yard != null) PutGroup(yard, house.ToWorld(new(0, -house.Half.Y)), house.Yaw);
    }

    /// <summary>Puts poles with wires along main roads, and trees and parked vehicles along all.</summary>
    private void BuildRoadside(PlanLine road)
    {
        Vector2? last = null;
        for (float along = 12; along < road.Way.Length; along += 31)
        {
            var (at, ahead) = road.Way.At(along);
            var right = Heading.Right(ahead);
            var pole = at + right * (road.Width / 2 + 2.4f);
            if (road.Kind == "road" && road.Is("asphalt") && Put("Pole", pole, Heading.Yaw(ahead), gap: 0))
            {
                // Poles are tried every 31, so on a straight road a wire spans one missing pole
                // (62) but not two (93).
                if (last is { } from && (pole - from).Length() < 70)
                    Stretch("Wire", (pole + from) / 2, Heading.Yaw(pole - from), 1, (pole - from).Length());
                last = pole;
            }
            if (OneIn(3)) Put(Pick("Oak", "Elm"), at - right * (road.Width / 2 + Any(4, 9)), Any(0, 360), Any(0.9f, 1.2f));
            // Only a candidate: KeepFreeVehiclePlaces later drops those that do not fit.
            if (OneIn(5)) Vehicles.Add((at + right * (road.Width / 2 - 2), Heading.Yaw(ahead)));
        }
    }
}
