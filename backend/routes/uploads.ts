/** `/storage/v1/`: uploaded pictures. */
import fs from 'node:fs/promises';
import path from 'node:path';
import { LOGO_SIZE } from '../../records/clans/logo.ts';
import { DRAWING } from '../../records/trading/calls.ts';
import type { Tokens } from '../accounts/tokens.ts';
import { need } from '../define.ts';
import { typeOf } from '../http/file-types.ts';
import type { Routes } from '../http/http.ts';
import { rateLimit } from '../http/rate-limit.ts';
import { writeNew } from '../pictures/files.ts';
import { type Picture, pictureIn } from '../pictures/kinds.ts';
import type { Store } from '../store.ts';
import { buckets } from './buckets.ts';

/** Bytes. Logos and drawings are smaller. */
const MAX_BYTES = 300_000;

function fits(bucket: string, { type, width, height }: Picture, file: Buffer) {
  if (file.length > MAX_BYTES) return false;
  if (bucket === 'clanlogos') return width === LOGO_SIZE && height === LOGO_SIZE;
  return type === 'image/jpeg' && width === DRAWING.width && height === DRAWING.height && isWhole(file);
}

/** Checks the end marker, as the file may be cut off or contain other data. */
function isWhole(jpeg: Buffer) {
  return jpeg.readUInt16BE(jpeg.length - 2) === 0xffd9;
}

interface Services {
  dir: string;
  store: Store;
  tokens: Tokens;
}

export function uploadRoutes({ dir, store, tokens }: Services): Routes {
  const uploads = rateLimit(60, 24 * 60);
  const fromGuests = rateLimit(10, 60);

  /**
   * Returns the path of a picture, such as `clanlogos/c/3f2a/9b1c.webp`. Only allows names that can't leave the folder.
   */
  function fileOf(name: string) {
    const [bucket = ''] = name.split('/');
    const isName = /^\w+(\/[\w-]{1,80}){0,3}\/[\w-]{1,80}\.(png|jpe?g|webp)$/.test(name);
    need(buckets.has(bucket) && isName, 'bad_name');
    return { bucket, file: path.join(dir, name) };
  }

  /** Returns undefined for guests, and refuses sessions that have ended. */
  async function accountOf(authorization: string | undefined) {
    const session = await tokens.session(authorization);
    return session && (await store.reading((call) => call.account(), session)).id;
  }

  return {
    async 'POST /storage/v1/object/*'({ rest, headers, body, from }) {
      const { bucket, file } = fileOf(rest);
      const picture = pictureIn(body);
      need(picture && fits(bucket, picture, body), 'bad_picture');
      const account = await accountOf(headers.authorization);
      need(account || bucket === 'charts', 'not_signed_in');
      const folder = buckets.get(bucket)?.folder?.(account ?? '');
      need(folder && path.posix.dirname(rest) === `${bucket}/${folder}`, 'not_yours');
      if (account) uploads.count(account);
      else fromGuests.count(from);
      await writeNew(file, body);
      return { type: 'application/json', body: JSON.stringify({ Key: rest }) };
    },

    async 'GET /storage/v1/object/public/*'({ rest }) {
      const { file } = fileOf(rest);
      const type = typeOf(file);
      const found = await fs.stat(file).catch(() => undefined);
      need(type && found, 'not_found', 404);
      return { type, file, etag: String(found.mtimeMs), cache: 'forever' };
    },
  };
}
