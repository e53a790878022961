/** `/storage/v1/`: the players' pictures. */
import fs from 'node:fs/promises';
import path from 'node:path';
import type { Tokens } from '../accounts/tokens.ts';
import { need } from '../define.ts';
import type { Doors } from '../http/http.ts';
import { limit } from '../http/limit.ts';

/** Where pictures go, and whether guests may bring some too. */
const buckets = new Map([
  ['memes', { guests: false }],
  ['charts', { guests: true }],
  ['clanlogos', { guests: false }],
]);

/** What a picture is, told by how it begins: nobody else's word counts. */
function typeOf(picture: Buffer) {
  const start = picture.toString('latin1', 0, 12);
  if (start.startsWith('\x89PNG\r\n\x1a\n')) return 'image/png';
  if (start.startsWith('\xff\xd8\xff')) return 'image/jpeg';
  if (/^RIFF....WEBP/s.test(start)) return 'image/webp';
  return undefined;
}

export function uploadDoors({ dir, tokens }: { dir: string; tokens: Tokens }): Doors {
  const uploads = limit(60, 60);

  /** `memes/anna/3f2a.webp`: a bucket and names that can't lead anywhere else. */
  function fileOf(name: string) {
    const bucket = buckets.get(name.split('/')[0] ?? '');
    need(bucket && /^\w+(\/@?[\w-]{1,80}){0,3}\/[\w-]{1,80}\.(png|jpe?g|webp)$/.test(name), 'bad_name');
    return { ...bucket, file: path.join(dir, name) };
  }

  return {
    async 'POST /storage/v1/object/*'({ rest, headers, body, from }) {
      const { file, guests } = fileOf(rest);
      const session = await tokens.session(headers.authorization);
      need(session || guests, 'not_signed_in');
      need(typeOf(body), 'bad_picture');
      uploads.count(session?.account ?? from);
      await fs.mkdir(path.dirname(file), { recursive: true });
      try {
        await fs.writeFile(file, body, { flag: 'wx', flush: true });
      } catch (error) {
        need((error as NodeJS.ErrnoException).code !== 'EEXIST', 'name_taken', 409);
        throw error;
      }
      return { type: 'application/json', body: JSON.stringify({ Key: rest }) };
    },

    async 'GET /storage/v1/object/public/*'({ rest }) {
      const body = await fs.readFile(fileOf(rest).file).catch(() => undefined);
      const type = body && typeOf(body);
      need(type, 'not_found', 404);
      return { type, body, kept: 'forever' };
    },
  };
}
