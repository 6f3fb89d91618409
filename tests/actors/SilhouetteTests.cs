/*
 * Builds a person node with meshes below it and checks what Occluded, its helpers and Dissolvable
 * do to them. The components work during a frame, so each test changes something, runs a frame of
 * known length and then reads the mesh. The game is started for each test and disposed of after
 * it.
 */
namespace Vorrelund.Tests;

/// <summary>Components that change how the meshes below them are drawn.</summary>
public sealed class SilhouetteTests : IDisposable
{
    private static readonly Color sGreen = new(0, 200, 0), sRed = new(200, 0, 0), sBlue = new(0, 0, 200);

    private readonly Game mGame = Game.Start();
    private readonly Node mPerson = new("Person", Scene.World);

    public void Dispose() => mGame.Dispose();

    private Mesh AddPart(string material = "Solid") => new Node("Part", mPerson).Add(new Mesh { Material = material });

    [Fact]
    public void OneFrameWinsOverFlashingAndThatOverTheSteadyColour()
    {
        var body = AddPart();
        var occluded = mPerson.Add(new Occluded());
        // Each call runs a quarter of a second, so the order of the calls in an assertion is part
        // of the test.
        Color? Next()
        {
            mGame.Frames(1, 0.25f);
            return body.Silhouette;
        }

        Assert.Null(Next());
        occluded.ConstantOn(sGreen, 0.5f);
        // The colour fades in over half a second. After one frame it is halfway, and 255 / 2 is
        // cut to an alpha of 127.
        Assert.Equal([sGreen with { A = 127 }, sGreen], [Next(), Next()]);
        // Both flashing colours are the same, so the result does not depend on the moment.
        occluded.FlashingOn(sRed, sRed);
        occluded.On(sBlue);
        Assert.Equal([sBlue, sRed], [Next(), Next()]);
        occluded.FlashingOff();
        Assert.Equal(sGreen, Next());
        occluded.Die();
        Assert.Equal((null, null), (Next(), mPerson.Find<Occluded>()));
    }

    [Fact]
    public void ShadowsEffectsAndOthersAreNoPartOfIt()
    {
        // Only the first part takes the person's green: the others are a shadow, a blocked part
        // and one with a colour of its own.
        Mesh[] parts = [AddPart(), AddPart("Shadow"), AddPart(), AddPart()];
        OccludedBlocker.AddTo(parts[2].Node);
        parts[3].Node.Add(new OccludedConstant { color = sRed });
        mPerson.Add(new OccludedConstant { color = sGreen });
        mGame.Frames(1);
        Assert.Equal([sGreen, null, null, sRed], parts.Select(part => part.Silhouette));

        var late = AddPart();
        mGame.Frames(1);
        // A mesh added later stays unknown until the materials are collected again.
        Assert.Null(late.Silhouette);
        mPerson.Get<Occluded>().ReinitMaterials(immediately: true);
        Assert.Equal(sGreen, late.Silhouette);

        mPerson.Active = false;
        mPerson.Active = true;
        mGame.Frames(1);
        Assert.Equal(sGreen, late.Silhouette);
    }

    [Fact]
    public void WhatHasDissolvedComesBackInItsOwnMaterial()
    {
        var part = AddPart("Leaves");
        var thing = mPerson.Add(new Dissolvable());
        thing.DissolveOut();
        // Dissolving takes half a second, so one frame brings it to 0.5 and the next hides the
        // mesh.
        mGame.Frames(1, 0.25f);
        Assert.Equal(("Dissolve", 0.5f, true), (part.Material, part.Numbers.X, part.Enabled));
        mGame.Frames(1, 0.25f);
        Assert.Equal((Dissolvable.State.Hide, false), (thing.GetState(), part.Enabled));
        thing.DissolveIn();
        // Ends the return at once, without a frame, and must give back the material from before.
        thing.FinishDissolve();
        Assert.Equal((Dissolvable.State.Normal, "Leaves", true), (thing.GetState(), part.Material, part.Enabled));
    }
}
