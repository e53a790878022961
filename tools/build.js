import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { build } from 'esbuild';
import { LANGUAGES, textsIn } from './texts.js';

/** What servers run and show. A new version is built beside it, in a folder that bears the number of its builder. */
const SERVED = '.build';
const beside = `${SERVED}-${process.pid}`;
const game = 'vobblehall/game.ts';
const PARTS = 'page/vobblehall/parts/';
const DAYS_KEPT = 7;
/** Everything that the game and its server are made of. */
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
/** Says what the last build was made of. */
const MADE_OF = `${SERVED}/made-of`;
/** The oldest that can show the page. What one of them knows under a name of its own is written so, too. */
const BROWSERS = ['chrome120', 'firefox125', 'safari17.2'];
const page = `${beside}/page`;
/** The server puts it into the page while the city has a chain of its own. */
const testWallet = 'vobblehall/test-wallet/provider.ts';

/** The scripts of the page beside the game, read from its markup: a new one is a tag there and a file of the same name. */
function pageScripts() {
  const markup = fs.readFileSync('page/index.html', 'utf8');
  return [...markup.matchAll(/<script src="\/([^"?]+)\.js"/g)].map(([, name]) => `${name}.ts`);
}

/** What features stand on changes less often than they do: where only those have changed, browsers keep its file. */
const LOWER = /\/vobblehall\/(core|map|panel)\//;

/**
 * Gives each part of the game that comes later what the game began with. As that is the same for all of them, it stays in
 * two files, the lower rooms' and the features', instead of falling into a piece for each set of parts that share it.
 * @type {import('esbuild').Plugin}
 */
const partsOfTheGame = {
  name: 'parts of the game',
  setup({ onResolve, onLoad }) {
    onResolve({ filter: /^lower rooms$/ }, ({ path }) => ({ path, namespace: 'lower rooms' }));
    onResolve({ filter: /./ }, ({ kind, path: address, resolveDir }) => {
      if (kind !== 'dynamic-import') return;
      // What packages would load later belongs to things that the game doesn't use of them.
      if (resolveDir.includes('node_modules')) return { path: address, external: true };
      if (address.startsWith('.')) return { path: path.join(resolveDir, address), namespace: 'part' };
    });
    onLoad({ filter: /./, namespace: 'part' }, ({ path: file }) => {
      const begun = LOWER.test(file) ? 'lower rooms' : path.resolve(game);
      const contents = `import ${JSON.stringify(begun)}; export * from ${JSON.stringify(file)};`;
      return { contents, resolveDir: path.dirname(file) };
    });
    onLoad({ filter: /./, namespace: 'lower rooms' }, () => {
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
 * Styles that a part of the game imports are added to the page with it.
 * @returns {import('esbuild').Plugin}
 */
export function stylesOfParts(page = `${SERVED}/page`) {
  return {
    name: 'styles of parts',
    setup({ onLoad }) {
      const adding = JSON.stringify(path.resolve('vobblehall/core/styles.ts'));
      onLoad({ filter: /\.css$/ }, ({ path: sheet }) => {
        const address = `/vobblehall/${path.relative('page', sheet)}`;
        const marked = `${address}?v=${markOf(page + address)}`;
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

/** Modules that the page asks for when it first needs them, each `NAME.module.ts`. */
function onDemandModules() {
  return ['rampway', 'vobblehall'].flatMap((room) =>
    fs.existsSync(room)
      ? fs
          .readdirSync(room, { recursive: true, encoding: 'utf8' })
          .filter((file) => file.endsWith('.module.ts'))
          .map((file) => path.join(room, file))
      : [],
  );
}

/** @param {string} file */
function markOf(file) {
  return createHash('sha256').update(fs.readFileSync(file)).digest('hex').slice(0, 8);
}

/** Marks each picture that the books of the atlas name with its content, so that a browser never shows an old one. */
function writeBooks() {
  const folder = 'vobblehall/zezo';
  fs.mkdirSync(`${page}/${folder}`, { recursive: true });
  for (const book of fs.readdirSync(`public/${folder}`).filter((file) => file.endsWith('.json'))) {
    const text = fs.readFileSync(`public/${folder}/${book}`, 'utf8');
    const marked = text.replace(/"([\w-]+\.webp)"/g, (name, picture) => {
      const file = `public/${folder}/${picture}`;
      return fs.existsSync(file) ? `"${picture}?v=${markOf(file)}"` : name;
    });
    fs.writeFileSync(`${page}/${folder}/${book}`, marked);
  }
}

/** The page loads all texts of one language at once. */
function writeTexts() {
  const folder = `${page}/vobblehall/languages`;
  fs.mkdirSync(folder, { recursive: true });
  for (const language of LANGUAGES)
    fs.writeFileSync(`${folder}/${language}.json`, JSON.stringify({ texts: textsIn(language) }));
}

/** What the styles call a screen, and what browsers know it as. */
function screenNames() {
  const values = fs.readFileSync('page/look/values.css', 'utf8');
  /** @type {Map<string, string>} */
  const screens = new Map();
  for (const [, name, meaning = ''] of values.matchAll(/@custom-media (--\w+) (.+);/g))
    screens.set(`(${name})`, `(${inFull(meaning, screens, 'values.css')})`);
  return screens;
}

/**
 * Says what the names of screens in a question of a sheet mean.
 * @param {string} asked
 * @param {Map<string, string>} screens
 * @param {string} sheet
 */
function inFull(asked, screens, sheet) {
  return asked.replace(/\(--\w+\)/g, (name) => {
    const meaning = screens.get(name);
    if (!meaning) throw new Error(`${sheet} asks for the screen ${name}, which values.css doesn't name.`);
    return meaning;
  });
}

/** Marks the pictures of the styles likewise, writes out the names of screens, and hides scrollbars in older browsers, too. */
function markStyles() {
  const folder = `${page}/vobblehall/look`;
  const screens = screenNames();
  for (const sheet of fs.readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    if (!sheet.endsWith('.css')) continue;
    const text = fs.readFileSync(`${folder}/${sheet}`, 'utf8');
    const marked = text
      .replace(/url\((\/[^)?]+)\)/g, (_url, address) => `url(${address}?v=${markOf(`public${address}`)})`)
      .replace(/@custom-media[^;]+;/g, '')
      .replaceAll('scrollbar-width: none;', '$& &::-webkit-scrollbar { display: none; }')
      .replace(/@media[^{]+/g, (asked) => inFull(asked, screens, sheet));
    fs.writeFileSync(`${folder}/${sheet}`, marked);
  }
}

/** The names of the pages that the first view waits for: the small ones, and the streets, which have none. */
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
 * Marks the page's own scripts and styles likewise, and lets it ask at once for what the game begins with.
 * @param {import('esbuild').Metafile} built
 */
function writePage({ outputs }) {
  const markup = fs.readFileSync('page/index.html', 'utf8');
  const marked = markup.replace(/(src|href)="(\/[^"?]+\.(?:js|css|woff2))"/g, (_tag, attribute, address) => {
    const file = [page + address, `page${address.replace('/vobblehall', '')}`, `public${address}`].find(
      (at) => fs.existsSync(at),
    );
    if (!file) throw new Error(`The page names ${address}, which nothing makes.`);
    return `${attribute}="${address}?v=${markOf(file)}"`;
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

/** Changes with each source and package. */
export function sourcesNow() {
  const hash = createHash('sha256');
  for (const source of [...SOURCES, 'package-lock.json', 'tools/build.js', 'tools/texts.js'])
    for (const file of filesIn(source)) {
      // What an editor has put there for a moment may have gone.
      const found = fs.statSync(file, { throwIfNoEntry: false });
      hash.update(`${file} ${found?.mtimeMs} ${found?.size}\n`);
    }
  return hash.digest('hex');
}

/** All files in a folder, as they are named from there.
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

/** Takes away what builders have left behind that were stopped. */
function clearUp() {
  for (const name of fs.readdirSync('.')) {
    const [, pid] = /^\.build-(\d+)$/.exec(name) ?? [];
    if (pid && (name === beside || !isRunning(pid))) fs.rmSync(name, { recursive: true, force: true });
  }
}

/**
 * Puts a new version in the place of what is served, file by file, so that none is missing for a moment. Pages that are
 * open find the parts of theirs for some more days, unless `isFresh`.
 * @param {string} sources
 * @param {boolean} isFresh
 */
function changeOver(sources, isFresh) {
  fs.rmSync(MADE_OF, { force: true });
  const built = contentOf(beside);
  // The page comes after all that it names.
  const isPage = (/** @type {string} */ file) => Number(file.endsWith('.html'));
  for (const file of built.toSorted((one, other) => isPage(one) - isPage(other))) {
    fs.mkdirSync(path.dirname(`${SERVED}/${file}`), { recursive: true });
    fs.renameSync(`${beside}/${file}`, `${SERVED}/${file}`);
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

/** Tests, and what editors keep beside a file while somebody writes there: each would load open pages again. */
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

/** Whether the last build was made of what is there. */
export function isBuilt() {
  return fs.existsSync(MADE_OF) && fs.readFileSync(MADE_OF, 'utf8') === sourcesNow();
}

/** Runs once before all tests that visit the game: they would else test what was built last. */
export async function setup() {
  if (!isBuilt()) await buildAll({ isFresh: true });
}

/** Bundles each script of the page, and the server, and then changes over to them. */
export async function buildAll({ isFresh = false } = {}) {
  const sources = sourcesNow();
  clearUp();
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
      entryPoints: { 'vobblehall/game': game, 'vobblehall/parts/lower-rooms': 'lower rooms' },
      plugins: [partsOfTheGame, stylesOfParts(page)],
      metafile: true,
    }),
    build({ ...forPage, format: 'iife', entryPoints: [...pageScripts(), testWallet] }),
    build({ ...forPage, format: 'esm', entryPoints: onDemandModules() }),
    build({
      ...shared,
      format: 'esm',
      platform: 'node',
      // The chain's packages are hundreds of small files, which load in a quarter of the time from one.
      external: ['@electric-sql/pglite', '@electric-sql/pglite/*', 'jose', 'nodemailer', 'pg'],
      banner: {
        js: "import { createRequire } from 'node:module'; const require = createRequire(import.meta.url);",
      },
      outfile: `${beside}/server.js`,
      entryPoints: ['backend/main.ts'],
    }),
    build({
      ...shared,
      format: 'esm',
      platform: 'node',
      outfile: `${beside}/adviser.js`,
      entryPoints: ['backend/city/agents/thread.ts'],
    }),
  ]);
  writeBooks();
  writeTexts();
  writePage(metafile);
  changeOver(sources, isFresh);
  clearUp();
}

if (process.argv[1] === new URL(import.meta.url).pathname) await buildAll();
