/*
 * Checks that a hot-fix module takes effect only if its content, its signature and the known
 * public key belong together. This test assembly is itself the module, and the types in the
 * namespace hot make loading visible through a setting and a changed method result. Offer writes
 * the module as a package and sets the key, then InitHotModule tries to load it. The refused
 * offers must come before the valid one, because the setting and the patch would otherwise already
 * be there.
 */
using System.Security.Cryptography;
using HarmonyLib;
using Quarnel.Engine;
using Quarnel.Pack;
using Quarnel.Utils;

namespace hot
{
    /// <summary>This test assembly doubles as a hot-fix module: it records its start and patches one method.</summary>
    static class hotApp
    {
        /// <summary>
        /// The setting is the trace by which the test sees whether the module was started.
        /// </summary>
        static void Init() => World.Current.Host.Settings.Set("hot", 1);
    }

    [HarmonyPatch(typeof(SceneHelper), nameof(SceneHelper.LinearEquation))]
    static class BetterLine
    {
        /// <summary>
        /// The patch answers only for this x, so other callers in the same process keep their
        /// normal results.
        /// </summary>
        public const float Place = 4711;

        /// <summary>
        /// Harmony binds these parameters by name: x is the argument of the patched method and
        /// __result its return value. Renaming either breaks the patch.
        /// </summary>
        static void Postfix(float x, ref float __result)
        {
            if (x == Place) __result = 42;
        }
    }
}

namespace Quarnel.Game.Tests
{
    /// <summary>
    /// Runs alone: while the first method is patched, Harmony closes a file handle twice, which can be another test's by then.
    /// </summary>
    [CollectionDefinition("Hot fix", DisableParallelization = true)]
    public sealed class HotFixCollection;

    [Collection("Hot fix")]
    public sealed class NetHotFixTests : IDisposable
    {
        readonly string folder = Directory.CreateTempSubdirectory("quarnel-hot-").FullName;
        readonly SilentHost host;
        readonly GameClient game;
        readonly ECDsa key = ECDsa.Create();

        public NetHotFixTests()
        {
            host = new SilentHost(folder);
            // The game reads its assets from the folder into which Offer writes.
            game = new GameClient(host, assets: new AssetLocations(folder));
        }

        public void Dispose()
        {
            game.Dispose();
            key.Dispose();
            Directory.Delete(folder, recursive: true);
        }

        [Fact]
        public void A_module_replaces_methods_only_with_the_right_signature()
        {
            LoggedErrors.Expect("Skipping the hot-fix module");
            var module = File.ReadAllBytes(typeof(NetHotFixTests).Assembly.Location);
            var signed = new Dictionary<string, string>(HotFix.Sign(module, [], key));
            // One extra byte changes the module while the signature stays that of the original
            // bytes.
            var changed = new Dictionary<string, string>(signed) { [HotManager.Module] = Convert.ToBase64String([.. module, 0]) };
            var unsigned = new Dictionary<string, string>(signed);
            unsigned.Remove(HotManager.Signature);
            using var other = ECDsa.Create();

            var (right, wrong) = (key.ExportSubjectPublicKeyInfoPem(), other.ExportSubjectPublicKeyInfoPem());
            // The four offers to refuse are a changed module, a missing signature, a signature by
            // another key and no known key.
            foreach (var (texts, known) in new[] { (changed, right), (unsigned, right), (signed, wrong), (signed, "") })
            {
                Offer(texts, known);
                HotManager.InitHotModule();
                Assert.False(host.Settings.Has("hot"));
            }
            Assert.NotEqual(42, SceneHelper.Instance.LinearEquation(0, 1, 0, 1, hot.BetterLine.Place));

            Offer(signed, right);
            HotManager.InitHotModule();
            Assert.Equal(1, host.Settings.GetInt("hot"));
            // With these arguments the unpatched method returns x itself, as the next line shows
            // with 7. So 4711 becomes 42 only through the patch.
            Assert.Equal(42, SceneHelper.Instance.LinearEquation(0, 1, 0, 1, hot.BetterLine.Place));
            Assert.Equal(7, SceneHelper.Instance.LinearEquation(0, 1, 0, 1, 7));
        }

        void Offer(IReadOnlyDictionary<string, string> texts, string publicKey)
        {
            var (package, index) = (new Package("dlls/dll"), new AssetIndex());
            foreach (var (name, text) in texts)
            {
                package.Add(name, new TextAsset(name, text));
                index.Add("text", name, package.Path);
            }
            Directory.CreateDirectory(Path.Combine(folder, "dlls"));
            // The using block closes the package before the asset manager is set up again, so no
            // half-written file can be read. Each offer overwrites the files of the one before.
            using (var file = File.Create(Path.Combine(folder, package.Path))) package.Write(file);
            File.WriteAllLines(Path.Combine(folder, AssetIndex.FileName), index.ToLines());
            Asset.AssetManager.Instance.InitMode(AssetLoadMode.Package, -120, 100);
            game.World.SetService(new ClientSettings { HotFixKey = publicKey });
        }
    }
}
