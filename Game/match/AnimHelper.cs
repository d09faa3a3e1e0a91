namespace DuridaRuvir;

/// <summary>Plays the clips of its node: all in a loop, one at random or one by name.</summary>
public class AnimHelper : Component
{
    public bool autoPlayAll = true;
    public Node? matchTransform;
    public float matchTransWeight;
    private Animation anims = null!;
    private int iCurrClip = -1;

    protected override void Wake() => anims = Node.Need<Animation>();

    public float PlayAnimation(string name, float crossFade, float startTime, bool bSamplePose)
    {
        if (anims[name] is not { } s) return 0;
        anims.CrossFade(name, crossFade);
        // Also the start: a clip that was switched off still stands where it was then.
        s.Time = startTime;
        if (bSamplePose) anims.Sample(name, startTime);
        return s.Length - startTime;
    }

    public float PlayAnimationRandom(float crossFade, float startTime, bool bSamplePose) =>
        PlayAnimation(anims.Clips[Rng.Range(0, anims.Clips.Count)].Name, crossFade, startTime, bSamplePose);

    public void SampleAnimation(string name, float time) => anims.Sample(name, time);

    protected override void WhenEnabled() => PlayNextClip();
    protected override void FirstFrame() => PlayNextClip();

    private void PlayNextClip()
    {
        if (!autoPlayAll || anims.Clips.Count == 0) return;
        iCurrClip = (iCurrClip + 1) % anims.Clips.Count;
        anims.Play(anims.Clips[iCurrClip].Name);
        Run(corNextClip(anims.Clips[iCurrClip].Length));
    }

    private async Routine corNextClip(float length)
    {
        await Wait.Seconds(length);
        PlayNextClip();
    }

    protected override void LateUpdate()
    {
        if (!matchTransform.Exists() || matchTransWeight == 0) return;
        float w = Math.Clamp(matchTransWeight, 0, 1);
        Node.Position = Vector3.Lerp(Node.Position, matchTransform.Position, w);
        Node.Rotation = Quaternion.Lerp(Node.Rotation, matchTransform.Rotation, w);
    }
}

/// <summary>The same on a camera: the short view of a player before a kick.</summary>
public sealed class AnimHelperCamera : AnimHelper
{
    public Camera cam = null!;

    protected override void Wake()
    {
        base.Wake();
        cam = Node.Need<Camera>();
    }
}
