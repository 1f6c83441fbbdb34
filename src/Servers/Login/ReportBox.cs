using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Common;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Net.Http.Headers;

namespace Gravenmoor.Servers;

/// <summary>Takes what games report: the evidence of errors as packages, and why battles were lost as lines in the log.</summary>
internal sealed class ReportBox(string folder)
{
    public const string DumpPath = "/app/dump";
    public const string LinePath = "/report";

    private const int longestLine = 500;
    private const int mostPackages = 20;

    /// <summary>As mails have it, by whose rules a package is written.</summary>
    private const int longestBoundary = 72;

    /// <returns>False for what is no report.</returns>
    public async Task<bool> Take(HttpRequest request)
    {
        if (request.Path == DumpPath)
        {
            return request.ContentLength > 0 && await TakePackage(request);
        }

        // Who runs the server may read it in a terminal, which obeys some letters.
        Log.Info(string.Concat($"{Path.GetFileName(request.Path.Value)}: {request.Query["data"]}".Take(longestLine).Where(static letter => !char.IsControl(letter))));
        return true;
    }

    private async Task<bool> TakePackage(HttpRequest request)
    {
        if (!MediaTypeHeaderValue.TryParse(request.ContentType, out var type) || type.Boundary.Length is 0 or > longestBoundary)
        {
            return false;
        }

        var form = new MultipartReader(HeaderUtilities.RemoveQuotes(type.Boundary).Value, request.Body);
        while (await form.ReadNextSectionAsync() is { } section)
        {
            if (section.AsFileSection() is { Name: "dump" } package)
            {
                Directory.CreateDirectory(folder);
                DropOldest();
                await using var file = File.Create(Path.Combine(folder, $"{DateTime.UtcNow:yyyyMMddHHmmssfff}.zip"));
                await package.FileStream.CopyToAsync(file);
                return true;
            }
        }

        return false;
    }

    private void DropOldest()
    {
        foreach (var old in Directory.GetFiles(folder).OrderDescending(StringComparer.Ordinal).Skip(mostPackages - 1))
        {
            File.Delete(old);
        }
    }
}
