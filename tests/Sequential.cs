// The engine has one running app per process, so tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: Zarvo.Tests.FailsOnSwallowedException]
