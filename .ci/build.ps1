# Run by play.cmd: what build_release in "prepare" does for the other systems.

$ErrorActionPreference = 'Stop'
$env:DOTNET_CLI_TELEMETRY_OPTOUT = $env:DOTNET_NOLOGO = 1
$root = Split-Path $PSScriptRoot
Set-Location -LiteralPath $root
$ready = Join-Path $root program/bin/ready
$stamp = Join-Path $ready built

function Test-Newer([IO.DirectoryInfo] $folder, [datetime] $time) {
    foreach ($entry in $folder.EnumerateFileSystemInfos()) {
        if ($entry.Name -in 'bin', 'obj', '.git', '.idea', '.vs', 'out', 'tests') { continue }
        if ($entry.LastWriteTimeUtc -gt $time) { return $true }
        if ($entry -is [IO.DirectoryInfo] -and (Test-Newer $entry $time)) { return $true }
    }
    return $false
}

# A file that is missing has a time before all others.
function Test-Built { -not (Test-Newer $root ([IO.File]::GetLastWriteTimeUtc($stamp))) }

if (Test-Built) { exit 0 }
if (-not (Get-Command dotnet -ErrorAction Ignore)) {
    Write-Host 'The .NET 10 SDK is missing: see https://dotnet.microsoft.com/download'
    exit 1
}
Write-Host 'Building...'
# Of two that start at the same time one builds and the other waits, or they would spoil each other's files.
[void][IO.Directory]::CreateDirectory((Join-Path $root program/bin))
$lock = $null
while (-not $lock) {
    try { $lock = [IO.File]::Open((Join-Path $root program/bin/lock), 'OpenOrCreate', 'Write', 'None') }
    catch [IO.IOException] { Start-Sleep -Milliseconds 500 }
}
if (Test-Built) { exit 0 }
# The build would make these folders itself, and the folders around them would count as changed since its start.
foreach ($project in [IO.Directory]::GetFiles($root, '*.csproj', 'AllDirectories')) {
    foreach ($name in 'bin', 'obj') { [void][IO.Directory]::CreateDirectory((Join-Path (Split-Path $project) $name)) }
}
$start = [datetime]::UtcNow
$log = dotnet publish (Join-Path $root program) -c Release -p:PublishReadyToRun=true -o $ready -v quiet --nologo
if ($LASTEXITCODE -ne 0) {
    $log | Write-Host
    exit 1
}
[IO.File]::WriteAllText($stamp, '')
# What is saved during the build comes into the next one.
[IO.File]::SetLastWriteTimeUtc($stamp, $start)
# What helped to build would keep a gigabyte of memory while one plays.
dotnet build-server shutdown | Out-Null
