import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { build } from 'esbuild';

const page = '.build/page';
const game = 'vobblehall/game.ts';
/** The server puts it into the page while the city has a chain of its own. */
const testWallet = 'vobblehall/test-wallet/provider.ts';

/** The scripts of the page beside the game, read from its markup: a new one is a tag there and a file of the same name. */
function pageScripts() {
  const markup = fs.readFileSync('page/index.html', 'utf8');
  return [...markup.matchAll(/<script src="\/([^"?]+)\.js"/g)].map(([, name]) => `${name}.ts`);
}

/**
 * Gives each part of the game that comes later what the game began with. As that is the same for all of them, it stays in
 * one file instead of falling into a piece for each set of parts that share it.
 * @type {import('esbuild').Plugin}
 */
const partsOfTheGame = {
  name: 'parts of the game',
  setup({ onResolve, onLoad }) {
    onResolve({ filter: /./ }, ({ kind, path: address, resolveDir }) => {
      if (kind !== 'dynamic-import') return;
      // What packages would load later belongs to things that the game doesn't use of them.
      if (resolveDir.includes('node_modules')) return { path: address, external: true };
      if (address.startsWith('.')) return { path: path.join(resolveDir, address), namespace: 'part' };
    });
    onLoad({ filter: /./, namespace: 'part' }, ({ path: file }) => ({
      contents: `import ${JSON.stringify(path.resolve(game))}; export * from ${JSON.stringify(file)};`,
      resolveDir: path.dirname(file),
    }));
  },
};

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

/** Marks the pictures of the styles likewise. */
function markStyles() {
  const folder = `${page}/vobblehall/look`;
  for (const sheet of fs.readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    if (!sheet.endsWith('.css')) continue;
    const text = fs.readFileSync(`${folder}/${sheet}`, 'utf8');
    const marked = text.replace(
      /url\((\/[^)?]+)\)/g,
      (_url, address) => `url(${address}?v=${markOf(`public${address}`)})`,
    );
    fs.writeFileSync(`${folder}/${sheet}`, marked);
  }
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
    marked.replace('<link rel="preload"', `${asked.join('')}$&`),
  );
}

/** Bundles each script of the page, and the server, whose address it returns. */
export async function buildAll() {
  fs.rmSync('.build', { recursive: true, force: true });
  /** @type {import('esbuild').BuildOptions} */
  const shared = { bundle: true, target: 'es2022', sourcemap: true, logLevel: 'warning' };
  /** @type {import('esbuild').BuildOptions} */
  const forPage = { ...shared, minify: true, outbase: '.', outdir: page };
  const [{ metafile }] = await Promise.all([
    build({
      ...forPage,
      format: 'esm',
      splitting: true,
      chunkNames: 'vobblehall/parts/[name]-[hash]',
      entryPoints: [game],
      plugins: [partsOfTheGame],
      metafile: true,
    }),
    build({
      ...forPage,
      outbase: 'page',
      outdir: `${page}/vobblehall`,
      entryPoints: ['page/look/all.css'],
      external: ['/vobblehall/*'],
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
      outfile: '.build/server.js',
      entryPoints: ['backend/main.ts'],
    }),
  ]);
  writeBooks();
  markStyles();
  writePage(metafile);
  return new URL('../.build/server.js', import.meta.url).href;
}
