#:project ../Zarvo.Content.csproj

// Builds the courses and writes their level files beside this one: "dotnet run content/levels/write.cs". The next build packs them.
Zarvo.Content.CourseFiles.Write(args.FirstOrDefault() ?? "content/levels");
