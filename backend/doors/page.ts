/** The page, its scripts and its pictures. */
import fs from 'node:fs/promises';
import path from 'node:path';
import type { PublicSettings } from '../../settings.ts';
import { need } from '../define.ts';
import { type Doors, redirect } from '../http.ts';

const types: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.map': 'application/json',
  '.mp3': 'audio/mpeg',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain',
  '.webmanifest': 'application/manifest+json',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};

interface Kept {
  changed: number;
  body: Buffer;
}

/** `more` is markup that stands before the page's first script, after its settings. */
export function pageDoors(settings: PublicSettings, more = ''): Doors {
  const kept = new Map<string, Kept>();

  /** A file with what was worked out for it, such as its compressed form, until it changes. */
  async function read(file: string) {
    const found = await fs.stat(file).catch(() => undefined);
    if (!found?.isFile()) return undefined;
    const known = kept.get(file);
    if (known?.changed === found.mtimeMs) return known.body;
    const text = await fs.readFile(file);
    const body = file.endsWith('.html') ? withSettings(text.toString()) : text;
    kept.set(file, { changed: found.mtimeMs, body });
    return body;
  }

  function withSettings(markup: string) {
    const values = JSON.stringify(settings).replaceAll('<', '\\u003c');
    return Buffer.from(
      markup.replace('<script', () => `<script>SETTINGS = ${values}</script>${more}\n<script`),
    );
  }

  return {
    'GET /': ({ address }) => redirect(`/vobblehall/${address.search}`),

    async 'GET /*'({ rest, address }) {
      const name = path.posix.normalize(`/${rest}`).replace(/\/$/, '/index.html');
      const type = types[path.extname(name)];
      need(type && /^[\w@./-]+$/.test(name), 'not_found', 404);
      const places = [`.build/page${name}`, `public${name}`];
      if (name.startsWith('/vobblehall/')) places.push(`page${name.slice('/vobblehall'.length)}`);
      for (const place of places) {
        const body = await read(place);
        if (body) return { type, body, kept: address.searchParams.has('v') ? 'forever' : 'unchanged' };
      }
      return { status: 404, body: 'Nobody lives here.' };
    },
  };
}
