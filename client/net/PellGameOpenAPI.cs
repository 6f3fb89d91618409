using System.Text.Json;

namespace Vorrelund;

/// <summary>The web interface of the Pell platform. It knows whether a player is a member there.</summary>
public class PellGameOpenAPI(string openID, string openKey, string pid)
{
    private const int LargestAnswer = 1 << 16;

    private static readonly HttpClient sClient = new() { Timeout = TimeSpan.FromSeconds(10), MaxResponseContentBufferSize = LargestAnswer };

    /// <summary>
    /// Answers with the values of the profile as they are written, or with null if nobody gives a usable one.
    /// The addresses are tried in any order, each once.
    /// </summary>
    public IEnumerable<float> RequestProfile(Action<Dictionary<string, string>?> answered)
    {
        var urls = Settings.Instance.PellAPI is { } own ? [own] : Defines.API_BASE_URLS.ToArray();
        Game.Random.Shuffle(urls);
        foreach (var url in urls)
        {
            Log.Info($"Requesting profile...({url})");
            var request = sClient.GetStringAsync(url + Query);
            while (!request.IsCompleted) yield return 0;
            if (Read(request) is not { } profile) continue;
            answered(profile);
            yield break;
        }
        answered(null);
    }

    /// <summary>The launcher's values are URL-encoded already.</summary>
    private string Query => $"pellgame_get_user_info.php?openid={openID}&openkey={openKey}" + (pid == "" ? "" : $"&pid={pid}");

    private static Dictionary<string, string>? Read(Task<string> request)
    {
        try
        {
            using var answer = JsonDocument.Parse(request.GetAwaiter().GetResult());
            var values = answer.RootElement.EnumerateObject().DistinctBy(value => value.Name)
                .ToDictionary(value => value.Name, value => value.Value.ToString());
            var result = values.GetValueOrDefault("ret");
            if (result == "0") return values;
            Log.Info($"Request profile error: the result is \"{result}\".");
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or JsonException or InvalidOperationException)
        {
            Log.Info($"Request profile error: {error.Message}");
        }
        return null;
    }
}
