namespace Pelmora.Game;

/// <summary>
/// What sits on the rims of targets, in degrees clockwise from the right: 90 is where the first knife hits, so no knife begins
/// near it. Apples keep 15 degrees away from knives, which would cut them.
/// </summary>
static class Rims
{
    public static readonly LevelVariation[]
        Apples = [new() { AppleAngles = [90, 270] }, new() { AppleAngles = [0, 120, 240] }],
        TwoKnives = [new() { KnifeAngles = [0, 180], AppleAngles = [90, 270] }, new() { KnifeAngles = [245, 295], AppleAngles = [270] }],
        ThreeKnives = [new() { KnifeAngles = [30, 150, 270], AppleAngles = [210, 330] }, new() { KnifeAngles = [0, 180, 270], AppleAngles = [225, 315] }],
        FourKnives = [new() { KnifeAngles = [45, 135, 225, 315], AppleAngles = [0, 180] }, new() { KnifeAngles = [20, 160, 245, 295], AppleAngles = [270] }],
        FiveKnives = [new() { KnifeAngles = [54, 126, 198, 270, 342], AppleAngles = [18, 162] }, new() { KnifeAngles = [0, 50, 180, 230, 295], AppleAngles = [25, 205] }];
}
