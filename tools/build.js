import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { build } from 'esbuild';
import { LANGUAGES, textsIn } from './texts.js';

/** The folder that servers run from. New versions are built next to it, in folders with the build's process id. */
const SERVED = '.build';
const buildFolder = `${SERVED}-${process.pid}`;
const game = 'vobblehall/game.ts';
const PARTS = 'page/vobblehall/parts/';
const DAYS_KEPT = 7;
/** Everything that the game and its server are built from. */
const SOURCES = [
  'assets',
  'backend',
  'contracts',
  'page',
  'public',
  'rampway',
  'records',
  'vobblehall',
  'settings.ts',
];
/** Contains the hash of the last build's sources. */
const MADE_OF = `${SERVED}/made-of`;
/** The oldest supported browsers. Styles get vendor prefixes where these need them. */
const BROWSERS = ['chrome120', 'firefox125', 'safari17.2'];
const page = `${buildFolder}/page`;
/** The server adds it to the page of a city that has its own chain. */
const testWallet = 'vobblehall/test-wallet/provider.ts';

/** The page's scripts besides the game. To add one, add its tag to the markup, and a file with the same name. */
function pageScripts() {
  const markup = fs.readFileSync('page/index.html', 'utf8');
  return [...markup.matchAll(/<script src="\/([^"?]+)\.js"/g)].map(([, name]) => `${name}.ts`);
}

/** These folders change less often than the features above them, so browsers can cache their file for longer. */
const LOWER = /\/vobblehall\/(core|map|panel)\//;

/**
 * Makes every lazy-loaded part of the game import the modules that the game starts with. esbuild then puts these into
 * two files: the lower folders and the features. Otherwise, it would create a chunk for each set of parts that share
 * modules.
 * @type {import('esbuild').Plugin}
 */
const partsOfTheGame = {
  name: 'parts of the game',
  setup({ onResolve, onLoad }) {
    onResolve({ filter: /^lower folders$/ }, ({ path }) => ({ path, namespace: 'lower folders' }));
    onResolve({ filter: /./ }, ({ kind, path: address, resolveDir }) => {
      if (kind !== 'dynamic-import') return;
      // Lazy imports inside of packages are for features that the game doesn't use.
      if (resolveDir.includes('node_modules')) return { path: address, external: true };
      if (address.startsWith('.')) return { path: path.join(resolveDir, address), namespace: 'part' };
    });
    onLoad({ filter: /./, namespace: 'part' }, ({ path: file }) => {
      const begun = LOWER.test(file) ? 'lower folders' : path.resolve(game);
      const contents = `import ${JSON.stringify(begun)}; export * from ${JSON.stringify(file)};`;
      return { contents, resolveDir: path.dirname(file) };
    });
    onLoad({ filter: /./, namespace: 'lower folders' }, () => {
      const addresses = fs.readFileSync(game, 'utf8').matchAll(/^import .+ '(.+)'/gm);
      const files = Array.from(addresses, ([, address = '']) => path.resolve('vobblehall', address));
      const contents = files
        .map((file) => (LOWER.test(file) ? `import ${JSON.stringify(file)};` : ''))
        .join('');
      return { contents, resolveDir: path.dirname(game) };
    });
  },
};

/**
 * Adds the styles that a part of the game imports to the page when the part is loaded.
 * @returns {import('esbuild').Plugin}
 */
export function stylesOfParts(page = `${SERVED}/page`) {
  return {
    name: 'styles of parts',
    setup({ onLoad }) {
      const adding = JSON.stringify(path.resolve('vobblehall/core/styles.ts'));
      onLoad({ filter: /\.css$/ }, ({ path: sheet }) => {
        const address = `/vobblehall/${path.relative('page', sheet)}`;
        const marked = `${address}?v=${hashOf(page + address)}`;
        return { contents: `import { addStyles } from ${adding}; addStyles('${marked}');`, loader: 'js' };
      });
    },
  };
}

function styleSheets() {
  return fs
    .readdirSync('page/look', { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.css'))
    .map((file) => `page/look/${file}`);
}

/** Modules that the page loads on first use, named `NAME.module.ts`. */
function onDemandModules() {
  return ['rampway', 'vobblehall'].flatMap((folder) =>
    fs.existsSync(folder)
      ? fs
          .readdirSync(folder, { recursive: true, encoding: 'utf8' })
          .filter((file) => file.endsWith('.module.ts'))
          .map((file) => path.join(folder, file))
      : [],
  );
}

/** @param {string} file */
function hashOf(file) {
  return createHash('sha256').update(fs.readFileSync(file)).digest('hex').slice(0, 8);
}

/** Adds content hashes to the pictures in the atlas indexes, so that browsers never show outdated ones. */
function writeAtlasIndexes() {
  const folder = 'vobblehall/zezo';
  fs.mkdirSync(`${page}/${folder}`, { recursive: true });
  for (const index of fs.readdirSync(`public/${folder}`).filter((file) => file.endsWith('.json'))) {
    const text = fs.readFileSync(`public/${folder}/${index}`, 'utf8');
    const marked = text.replace(/"([\w-]+\.webp)"/g, (name, picture) => {
      const file = `public/${folder}/${picture}`;
      return fs.existsSync(file) ? `"${picture}?v=${hashOf(file)}"` : name;
    });
    fs.writeFileSync(`${page}/${folder}/${index}`, marked);
  }
}

/** The page loads all texts of a language at once. */
function writeTexts() {
  const folder = `${page}/vobblehall/languages`;
  fs.mkdirSync(folder, { recursive: true });
  for (const language of LANGUAGES)
    fs.writeFileSync(`${folder}/${language}.json`, JSON.stringify({ texts: textsIn(language) }));
}

/** Custom media queries by the name that styles use. */
function screenNames() {
  const values = fs.readFileSync('page/look/values.css', 'utf8');
  /** @type {Map<string, string>} */
  const screens = new Map();
  for (const [, name, meaning = ''] of values.matchAll(/@custom-media (--\w+) (.+);/g))
    screens.set(`(${name})`, `(${expandQueries(meaning, screens, 'values.css')})`);
  return screens;
}

/**
 * Expands custom media queries.
 * @param {string} asked
 * @param {Map<string, string>} screens
 * @param {string} sheet
 */
function expandQueries(asked, screens, sheet) {
  return asked.replace(/\(--\w+\)/g, (name) => {
    const meaning = screens.get(name);
    if (!meaning) throw new Error(`${sheet} asks for the screen ${name}, which values.css doesn't name.`);
    return meaning;
  });
}

/** Adds content hashes to pictures in styles, expands media queries, and hides scrollbars in older browsers, too. */
function markStyles() {
  const folder = `${page}/vobblehall/look`;
  const screens = screenNames();
  for (const sheet of fs.readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    if (!sheet.endsWith('.css')) continue;
    const text = fs.readFileSync(`${folder}/${sheet}`, 'utf8');
    const marked = text
      .replace(/url\((\/[^)?]+)\)/g, (_url, address) => `url(${address}?v=${hashOf(`public${address}`)})`)
      .replace(/@custom-media[^;]+;/g, '')
      .replaceAll('scrollbar-width: none;', '$& &::-webkit-scrollbar { display: none; }')
      .replace(/@media[^{]+/g, (asked) => expandQueries(asked, screens, sheet));
    fs.writeFileSync(`${folder}/${sheet}`, marked);
  }
}

/** The atlas pages for the first view: small versions, and the pages with streets, which have none. */
function firstPictures() {
  /** @type {{ pages: { day: string, l?: 1, small?: { d: string, n: string } }[] }} */
  const { pages } = JSON.parse(fs.readFileSync(`${page}/vobblehall/zezo/atlas.json`, 'utf8'));
  const small = pages.flatMap((one) => {
    if (one.l) return [];
    return one.small ?? (one.day.startsWith('atlas-day-rd-') ? { d: one.day, n: one.day } : []);
  });
  return `data-day="${small.map(({ d }) => d).join(' ')}" data-night="${small.map(({ n }) => n).join(' ')}"`;
}

/**
 * Adds content hashes to the page's scripts and styles, and preloads the modules that the game starts with.
 * @param {import('esbuild').Metafile} built
 */
function writePage({ outputs }) {
  const markup = fs.readFileSync('page/index.html', 'utf8');
  const marked = markup.replace(/(src|href)="(\/[^"?]+\.(?:js|css|woff2))"/g, (_tag, attribute, address) => {
    const file = [page + address, `page${address.replace('/vobblehall', '')}`, `public${address}`].find(
      (at) => fs.existsSync(at),
    );
    if (!file) throw new Error(`The page refers to ${address}, which doesn't exist.`);
    return `${attribute}="${address}?v=${hashOf(file)}"`;
  });
  const first = outputs[`${page}/vobblehall/game.js`]?.imports ?? [];
  const asked = first.map(
    ({ path: file }) => `<link rel="modulepreload" href="${file.slice(page.length)}">\n`,
  );
  fs.writeFileSync(
    `${page}/vobblehall/index.html`,
    marked
      .replace('<link rel="preload"', `${asked.join('')}$&`)
      .replace(/first-pictures\.js[^>]*/, `$& ${firstPictures()}`),
  );
}

/** A hash that changes with every source file and package. */
export function hashSources() {
  const hash = createHash('sha256');
  for (const source of [...SOURCES, 'package-lock.json', 'tools/build.js', 'tools/texts.js'])
    for (const file of filesIn(source)) {
      // Temporary files of editors may be gone by now.
      const found = fs.statSync(file, { throwIfNoEntry: false });
      hash.update(`${file} ${found?.mtimeMs} ${found?.size}\n`);
    }
  return hash.digest('hex');
}

/**
 * All files in a folder, relative to it.
 * @param {string} folder
 */
function contentOf(folder) {
  return fs
    .readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => path.relative(folder, path.join(entry.parentPath, entry.name)));
}

/** @param {string} pid */
function isRunning(pid) {
  try {
    return process.kill(Number(pid), 0);
  } catch (error) {
    return /** @type {NodeJS.ErrnoException} */ (error).code === 'EPERM';
  }
}

/** Removes the folders of interrupted builds. */
function removeOldBuilds() {
  for (const name of fs.readdirSync('.')) {
    const [, pid] = /^\.build-(\d+)$/.exec(name) ?? [];
    if (pid && (name === buildFolder || !isRunning(pid))) fs.rmSync(name, { recursive: true, force: true });
  }
}

/**
 * Replaces the served files one by one, so that none is ever missing. Keeps old parts of the game for some days, for
 * pages that are still open, unless `isFresh`.
 * @param {string} sources
 * @param {boolean} isFresh
 */
function replaceServedFiles(sources, isFresh) {
  fs.rmSync(MADE_OF, { force: true });
  const built = contentOf(buildFolder);
  // The page comes last, as it refers to all other files.
  const isPage = (/** @type {string} */ file) => Number(file.endsWith('.html'));
  for (const file of built.toSorted((one, other) => isPage(one) - isPage(other))) {
    fs.mkdirSync(path.dirname(`${SERVED}/${file}`), { recursive: true });
    fs.renameSync(`${buildFolder}/${file}`, `${SERVED}/${file}`);
  }
  const isNew = new Set(built);
  const oldest = isFresh ? Number.POSITIVE_INFINITY : Date.now() - DAYS_KEPT * 86_400_000;
  for (const file of contentOf(SERVED)) {
    if (isNew.has(file)) continue;
    const isKept =
      file.startsWith(PARTS) && file.endsWith('.js') && fs.statSync(`${SERVED}/${file}`).mtimeMs > oldest;
    if (!isKept) fs.rmSync(`${SERVED}/${file}`);
  }
  fs.writeFileSync(MADE_OF, sources);
}

/** Tests, and temporary files of editors, which would reload open pages all the time. */
const NO_SOURCE = /\.test\.ts$|^[.#]|~$/;

/** @param {string} source */
function filesIn(source) {
  if (!fs.existsSync(source)) return [];
  if (fs.statSync(source).isFile()) return [source];
  return fs
    .readdirSync(source, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile() && !NO_SOURCE.test(entry.name))
    .map((entry) => path.join(entry.parentPath, entry.name))
    .sort();
}

/** Whether the last build is up to date. */
export function isBuilt() {
  return fs.existsSync(MADE_OF) && fs.readFileSync(MADE_OF, 'utf8') === hashSources();
}

/** Runs once before all tests that visit the game. Otherwise, they would test an old build. */
export async function setup() {
  if (!isBuilt()) await buildAll({ isFresh: true });
}

/** Bundles the page's scripts and the server, and then replaces the served version. */
export async function buildAll({ isFresh = false } = {}) {
  const sources = hashSources();
  removeOldBuilds();
  /** @type {import('esbuild').BuildOptions} */
  const shared = { bundle: true, target: 'es2022', sourcemap: true, logLevel: 'warning' };
  /** @type {import('esbuild').BuildOptions} */
  const forPage = { ...shared, target: BROWSERS, minify: true, outbase: '.', outdir: page };
  await build({
    ...forPage,
    outbase: 'page',
    outdir: `${page}/vobblehall`,
    entryPoints: styleSheets(),
    external: ['/vobblehall/*'],
  });
  markStyles();
  const [{ metafile }] = await Promise.all([
    build({
      ...forPage,
      format: 'esm',
      splitting: true,
      chunkNames: 'vobblehall/parts/[name]-[hash]',
      entryPoints: { 'vobblehall/game': game, 'vobblehall/parts/lower-folders': 'lower folders' },
      plugins: [partsOfTheGame, stylesOfParts(page)],
      metafile: true,
    }),
    build({ ...forPage, format: 'iife', entryPoints: [...pageScripts(), testWallet] }),
    build({ ...forPage, format: 'esm', entryPoints: onDemandModules() }),
    build({
      ...shared,
      format: 'esm',
      platform: 'node',
      // Bundled, as the hundreds of small files in the chain's packages take four times as long to load.
      external: ['@electric-sql/pglite', '@electric-sql/pglite/*', 'jose', 'nodemailer', 'pg'],
      banner: {
        js: "import { createRequire } from 'node:module'; const require = createRequire(import.meta.url);",
      },
      outfile: `${buildFolder}/server.js`,
      entryPoints: ['backend/main.ts'],
    }),
    build({
      ...shared,
      format: 'esm',
      platform: 'node',
      outfile: `${buildFolder}/adviser.js`,
      entryPoints: ['backend/city/agents/thread.ts'],
    }),
  ]);
  writeAtlasIndexes();
  writeTexts();
  writePage(metafile);
  replaceServedFiles(sources, isFresh);
  removeOldBuilds();
}

if (process.argv[1] === new URL(import.meta.url).pathname) await buildAll();
