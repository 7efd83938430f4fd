@echo off
rem Opens the game on Windows: ".\play". Every other way to start: ".\play --help".
powershell -NoProfile -ExecutionPolicy Bypass -File "%~dp0.ci\build.ps1" && "%~dp0program\bin\ready\zarvo.exe" %*
if %errorlevel% equ 0 exit /b 0
rem After a double click the window would close before anybody could read why.
setlocal EnableDelayedExpansion
set code=%errorlevel%
if not "!cmdcmdline:%~nx0=!" == "!cmdcmdline!" pause
exit /b %code%
