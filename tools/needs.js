/** Programs that the tests need besides Node.js. */
import { spawnSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { chromium, find, onPath } from './chromium.js';

/** Without one, all emojis in the game are empty boxes. */
function emojiFont() {
  if (process.platform !== 'linux') return true;
  return ['/usr/share/fonts', `${os.homedir()}/.local/share/fonts`, `${os.homedir()}/.fonts`]
    .filter((folder) => fs.existsSync(folder))
    .some((folder) =>
      fs.readdirSync(folder, { recursive: true }).some((file) => /emoji/i.test(String(file))),
    );
}

/** The folder with PostgreSQL's programs. On Debian, they aren't on the path. */
export function postgres() {
  const debian = '/usr/lib/postgresql';
  const versions = fs.existsSync(debian)
    ? fs.readdirSync(debian).sort((one, other) => Number(other) - Number(one))
    : [];
  const program = find([...onPath, ...versions.map((version) => `${debian}/${version}/bin`)], 'initdb');
  return program && path.dirname(fs.realpathSync(program));
}

export function firefox() {
  return find(onPath, 'firefox-esr', 'firefox') ?? '';
}

/**
 * The tests only use browsers other than Chromium on Linux.
 * @param {() => unknown} found
 */
function onLinux(found) {
  return () => process.platform !== 'linux' || found();
}

const needs = [
  { name: 'Chromium (or its program named in CHROMIUM)', found: chromium, package: 'chromium' },
  { name: 'an emoji font', found: emojiFont, package: 'fonts-noto-color-emoji' },
  { name: 'Firefox', found: onLinux(firefox), package: 'firefox-esr' },
  {
    name: "WebKit's WebDriver",
    found: onLinux(() => find(onPath, 'WebKitWebDriver')),
    package: 'webkit2gtk-driver',
  },
  { name: 'Xvfb', found: onLinux(() => find(onPath, 'Xvfb')), package: 'xvfb' },
  { name: 'PostgreSQL', found: postgres, package: 'postgresql' },
];

/** Installs missing programs on Debian. Elsewhere, prints what to install, and exits. */
export function getNeeds() {
  const missing = needs.filter((need) => !need.found());
  if (missing.length && process.getuid?.() === 0 && fs.existsSync('/etc/debian_version')) {
    const packages = missing.map((need) => need.package);
    console.log(`Installing ${packages.join(', ')}…`);
    for (const words of [['update'], ['install', '-y', '--no-install-recommends', ...packages]])
      spawnSync('apt-get', ['-qq', ...words], {
        stdio: ['ignore', 'ignore', 'inherit'],
        env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
      });
  }
  const left = needs.filter((need) => !need.found()).map((need) => need.name);
  if (!left.length) return;
  console.error(`Please install ${left.join(' and ')}: the tests need it.`);
  process.exit(1);
}
