using System.Buffers.Text;
using System.Security.Cryptography;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;

namespace Pelmora.Server;

/// <summary>What a stand-in signs its tokens with; another one after each start.</summary>
sealed class SigningKey
{
    readonly ECDsaSecurityKey key = new(ECDsa.Create(ECCurve.NamedCurves.nistP256)) { KeyId = Guid.NewGuid().ToString() };

    /// <summary>By which everybody can check a token.</summary>
    public Fields Published
    {
        get
        {
            var point = key.ECDsa.ExportParameters(includePrivateParameters: false).Q;
            return new()
            {
                ["kty"] = "EC", ["crv"] = "P-256", ["x"] = Base64Url.EncodeToString(point.X), ["y"] = Base64Url.EncodeToString(point.Y),
                ["kid"] = key.KeyId, ["use"] = "sig", ["alg"] = "ES256",
            };
        }
    }

    public string Sign(SecurityTokenDescriptor token)
    {
        token.SigningCredentials = new(key, SecurityAlgorithms.EcdsaSha256);
        return new JsonWebTokenHandler().CreateToken(token);
    }
}
