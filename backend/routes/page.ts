/** The page, its scripts and its pictures. */
import { createHash } from 'node:crypto';
import fs from 'node:fs/promises';
import path from 'node:path';
import type { PublicSettings } from '../../settings.ts';
import { isText, typeOf } from '../http/file-types.ts';
import { type Answer, type Routes, redirect } from '../http/http.ts';
import { settingsScript, smallPage } from '../http/small-page.ts';

const nobodyHere: Answer = {
  ...smallPage(
    'Nobody lives here',
    `<div class="cbox">
      <h1>Nobody lives here</h1>
      <p>This street isn’t on the map.</p>
      <a class="btn" href="/">To the city</a>
    </div>`,
  ),
  status: 404,
};

interface Found {
  /** What the build adds to the addresses of its content. */
  mark: string;
  content: Answer;
}

interface Kept {
  changed: number;
  found: Promise<Found>;
}

/** How often a script is asked for anew before this server gives what it has. Browsers go on for 20 times. */
const MOST_TRIES = 12;

/** The same address once more, which a balancer may take to another server. */
function askAnother(name: string, address: URL) {
  const tried = Number(address.searchParams.get('tried')) || 0;
  if (tried >= MOST_TRIES) return undefined;
  const next = new URL(encodeURI(name) + address.search, address);
  next.searchParams.set('tried', String(tried + 1));
  return redirect(`${next.pathname}${next.search}`);
}

/** What the page tells only where it holds, between marks such as <!--prizes--> and <!--/prizes-->. */
const MARKED = /<!--(\w+)-->(.*?)<!--\/\1-->/gs;
const POLICY = /<meta http-equiv="(Content-Security-Policy)" content="([^"]+)">\n/;

/**
 * `more` is markup that stands before the page's first script, after its settings. Where the city may have several
 * servers (`hasOthers`), one of another version may have the scripts that a page asks for.
 */
export function pageRoutes(settings: PublicSettings, more = '', hasOthers = false): Routes {
  const kept = new Map<string, Kept>();
  const { avaxPrizes, chainNetwork, platform, korlSwap } = settings;
  // Play money is nothing to promise to strangers.
  const hasPrizes = avaxPrizes && chainNetwork !== 'local';
  const holding = new Set([hasPrizes && 'prizes', (platform || korlSwap) && 'exchange']);

  /** A file with what was worked out for it, such as its compressed form, until it changes: once for all who ask. */
  async function look(file: string) {
    const stats = await fs.stat(file).catch(() => undefined);
    if (!stats?.isFile()) return undefined;
    const known = kept.get(file);
    if (known?.changed === stats.mtimeMs) return known.found;
    const found = read(file);
    kept.set(file, { changed: stats.mtimeMs, found });
    found.catch(() => kept.delete(file));
    return found;
  }

  async function read(file: string): Promise<Found> {
    const body = await fs.readFile(file);
    const mark = createHash('sha256').update(body).digest('hex').slice(0, 8);
    if (file.endsWith('.html')) return { mark, content: pageOf(body.toString()) };
    // Pictures are never compressed, and needn't stay in memory.
    return { mark, content: isText(typeOf(file) ?? '') ? { body } : { file, mark } };
  }

  /** What was built, what lies ready, or a style of the page, by its address. */
  async function find(name: string) {
    if (!/^[\w@./-]+$/.test(name)) return undefined;
    const [, ofPage] = /^\/vobblehall(\/.*\.(?:css|webmanifest))$/.exec(name) ?? [];
    return (
      (await look(`.build/page${name}`)) ??
      (await look(`public${name}`)) ??
      (ofPage ? look(`page${ofPage}`) : undefined)
    );
  }

  /** Behind a policy in its markup, a browser would ask for one script after the other instead of for all at once. */
  function pageOf(markup: string) {
    const [tag = '', name, policy = ''] = POLICY.exec(markup) ?? [];
    const scripts = `${settingsScript(settings)}${more}\n<script`;
    const said = markup.replace(MARKED, (_, mark, part) => (holding.has(mark) ? part : ''));
    const body = Buffer.from(said.replace(tag, '').replace('<script', () => scripts));
    return { body, headers: name ? { [name]: policy } : {} };
  }

  return {
    'GET /': ({ address }) => redirect(`/vobblehall/${address.search}`),

    async 'GET /*'({ rest, address }) {
      const name = path.posix.normalize(`/${rest}`).replace(/\/$/, '/index.html');
      const type = typeOf(name);
      if (!type && (await find(`${name}/index.html`))) return redirect(`${name}/${address.search}`);
      const found = type && (await find(name));
      const mark = address.searchParams.get('v');
      const isPart = name.startsWith('/vobblehall/parts/');
      const isOfOther = found ? mark && mark !== found.mark : isPart;
      const elsewhere = hasOthers && isOfOther && /\.(js|css)$/.test(name) && askAnother(name, address);
      if (elsewhere) return elsewhere;
      if (!found) return nobodyHere;
      // A page of another version asks for what was here then: it gets what is here now, and must not keep it as that.
      const isMarked = mark === found.mark || isPart;
      // Every screen that is built anew would ask again for its pictures.
      const unmarked = mark === null && /^(image|font|audio)/.test(type) ? 'hour' : 'unchanged';
      return { type, ...found.content, kept: isMarked ? 'forever' : unmarked };
    },
  };
}
