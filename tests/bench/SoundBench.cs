namespace Vorrelund.Bench;

/// <summary>64 sounds around the listener, as in a loud moment of a battle.</summary>
public class SoundBench : Benchmark
{
    public override void Run()
    {
        using var game = Game.Start();
        var clip = new SoundClip([.. Enumerable.Range(0, 48000).Select(i => (short)(12000 * Math.Sin(i * 0.06)))]);
        for (int i = 0; i < 64; i++)
            new Node("Sound", Scene.World) { Position = new Vector3(i, 0, 1) }.Add(
                new SoundPlayer { Clip = clip, Loop = true, Positioned = true, Playing = true });
        var mixer = game.Single<Mixer>();
        var frame = new float[Mixer.Rate / 60 * 2];
        Print("the game's share of a frame", Median(() => mixer.Update(1 / 60f)), 0.02);
        Print("the sound device's share of a frame", Median(() => mixer.Mix(frame)), 0.5);
    }
}
