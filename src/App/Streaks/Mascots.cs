/*
 * Builds the mascot of a tier from a body picture, two pairs of eyes and an animator with two
 * layers. One layer idles or plays a reaction, the other breathes and blinks all the while. They
 * can run together because they move different things: reactions move the body and the alpha of
 * the eyes, breathing scales the parent of the body, and blinking scales the eyes. MascotDisplay
 * picks the reactions by the names of their states.
 */
using static TovraSDK.IndividualQuestConfig;

namespace Pelmora.Streaks;

/// <summary>The mascot of the streak: a flame that grows with the tiers, and is happy about all that comes in.</summary>
static class Mascots
{
    const float Width = 404, Height = 440, BreathSeconds = 0.9f, RestSeconds = 2.2f;

    static readonly string[] faces = ["art/streak/eyes.png", "art/streak/eyes-happy.png", "art/streak/eyes-sleepy.png"];

    public static Template<MascotDisplay> Of(int tier) => new(() =>
    {
        // Only tier 0 has sleepy eyes at rest. The happy pair lies in the same place and stays
        // invisible until a reaction swaps the two.
        SceneObject eyes = Eyes(tier == 0 ? faces[2] : faces[0]), happy = Eyes(faces[1]);
        happy.Alpha = 0;
        var body = Part("Body", new Image { Sprite = Assets.Sprite($"art/streak/mascot-{tier}.png"), TakesPointer = false });
        foreach (var pair in new[] { eyes, happy }) body.Add(pair);
        // A parent just for breathing. If it scaled the body itself, it would fight with the
        // squashing in Hop and Twirl.
        var breathing = Part("Breathing");
        breathing.Add(body);
        // A breath is three steps of 0.45 seconds, and the blink at 1.1 falls within them. With
        // the rest of 2.2 a round lasts 3.55 seconds.
        var animator = new Animator
        {
            RealTime = true,
            Layers =
            [
                // A reaction begins where a round ends, so rounds are short.
                [new("Idle", new Timeline().Wait(0.2f).Repeat()), new("Hop", Happy(Hop(body, 70), eyes, happy)), new("Twirl", Happy(Twirl(body), eyes, happy))],
                [new("Breathing", Breath(breathing).At(RestSeconds / 2, Blink(eyes)).Wait(RestSeconds).Repeat())],
            ],
        };
        // The clip names given to MascotDisplay have to match the states above. Tokens have two
        // entries with one clip each, a kept streak has one entry with both.
        return new("Mascot")
        {
            Area = Area.Bottom(Height / 2, Width, Height),
            Components =
            [
                animator,
                new MascotDisplay
                {
                    mascot = animator, mascotIdleClip = "Idle",
                    mascotReactions = [new(RewardType.StreakTokens, "Hop"), new(RewardType.StreakTokens, "Twirl"), new(RewardType.KeepStreak, "Hop", "Twirl")],
                },
            ],
            Children = [breathing],
        };
    });

    // All stands on its feet.
    static SceneObject Part(string name, params Component[] components) => new(name) { Area = Area.At(Align.Bottom, Align.Bottom, Width, Height), Components = components };

    static SceneObject Eyes(string picture) => new("Eyes") { Area = Area.Bottom(158, 180, 96), Components = [new Image { Sprite = Assets.Sprite(picture), TakesPointer = false }] };

    static Timeline Breath(SceneObject thing) => Squash(thing, 1.025f, 0.97f, BreathSeconds / 2, Ease.InOutSine).Then(Squash(thing, 0.985f, 1.025f, BreathSeconds / 2, Ease.InOutSine)).Then(Squash(thing, 1, 1, BreathSeconds / 2, Ease.InOutSine));

    static Timeline Blink(SceneObject eyes) => eyes.ScaleTo(new Vector2(1.05f, 0.1f), 0.07f, Ease.InQuad).AndBack();

    /// <summary>
    /// Fades of 0 seconds are switches: the happy eyes come at 0.08 and go once the clip is over,
    /// so its length doesn't change.
    /// </summary>
    static Timeline Happy(Timeline clip, SceneObject eyes, SceneObject happy) =>
        clip.At(0.08f, eyes.FadeTo(0, 0)).At(0.08f, happy.FadeTo(1, 0)).Then(eyes.FadeTo(1, 0)).Then(happy.FadeTo(0, 0));

    /// <summary>
    /// Crouch, stretch on the way up, fall, flatten and recover. The last step returns to a scale
    /// of 1, so the next clip starts from the plain shape.
    /// </summary>
    static Timeline Hop(SceneObject body, float height) => Squash(body, 1.12f, 0.84f, 0.12f, Ease.OutQuad)
        .Then(body.MoveToY(height, 0.2f, Ease.OutQuad).At(0, Squash(body, 0.92f, 1.12f, 0.1f, Ease.OutQuad)))
        .Then(body.MoveToY(0, 0.18f, Ease.InQuad))
        .Then(Squash(body, 1.14f, 0.84f, 0.08f, Ease.OutQuad)).Then(Squash(body, 1, 1, 0.35f, Ease.OutBack));

    /// <summary>
    /// Taking the width to -1 and back mirrors the flat picture twice, which looks like a full
    /// turn. It faces the right way again on landing.
    /// </summary>
    static Timeline Twirl(SceneObject body) => Squash(body, 1.1f, 0.86f, 0.12f, Ease.OutQuad)
        .Then(body.MoveToY(50, 0.2f, Ease.OutQuad).At(0, body.ScaleTo(new Vector2(-1, 1.06f), 0.2f, Ease.InOutSine)))
        .Then(body.MoveToY(0, 0.2f, Ease.InQuad).At(0, body.ScaleTo(new Vector2(1, 1.06f), 0.2f, Ease.InOutSine)))
        .Then(Squash(body, 1.1f, 0.88f, 0.08f, Ease.OutQuad)).Then(Squash(body, 1, 1, 0.3f, Ease.OutBack));

    static Timeline Squash(SceneObject thing, float wide, float high, float seconds, Func<float, float> ease) => thing.ScaleTo(new Vector2(wide, high), seconds, ease);
}
