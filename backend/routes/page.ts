import { createHash } from 'node:crypto';
import fs from 'node:fs/promises';
import path from 'node:path';
import type { PublicSettings } from '../../settings.ts';
import { isText, typeOf } from '../http/file-types.ts';
import { type HttpResponse, type Routes, redirect } from '../http/http.ts';
import { settingsScript, smallPage } from '../http/small-page.ts';

const nobodyHere: HttpResponse = {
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

interface FoundFile {
  /** The version that the build adds to URLs. */
  hash: string;
  content: HttpResponse;
}

interface CachedFile {
  changed: number;
  found: Promise<FoundFile>;
}

/** How often a script is requested again before this server sends its own version. Browsers follow 20 redirects. */
const MAX_REDIRECTS = 12;

/** Redirects to the same file, since a load balancer may pick another server. */
function redirectToOtherServer(name: string, address: URL) {
  const tried = Number(address.searchParams.get('tried')) || 0;
  if (tried >= MAX_REDIRECTS) return undefined;
  const next = new URL(encodeURI(name) + address.search, address);
  next.searchParams.set('tried', String(tried + 1));
  return redirect(`${next.pathname}${next.search}`);
}

/** Parts of the page that some cities leave out, between comments such as <!--prizes--> and <!--/prizes-->. */
const OPTIONAL_PARTS = /<!--(\w+)-->(.*?)<!--\/\1-->/gs;
/** Chats only show the preview picture if its address is absolute. */
const PREVIEW = /(?<=property="og:image" content=")(?=\/)/;
const POLICY = /<meta http-equiv="(Content-Security-Policy)" content="([^"]+)">\n/;

/**
 * `more` is markup before the page's first script. `hasOthers` means that there may be several servers: during an
 * update, another one may have the version of a script that the page needs.
 */
export function pageRoutes(settings: PublicSettings, more = '', hasOthers = false): Routes {
  const cache = new Map<string, CachedFile>();
  const { avaxPrizes, chainNetwork, platform, korlSwap, siteAddress } = settings;
  const holding = new Set([
    avaxPrizes && 'prizes',
    // Play money is no prize to advertise.
    avaxPrizes && chainNetwork !== 'local' && 'real_prizes',
    (platform || korlSwap) && 'exchange',
  ]);

  /** Caches a file and data derived from it, such as its compressed form, until the file changes. */
  async function readCached(file: string) {
    const stats = await fs.stat(file).catch(() => undefined);
    if (!stats?.isFile()) return undefined;
    const cached = cache.get(file);
    if (cached?.changed === stats.mtimeMs) return cached.found;
    const found = read(file);
    cache.set(file, { changed: stats.mtimeMs, found });
    found.catch(() => cache.delete(file));
    return found;
  }

  async function read(file: string): Promise<FoundFile> {
    const body = await fs.readFile(file);
    const hash = createHash('sha256').update(body).digest('hex').slice(0, 8);
    if (file.endsWith('.html')) return { hash, content: pageOf(body.toString()) };
    // Pictures are never compressed, so they can be streamed from the disk.
    return { hash, content: isText(typeOf(file) ?? '') ? { body } : { file, etag: hash } };
  }

  /** Finds a built file, a static one, or a style sheet of the page. */
  async function find(name: string) {
    if (!/^[\w@./-]+$/.test(name)) return undefined;
    const [, ofPage] = /^\/vobblehall(\/.*\.(?:css|webmanifest))$/.exec(name) ?? [];
    return (
      (await readCached(`.build/page${name}`)) ??
      (await readCached(`public${name}`)) ??
      (ofPage ? readCached(`page${ofPage}`) : undefined)
    );
  }

  /** Moves the security policy to a header. In the markup, it would make browsers load scripts one after the other. */
  function pageOf(markup: string) {
    const [tag = '', name, policy = ''] = POLICY.exec(markup) ?? [];
    const scripts = `${settingsScript(settings)}${more}\n<script`;
    const html = markup
      .replace(OPTIONAL_PARTS, (_, name, part) => (holding.has(name) ? part : ''))
      .replace(PREVIEW, siteAddress);
    const body = Buffer.from(html.replace(tag, '').replace('<script', () => scripts));
    return { body, headers: name ? { [name]: policy } : {} };
  }

  return {
    'GET /': ({ address }) => redirect(`/vobblehall/${address.search}`),

    async 'GET /*'({ rest, address }) {
      const name = path.posix.normalize(`/${rest}`).replace(/\/$/, '/index.html');
      const type = typeOf(name);
      if (!type && (await find(`${name}/index.html`))) return redirect(`${name}/${address.search}`);
      const found = type && (await find(name));
      const hash = address.searchParams.get('v');
      const isPart = name.startsWith('/vobblehall/parts/');
      const isOfOther = found ? hash && hash !== found.hash : isPart;
      const elsewhere =
        hasOthers && isOfOther && /\.(js|css)$/.test(name) && redirectToOtherServer(name, address);
      if (elsewhere) return elsewhere;
      if (!found) return nobodyHere;
      // Pages of another version get the current file, but must not cache it under the old version.
      const isVersioned = hash === found.hash || isPart;
      // Otherwise every new screen would revalidate its pictures.
      const unversioned = hash === null && /^(image|font|audio)/.test(type) ? 'hour' : 'unchanged';
      return { type, ...found.content, cache: isVersioned ? 'forever' : unversioned };
    },
  };
}
