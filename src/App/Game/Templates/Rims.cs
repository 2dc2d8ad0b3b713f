namespace Pelmora.Game;

/// <summary>
/// What sits on the rims of targets, in degrees clockwise from the right: 90 is where the next knife comes from, so no knife
/// begins there. Apples keep 15 degrees away from knives, which would cut them.
/// </summary>
static class Rims
{
    public static readonly LevelVariation
        OneApple = new() { AppleAngles = [-90] },
        TwoApples = new() { AppleAngles = [-90, 90] },
        ThreeApples = new() { AppleAngles = [0, 120, 240] },
        TwoKnives = new() { KnifeAngles = [0, 180], AppleAngles = [90] },
        ThreeKnives = new() { KnifeAngles = [30, 150, 270], AppleAngles = [90] },
        FourKnives = new() { KnifeAngles = [45, 135, 225, 315], AppleAngles = [0, 180] },
        FiveKnives = new() { KnifeAngles = [54, 126, 198, 270, 342], AppleAngles = [90] },
        TwoGroups = new() { KnifeAngles = [0, 20, 40, 180, 200, 220], AppleAngles = [110, 290] };
}
