namespace TovraSDK;

// What the screen says. {0} is what the text is about.
public sealed partial class AuthHandler
{
    const string
        RequiredError = "{0} is required",
        EmailInvalidError = "Invalid Email",
        EmailInUseError = "This email is being used. Please sign in instead.",
        TooManyRequestsError = "Too many requests sent. Please check back again later!",
        WrongPasswordError = "Wrong Password.",
        UserNotFoundError = "Invalid Email.",
        UserDisabledError = "The account associated with this email is closed.",
        EnterPasswordPrompt = "Enter your password for your Tovra account\nunder <color=#0787FF>{0}</color>.",
        EnterPasswordSubtitle = "Enter password",
        CreatePasswordPrompt = "Create a password for your new Tovra Account\nunder <color=#0787FF>{0}</color>.",
        CreatePasswordSubtitle = "Create password";
}
